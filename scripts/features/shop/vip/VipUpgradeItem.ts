import { Component, Opacity, type RichText, type Sprite, tween } from '#engine'

/** Lines that come one after the other: when the first one does, and the time between two. */
const FIRST = 1
const NEXT = 0.15

/** A line in a list of advantages. */
export class VipUpgradeItem extends Component {
  sign!: Sprite
  star!: Sprite
  newIcon!: Sprite
  rich!: RichText

  /** The line is as high as its text needs. */
  setRichTextData(text: string, sign = ''): void {
    this.rich.text = text
    this.sign.picture = sign || this.sign.picture
    this.node.height = Math.max(this.node.height, this.rich.node.height + 24)
  }

  /** A line about something else than VIP levels. */
  setSpellText(text: string): void {
    this.setRichTextData(text, 'popup/table/bg_duiwu_zhuangshi_03')
  }

  isStar(on: boolean): void {
    this.star.node.active = on
  }

  isNewIcon(on: boolean): void {
    this.newIcon.node.active = on
  }

  /** News shine, and come in their turn. */
  showAsNew(turn: number): void {
    this.isStar(true)
    this.isNewIcon(true)
    const fade = this.node.add(Opacity, { value: 0 })
    const rest = this.rich.node.x
    this.rich.node.x = rest + 30
    const at = FIRST + NEXT * turn
    tween(fade).wait(at).to(0.2, { value: 255 }).start()
    tween(this.rich.node).wait(at).to(0.24, { x: rest }, 'backOut').start()
  }
}
