/*
 * Gives one spell two behaviours, told apart by the zone its card lies in. Outside the equip zone
 * both filters are null, the prompt is the one for putting it on, and use plays the card. Inside
 * it the getters pass on to the inherited spell, and use casts it or settles its trigger. The zone
 * is read again on each access, so nothing here has to be updated when the card moves.
 */
import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { ownPart } from '#battle/spells/texts/promptParts'
import { forbiddenBy, lacksAttributes } from '#battle/spells/texts/refusals'
import { attriIsEnough } from '#battle/spells/texts/requirements'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { BallisticAnimateType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'

const { CardType, CardZoneType } = gameconf

/**
 * A template without a row counts as quality 0.
 */
const qualityOf = (card: Card) => CardDataMgr.GetBuildCardByTmplId(card.tmplId)?.Quality ?? 0

/** In the hand it puts the equipment on; once that is worn, it is what the equipment can do. */
export class EquipSpell extends Spell {
  override isEquip = true

  protected get card(): Card | undefined {
    return BattleMgr.getGamecardById(this.cardId)
  }

  get equiped(): boolean {
    return this.card?.zone?.type === CardZoneType.CZTEquip
  }

  /** Asks only the equipment itself, not whether the player may play cards at the moment. */
  override get refusal(): string {
    // Worn equipment leaves here, so the attribute check and the armour ban below concern only
    // putting it on.
    if (this.equiped) return this.wornRefusal
    const { card } = this
    if (!card) {
      console.warn(`equipcard not exist:${this.cardId}`)
      return words_ch.refusal_not_now
    }
    if (card.statReq && !attriIsEnough(this, card.statReq)) return lacksAttributes(card.statReq)
    // The ban of BUFF_YSLL touches armour alone. Other types that meet their attributes get the
    // empty string, which means no refusal.
    return card.type === CardType.CTArmor ? forbiddenBy(this.owner ?? null, SpellIds.BUFF_YSLL) : ''
  }

  /**
   * Reaches the inherited refusal directly. Going through this.refusal would lead back here
   * without end once the card is worn.
   */
  protected get wornRefusal(): string {
    return super.refusal
  }

  /** What it can do could be used now. */
  get activatedEquiped(): boolean {
    return !this.wornRefusal
  }

  override get promptOperating(): string {
    return this.equiped ? super.promptOperating : this.equipPrompt
  }

  get equipPrompt(): string {
    return this._spellPromptData ? ownPart(this._spellPromptData.equip, this._spellPromptData) : ''
  }

  override get roleFilter(): RoleFilter | null {
    return this.equiped ? super.roleFilter : null
  }

  override get cardFilter(): CardFilter | null {
    return this.equiped ? super.cardFilter : null
  }

  /** The slot shows how long the equipment rests. */
  protected get _enableCdView(): boolean {
    return false
  }

  /**
   * Stays 0 unless a subclass turns _enableCdView on, even while waitTurn is above 0.
   */
  override get cd(): number {
    return this._enableCdView ? (this.owner?.getSpellUseData(this.id)?.waitTurn ?? 0) : 0
  }

  override get existRemainTurn(): number {
    // equip_left_turn counts only with equip_has_max_turn set; then even a 0 is taken as it is
    // instead of falling back to the inherited value.
    const data = this.owner?.getSpellUseData(this.id)
    return data?.equip_has_max_turn ? data.equip_left_turn : super.existRemainTurn
  }

  override get ballisticAnimateType(): BallisticAnimateType | 0 {
    return this.equiped ? super.ballisticAnimateType : 0
  }

  override use(_choice?: unknown): void {
    // The zone is asked first, since a passive trigger has no meaning before the equipment is
    // worn.
    if (!this.equiped) this.useCard()
    else if (this.isPassiveWhenTrigger) this.chooseTrigger()
    else this.useSpell(this.id, this.cardId)
  }

  override get usedDub(): string | null {
    return ''
  }

  /** Nobody is advised to swap equipment for the same or worse. */
  override get operateWeight(): number {
    const { card } = this
    if (this.equiped) return 0
    const worn = card && BattleMgr.selfRole?.getEquipCardByType(card.type)
    // With worn quality 3, a card of quality 3 gets weight 0 and one of 4 keeps the inherited
    // weight. An empty slot never lowers it.
    return worn && qualityOf(worn) >= qualityOf(card) ? 0 : super.operateWeight
  }
}
