/*
 * Shows one equipment slot: its card or the name of what belongs there, the rest until its skill
 * works again, and a light. Setting the card moves the listeners from the old card to the new one
 * and repaints the slot. Changes of selection and activation only mark the slot dirty; update then
 * chooses the light once in the next frame. A used skill takes the light for itself until its
 * animation has ended.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { LoopingMark } from '#battle/table/LoopingMark'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { hex, type Label, type Node, type Sprite, type Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** A longer rest is shown without its number. */
const maxShownRest = 9
const emptyNames: Record<number, string> = {
  5: words_ch.equipCardType_5,
  6: words_ch.equipCardType_6,
  7: words_ch.equipCardType_7,
}

/** One of the player's three slots: a weapon, an armour or a treasure. */
export class EquipCardComp extends BaseComponent {
  bg!: Sprite
  label!: Label
  equipIcon!: Sprite
  qualityIcon!: Sprite
  remainNode!: Node
  remainLabel!: Label
  cdNode!: Node
  cdLabel!: Label
  lockIcon!: Node
  private _card: Card | null = null
  private _type = 0
  private _markdirty = false
  private _isLock = false
  /** Its light shows that, and nothing else meanwhile. */
  private _spellUsed = false
  private _activated = false
  private _selected = false
  private readonly light = new LoopingMark(() => this.node, 'battle/zbzt/zbzt')

  set type(type: number) {
    this._type = type
    this.updateView()
  }

  get card(): Card | null {
    return this._card
  }
  set card(card: Card | null) {
    // Both kinds of listeners go before the new card is entered. Otherwise a card that has left
    // would still change the selection and the rest shown here.
    this._card?.offAll(this)
    BattleMgr.removeAll(this)
    this._card = card
    // A card that comes while the light of the last one still plays must not be kept from its own
    // light.
    this._spellUsed = false
    if (card) {
      card.on('selectedChanged', () => (this.selected = card.selected), this)
      card.on('activatedChanged', () => (this.activated = card.activated), this)
      if (card.spell) BattleMgr.onSpellData(card.spell.id, card.spell.roleId, () => this.onSpellDataChanged(), this)
    }
    this.eanbleMarkDirty()
    this.updateView()
  }

  /** Nothing can be worn there. */
  set Lock(locked: boolean) {
    this._isLock = locked
    this.cdNode.active = locked
    this.lockIcon.active = locked
    if (locked) this.cdLabel.text = ''
  }

  get activated(): boolean {
    return this._activated
  }
  set activated(activated: boolean) {
    this._activated = activated
    this.eanbleMarkDirty()
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    this._selected = selected
    this.eanbleMarkDirty()
  }

  setSpellUsed(): void {
    if (!this._card) return
    this._spellUsed = true
    // The flag is dropped when the animation ends, and the mark makes the next frame choose the
    // usual light again.
    this.light.playOnce('used', 'battle/zbzt/zbzt', () => {
      this._spellUsed = false
      this.eanbleMarkDirty()
    })
  }

  eanbleMarkDirty(): void {
    this._markdirty = true
  }

  override update(): void {
    if (!this._markdirty) return
    this._markdirty = false
    this.updateSelect()
  }

  private updateSelect(): void {
    if (this._spellUsed) return
    const spell = this._card?.spell
    // A skill that is being offered is lit even when the card is not activated; this is why it is
    // asked first.
    if (spell && BattleMgr.lastTriggerSpell === spell) this.light.show('selected')
    else if (spell && this._activated) this.light.show(this._selected ? 'selected' : 'enable')
    else this.light.hide()
  }

  private updateView(): void {
    const card = this._card
    const row = card && CardDataMgr.GetCardTmplData(card.tmplId)
    const quality = card && CardDataMgr.GetBuildCardByTmplId(card.tmplId)?.Quality
    this.qualityIcon.node.active = !!quality
    if (quality) this.qualityIcon.picture = `battle/equip/quality_${quality}`
    // An empty slot bears the name of its type, or nothing while the type is unknown.
    this.label.text = card?.name ?? emptyNames[this._type] ?? ''
    this.label.color = hex(card ? '#ffffff' : '#7189b0')
    this.equipIcon.picture = row ? `battle/equip/${row.SpellId}` : `battle/equip/equiptype_${this._type}`
    this.bg.picture = card ? 'battle/equip/equiped_bg' : 'battle/equip/empty_bg'
    this.toolTip = card ? CardTips : null
    this.onSpellDataChanged()
  }

  private onSpellDataChanged(): void {
    const spell = this._card?.spell
    // Minus one stands for no count and hides the number; a count of 0 is still shown.
    const remain = spell?.existRemainTurn ?? -1
    this.remainNode.active = remain >= 0
    this.remainLabel.text = String(remain)
    const cd = spell?.cd ?? 0
    // With a card its rest decides, without one the lock does. So a locked slot shows its lock
    // again when the card leaves.
    this.cdNode.active = this._card ? cd > 0 : this._isLock
    // A rest of 9 shows the 9 and no lock; a rest of 10 shows the lock and no number.
    this.lockIcon.active = this._card ? cd > maxShownRest : this._isLock
    this.cdLabel.text = cd > 0 && cd <= maxShownRest ? String(cd) : ''
  }

  override showTips(touch?: Touch): Node | null {
    return this._card && TipsMgr.showTip(CardTips, 'CardTips', this._card, touch)
  }
}
