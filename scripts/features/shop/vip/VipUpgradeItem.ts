import { Component, type Node, Opacity, type RichText, type Sprite, tween } from '#engine'

/** Lines that come one after the other: when the first one does, and the time between two. */
const firstLineSeconds = 1
const nextLineSeconds = 0.15

/** From this height on the text stands below the sign. */
const minStandingHeight = 170
/** From this height on both are large in a line that is long enough for such a text. */
const minLyingHeight = 120
const longText = 300
/** The sign's middle over that of the line then. */
const signY = 26
/** Beside a sign in a line that is high and long. */
const margin = 44

/** A line in a list of advantages. */
export class VipUpgradeItem extends Component {
  /** Behind a large sign. */
  rays!: Node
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

  /** As large as its place in a grid. */
  fill(width: number, height: number): void {
    if (height > minLyingHeight && width > height + 2 * margin + longText) this.lie(width, height)
    else this.stand(width, height)
  }

  private lie(width: number, height: number): void {
    const { node, sign, rays, rich } = this
    const size = height - margin
    const x = margin + height / 2
    Object.assign(node, { width, height })
    Object.assign(rays, { active: true, width: height - 8, height: height - 8, x, y: 0 })
    Object.assign(sign.node, { width: size, height: size, x, y: 0 })
    rich.size = 30
    rich.most = width - height - 3 * margin
    Object.assign(rich.node, { anchorX: 0, x: height + 2 * margin, y: 0 })
  }

  private stand(width: number, height: number): void {
    const { node, sign, rich } = this
    const isHigh = height > minStandingHeight
    const size = isHigh ? Math.min(250, height - 110) : Math.min(48, height - 20)
    Object.assign(node, { width, height })
    rich.size = isHigh ? 23 : 19
    rich.most = width - (isHigh ? 16 : 74)
    const reach = Math.min(width, height - 2 * signY) - 8
    Object.assign(this.rays, { active: isHigh, width: reach, height: reach, x: width / 2, y: signY })
    Object.assign(sign.node, { width: size, height: size, x: isHigh ? width / 2 : 34, y: isHigh ? signY : 0 })
    Object.assign(rich.node, { anchorX: isHigh ? 0.5 : 0, x: isHigh ? width / 2 : 64, y: isHigh ? -size / 2 - 6 : 0 })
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
    const at = firstLineSeconds + nextLineSeconds * turn
    tween(fade).wait(at).to(0.2, { value: 255 }).start()
    tween(this.rich.node).wait(at).to(0.24, { x: rest }, 'backOut').start()
  }
}
