/*
 * Draws one skill button, whose state is set from outside. setData ties it to a role and a skill;
 * after that, activated changes the colours at once, while the looping mark waits for update.
 * Several changes before the next update thus end in a single change of the mark.
 */
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { LoopingMark } from '#battle/table/LoopingMark'
import { GameStyles } from '#common/GameStyles'
import { hex, type Label, type Node, type Sprite, type Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** The button of one skill of the hero spirit. */
export class SpiritSpellComp extends BaseComponent {
  spellName!: Label
  bgSp!: Sprite
  sign!: Sprite
  roleId = 0
  spellId = 0
  private _activated = false
  private _selected = false
  private stateDirty = false
  private readonly state = new LoopingMark(
    () => this.node,
    'battle/jnzt/jnzt_zd',
    () => 0,
  )

  setData(roleId: number, spellId: number): void {
    this.roleId = roleId
    this.spellId = spellId
    this.toolTip = CardTips
    // This reads the getter below, so both ids must be set before it.
    const { spell } = this
    this.spellName.text = spell?.spellName ?? ''
    this.bgSp.picture = spell?.isActive ? 'battle/operate/spell_active_enable' : 'battle/operate/spell_passive'
    this.sign.picture = `skill/${spellId}_alone`
    // A new button is not activated, and the setter ignores an equal value; without this call it
    // would not turn grey.
    this.shade()
  }

  /**
   * Looked up at each use and not kept, so it follows the role's present skills and is null when
   * the role lacks this one.
   */
  get spell(): Spell | null {
    return BattleMgr.getRoleById(this.roleId)?.getSpell(this.spellId) ?? null
  }

  get activated(): boolean {
    return this._activated
  }
  set activated(activated: boolean) {
    if (activated === this._activated) return
    this._activated = activated
    this.stateDirty = true
    this.shade()
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    if (selected === this._selected) return
    this._selected = selected
    // Selection shows only in the mark; the colours depend on activated alone.
    this.stateDirty = true
  }

  private shade(): void {
    this.bgSp.grey = !this._activated
    this.spellName.color = hex(this._activated ? GameStyles.hex_text_white : GameStyles.hex_text_gray2)
  }

  override update(): void {
    if (!this.stateDirty) return
    this.stateDirty = false
    // A passive skill may be activated too: it gets its colours but no mark, as there is nothing
    // to press.
    if (this._activated && this.spell?.isActive) this.state.show(this._selected ? 'selected' : 'enable')
    else this.state.hide()
  }

  override showTips(touch?: Touch): Node | null {
    return this.spell && TipsMgr.showTip(CardTips, 'CardTips', this.spell, touch)
  }
}
