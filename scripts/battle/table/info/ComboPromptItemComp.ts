/*
 * Shows a foldable item that tells the player whether his combo lets him go on. updateView takes
 * the state from BattleMgr's own role, while the guide variants get it from their caller. Both
 * ways end in dress, which changes pictures, texts and colour together, so no half of an earlier
 * state stays behind. Folding is independent of that: isOpen touches just the description and the
 * height.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, Opacity, Sprite } from '#engine'
import { fadeIn } from '#ui/motion/tweens'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

const openHeight = 188
const closedHeight = 47

/** Whether the player may go on after an attack, and why not. */
export class ComboPromptItemComp extends Component {
  icon_statu!: Sprite
  lb_prompt!: Label
  lb_desc!: Label
  comboSpine!: RuntimeSpine
  private open = false

  get isOpen(): boolean {
    return this.open
  }
  set isOpen(open: boolean) {
    this.open = open
    this.lb_desc.node.active = open
    this.node.height = open ? openHeight : closedHeight
  }

  /** Whether it was hidden before. */
  updateView(): boolean {
    const role = BattleMgr.selfRole
    if (!role) return false
    if (!role.isInCombo) {
      this.hide()
      return false
    }
    if (role.hasFengjin) this.updateComboDisableView()
    else this.updateComboEnableView(role.comboCount, role.comboData?.no_limit)
    // True only on the change from hidden to shown. MainAttriView unfolds the item on that answer,
    // so later updates leave the player's own folding alone.
    return this.show()
  }

  updateViewGuide(enabled: boolean, count: number): void {
    if (enabled) this.updateComboEnableView(count)
    else this.updateComboDisableViewGuide()
  }

  updateComboEnableView(count: number, anyNumber = false): void {
    const text = anyNumber ? words_ch.combo_enable_desc_nolimit : words_ch.combo_enable_desc
    this.dress('enable', words_ch.combo_enable_title, text)
    this.updateComboSpine(count)
  }

  updateComboDisableView(): void {
    this.dress('disable', words_ch.combo_disable_title, words_ch.combo_disable_4)
  }

  updateComboDisableViewGuide(): void {
    this.dress('disable', words_ch.combo_disable_title, words_ch.combo_disable_3)
  }

  private dress(state: 'enable' | 'disable', title: string, text: string): void {
    const isEnabled = state === 'enable'
    this.node.need(Sprite).picture = `battle/battlingInfo/bg_db_0${isEnabled ? 2 : 1}`
    this.icon_statu.picture = `battle/battlingInfo/combo_${state}`
    this.lb_prompt.text = title
    this.lb_desc.text = text
    this.lb_desc.color = isEnabled ? GameStyles.color_Combo : GameStyles.color_Combo_disable
    // The enabled look needs no stop, because updateComboEnableView starts its animation right
    // after this call.
    if (!isEnabled) this.comboSpine.stop()
  }

  /** The longer the combo, the hotter it burns. */
  updateComboSpine(count: number): void {
    // Counts up to 2 play 'animation', 3 and 4 play 'animation2', and 5 or more play 'animation3'.
    const heat = count > 4 ? '3' : count > 2 ? '2' : ''
    this.comboSpine.loadAndPlay('battle/combo/xhgx', `animation${heat}`, true)
  }

  show(): boolean {
    // Returning here keeps repeated updates from starting the fade again.
    if (this.node.active) return false
    this.node.active = true
    if (!this.node.get(Opacity)) this.node.add(Opacity)
    fadeIn(this.node)
    return true
  }

  hide(): void {
    this.node.active = false
  }
}
