import { GameStyles } from '#common/GameStyles'
import { Component, type Label, type Node, Sprite } from '#engine'

export interface NewbieTabData {
  name: string
  /** Of a day or a week; its icon has the same number. */
  day: number
  hasIcon: boolean
  isLock: boolean
}

const titleBesideIcon = 35

/** A tab of an event for new players. One whose day has not come cannot be chosen. */
export class NewbieTabComp extends Component {
  title!: Label
  bgSp!: Sprite
  warningNode!: Node
  icon!: Node
  lock!: Node
  line!: Node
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
    const { tab, title, icon } = this
    if (!tab) return
    const { name, day, hasIcon, isLock } = tab
    if (isLock) this.isSelected = false
    const { color_tab_kaifu_select, color_tab_kaifu_normal, color_tab_kaifu_lock } = GameStyles
    title.color = isLock ? color_tab_kaifu_lock : this.isSelected ? color_tab_kaifu_select : color_tab_kaifu_normal
    title.text = name
    title.node.x = hasIcon ? titleBesideIcon : 0
    this.bgSp.picture = this.isSelected ? 'base/baseui/tab_selected' : 'base/baseui/tab_bg'
    this.lock.active = isLock
    icon.active = this.line.active = hasIcon
    const picture = icon.need(Sprite)
    picture.picture = hasIcon ? `popup/newBie/day_${day}` : ''
    picture.grey = isLock
  }
}
