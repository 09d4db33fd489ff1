import { GameStyles } from '#common/GameStyles'
import { Component, type Label, type Node, Sprite } from '#engine'

export interface NewbieTabData {
  name: string
  /** Of a day or a week; its icon has the same number. */
  day: number
  hasIcon: boolean
  isLock: boolean
  /** When it will not be locked any more. */
  opens?: string
}

const titleBesideIcon = 35
const lockedColor = 0x8c8ca0

/** A tab of an event for new players. One whose day has not come cannot be chosen. */
export class NewbieTabComp extends Component {
  title!: Label
  bgSp!: Sprite
  warningNode!: Node
  /** Some show what they are for on their ground. */
  icon: Node | null = null
  lock!: Node
  line: Node | null = null
  /** Some say below their lock when it opens. */
  opens: Label | null = null
  grounds = { selected: 'base/baseui/tab_selected', other: 'base/baseui/tab_bg' }
  private tab: NewbieTabData | null = null
  private isSelected = false

  get data(): NewbieTabData | null {
    return this.tab
  }
  set data(tab: NewbieTabData | null) {
    this.tab = tab
    this.redraw()
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(isSelected: boolean) {
    this.isSelected = isSelected
    this.redraw()
  }

  set redPoint(isShown: boolean) {
    this.warningNode.active = isShown
  }

  private redraw(): void {
    if (!this.tab) return
    const { name, isLock } = this.tab
    if (isLock) this.isSelected = false
    const { color_tab_kaifu_select, color_tab_kaifu_normal, color_tab_kaifu_lock } = GameStyles
    this.title.color = isLock ? color_tab_kaifu_lock : this.isSelected ? color_tab_kaifu_select : color_tab_kaifu_normal
    this.title.text = name
    this.bgSp.picture = this.isSelected ? this.grounds.selected : this.grounds.other
    this.bgSp.color = isLock ? lockedColor : 0xffffff
    this.lock.active = isLock
    if (this.opens) this.opens.text = this.tab.opens ?? ''
    if (this.icon) this.showIcon(this.icon, this.tab)
  }

  private showIcon(icon: Node, { day, hasIcon, isLock }: NewbieTabData): void {
    this.title.node.x = hasIcon ? titleBesideIcon : 0
    icon.active = hasIcon
    if (this.line) this.line.active = hasIcon
    const picture = icon.need(Sprite)
    picture.picture = hasIcon ? `popup/newBie/day_${day}` : ''
    picture.grey = isLock
  }
}
