import type { Spell } from '#battle/spells/Spell'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { AnimationParam, StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { LastingEvents } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'

const { CardSuitType, CardType } = gameconf

/** One card of a battle. Its views follow 'selectedChanged' and 'activatedChanged'. */
export class Card extends LastingEvents {
  // Templates with effects of their own
  static readonly PDLMH_TMPL = 28
  static readonly ARSZN_TMPL = 37
  static readonly SDFB_TMPL = 38
  static readonly MWWG_TMPL = 40
  static readonly QYSS_TMPL = 44
  static readonly LJJL_TMPL = 45
  static readonly GJDD_TMPL = 46
  static readonly ZSZF_TMPL = 49
  static readonly RSJD_TMPL = 51
  static readonly JGB_TMPL = 134
  static readonly HWSCJ_TMPL = 167

  id = 0
  tmplId = 0
  name = ''
  category = 0
  spellId = 0
  type = 0
  statReq: StatReq[] | undefined
  suit: gameconf.CardSuitType = CardSuitType.CSTNone
  /** 0 for a card without one */
  num = 0
  is_dynamic = false
  /** For how many turns the player may not use it. */
  banRemain = 0
  private _zone: logicmsg.CardZone | null = null
  private ownSpell: Spell | null = null
  /** While the card is played as another one. */
  private convertSpell: Spell | null = null
  private _selected = false
  private _activated = true

  static create(cardId: number, templateId: number, withSpell = false): Card {
    const card = new Card()
    card.takeTemplate(cardId, templateId)
    if (withSpell) card.initSpell()
    return card
  }

  /** The card is shown again, perhaps as another one. */
  updateData(cardId: number, templateId: number): void {
    this.takeTemplate(cardId, templateId)
    this.initSpell()
  }

  private takeTemplate(cardId: number, templateId: number): void {
    const row = CardDataMgr.GetCardTmplData(templateId)
    this.id = cardId
    this.tmplId = row?.Id ?? 0
    this.name = row?.Name ?? ''
    this.category = row?.Category ?? 0
    this.spellId = row?.SpellId ?? 0
    this.type = row?.Type ?? 0
    this.statReq = row?.StatReq
  }

  get zone(): logicmsg.CardZone | null {
    return this._zone
  }
  /** The card's spell belongs to the owner of its zone, and stays his after the card has left every zone. */
  set zone(zone: logicmsg.CardZone | null) {
    this._zone = zone
    if (zone && this.ownSpell) this.ownSpell.roleId = zone.owner
  }

  initSpell(): void {
    this.clearSpell()
    this.ownSpell = this.makeSpell(this.spellId)
  }

  private makeSpell(spellId: number): Spell {
    return SpellMaps.createSpell(spellId, this._zone?.owner ?? 0, this.id)
  }

  clearSpell(): void {
    this.ownSpell?.clear()
    this.ownSpell = null
    this.setConvertData(0)
  }

  /** From now on the card is played as this spell; 0 ends it. */
  setConvertData(spellId: number): void {
    this.convertSpell?.clear()
    this.convertSpell = spellId ? this.makeSpell(spellId) : null
  }

  get spell(): Spell | null {
    return this.convertSpell ?? this.ownSpell
  }

  get currentSpellId(): number {
    return this.convertSpell?.id ?? this.spellId
  }

  get descTmpl(): string {
    return SpellDataMgr.getSpellPromptData(this.spellId)?.Desc ?? ''
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    if (selected === this._selected) return
    this._selected = selected
    this.emit('selectedChanged')
  }

  /** It may be picked in the current operation. */
  get activated(): boolean {
    return this._activated
  }
  set activated(activated: boolean) {
    if (activated === this._activated) return
    this._activated = activated
    this.emit('activatedChanged')
  }

  get isEquip(): boolean {
    return this.type === CardType.CTWeapon || this.type === CardType.CTArmor || this.type === CardType.CTTreasure
  }

  getAnimationParam(type: number): AnimationParam | undefined {
    return CardDataMgr.GetCardTmplData(this.tmplId)?.Animation?.find(step => step.AnimType === type)
  }

  clear(): void {
    this.clearSpell()
    this._zone = null
  }
}
