/*
 * Runs one tab of the ranking window and the further tabs that unfold below it. init takes the
 * data, notes the folded height and builds the buttons. Setting selected redraws the tab and
 * chooses its first button, and each choice is emitted on the node as 'tabRankItem'. A tab without
 * further ones emits nothing, so its owner has to act by itself.
 */
import { WarningType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { Button, Component, hex, type Label, label, type Node, type Sprite, sprite } from '#engine'

export interface SubTab {
  label: string
  value: number
  params?: number
}

export interface RankTab extends SubTab {
  sign?: string
  subData?: readonly SubTab[]
}

const sub = { w: 156, h: 46, gap: 6, fontSize: 24, on: 'base/rank/bg_xz_db', off: 'base/rank/bg_fl_db' }

interface SubButton {
  tab: SubTab
  ground: Sprite
  badge: Sprite
}

/** A tab that may unfold into further ones. 'tabRankItem' (tab, value, params) on its node when one of these is chosen. */
export class RankTabItemComp extends Component {
  ground!: Sprite
  sign!: Sprite
  label!: Label
  badge!: Sprite
  /** Where the further tabs lie. */
  container!: Node
  labelnormalColor = hex('#B9C6E6')
  labelselectedColor = hex('#4A2206')
  tabData: RankTab = { label: '', value: 0 }
  private buttons: SubButton[] = []
  private height = 0
  private isSelected = false

  init(tab: RankTab): void {
    this.tabData = tab
    // The folded height, to which draw adds the buttons. init therefore belongs to a fresh, folded
    // item; run on an unfolded one it would take the larger height as its base and add the buttons
    // again.
    this.height = this.node.height
    this.label.text = tab.label
    this.sign.picture = tab.sign ?? ''
    this.buttons = (tab.subData ?? []).map((each, i) => this.createButton(each, i))
    this.draw()
  }

  private createButton(tab: SubTab, i: number): SubButton {
    const words = label('text', { text: tab.label, size: sub.fontSize, bold: true })
    const badge = sprite('warning', { x: sub.w / 2 - 20, y: 10, active: false })
    // Each button is centred in its own strip of 46 + 6 = 52: the first lies at -26, the second at
    // -78.
    const y = -(sub.h + sub.gap) * (i + 0.5)
    const ground = sprite(`sub_${tab.value}`, { picture: sub.off, w: sub.w, h: sub.h, y }, words, badge)
    ground.node.add(Button)
    this.container.addChild(ground.node)
    const button = { tab, ground, badge }
    ground.node.on('click', () => this.choose(button))
    return button
  }

  get selected(): boolean {
    return this.isSelected
  }
  /**
   * The event goes out from inside this setter, so the owner must have its own state ready before
   * it sets true. Setting true again goes back to the first button.
   */
  set selected(selected: boolean) {
    this.isSelected = selected
    this.draw()
    const [first] = this.buttons
    if (selected && first) this.choose(first)
  }

  private draw(): void {
    this.ground.picture = this.isSelected ? 'kit/tab_on' : 'kit/tab_off'
    this.sign.color = this.isSelected ? 0x904010 : 0xffffff
    this.label.color = this.isSelected ? this.labelselectedColor : this.labelnormalColor
    this.container.active = this.isSelected
    // With two buttons the node grows by 2 * 52 = 104, which makes room for them in the list of
    // tabs.
    const below = this.isSelected ? this.buttons.length * (sub.h + sub.gap) : 0
    this.node.height = this.height + below
  }

  private choose(button: SubButton): void {
    for (const each of this.buttons) each.ground.picture = each === button ? sub.on : sub.off
    this.node.emit('tabRankItem', this.tabData, button.tab.value, button.tab.params)
  }

  /** Without a value the badge is that of the tab itself. */
  setWarningActive(state = WarningType.None, value = -1): void {
    // A value that none of the buttons has finds no badge, and the call does nothing.
    const badge = value < 0 ? this.badge : this.buttons.find(each => each.tab.value === value)?.badge
    if (!badge) return
    badge.node.active = state !== WarningType.None
    // New has an icon of its own; each other state shares the warning icon.
    const icon = state === WarningType.New ? GameCore.getNewIcon() : GameCore.getWarningIcon()
    badge.picture = badge.node.active ? (icon?.path ?? '') : ''
  }
}
