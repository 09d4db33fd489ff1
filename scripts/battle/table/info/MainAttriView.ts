/*
 * Coordinates the attribute item and the combo item, so that unfolding one can fold the other.
 * Touches are bound in start; the battle feeds in the hero and the combo updates.
 */
import type { HeroItemRecord } from '#common/tables/HeroDataMgr'
import { Component } from '#engine'
import type { ComboPromptItemComp } from './ComboPromptItemComp'
import type { MainAttriItemComp } from './MainAttriItemComp'

/** Explains the player's main attribute and his combo; only one of them at length. */
export class MainAttriView extends Component {
  attriComp!: MainAttriItemComp
  comboComp!: ComboPromptItemComp

  override start(): void {
    this.attriComp.node.on('touch-end', this.clickAttri, this)
    this.comboComp.node.on('touch-end', this.clickCombo, this)
  }

  init(hero: HeroItemRecord | null): void {
    if (!hero) return
    // Each new hero starts with the item folded.
    this.attriComp.isOpen = false
    this.attriComp.heroData = hero
  }

  udpateComboView(): void {
    if (this.comboComp.updateView()) this.openCombo()
  }

  updateComboViewGuide(enabled: boolean, count: number): void {
    // The answer of show is ignored here: the guide unfolds the combo at every step, even if it
    // was visible before.
    this.comboComp.show()
    this.comboComp.updateViewGuide(enabled, count)
    this.openCombo()
  }

  private openCombo(): void {
    this.comboComp.isOpen = true
    this.attriComp.isOpen = false
  }

  hideComboPrompt(): void {
    this.comboComp.hide()
  }

  clickAttri(): void {
    const { attriComp, comboComp } = this
    attriComp.isOpen = !attriComp.isOpen
    // The combo takes the opposite state: opening the attribute folds it, closing the attribute
    // unfolds it. A hidden combo is left as it was.
    if (comboComp.node.active) comboComp.isOpen = !attriComp.isOpen
  }

  clickCombo(): void {
    this.comboComp.isOpen = !this.comboComp.isOpen
  }

  set active(active: boolean) {
    this.node.active = active
  }
}
