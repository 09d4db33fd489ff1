/*
 * Decides which cards can be selected for a spell and words the reason when one cannot. The limits
 * come from the table row of the spell id, and to them are added the spell's own `targetSpellIds`
 * and the combo of the player's role. `isAllow` gives the verdict; `refusal` is meant for a card
 * that failed it and builds its text from the same limits through `wanted`.
 */
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { followsNumber } from '#battle/state/cards/comboRule'
import { FilterType } from '#common/GameEnum'
import type { CardFilterData } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'
import { SpellFilter } from './SpellFilter'

/** Which cards may be selected for a spell. */
export class CardFilter extends SpellFilter {
  readonly filterType = FilterType.Card
  categoryType = 0
  cardTypes: readonly number[] | undefined
  suits: readonly number[] | undefined
  targetZones: readonly number[] | undefined

  constructor(spell: Spell) {
    super(spell)
    const row = SpellDataMgr.getCardFilterData(spell.id)
    // The row is applied here, not in the base constructor, because the field initialisers of this
    // class run after `super` and would reset the values.
    if (row) this.init(row)
  }

  init(row: CardFilterData): void {
    this.setCounts(row)
    this.categoryType = row.categoryType ?? 0
    this.cardTypes = row.cardTypes
    this.suits = row.suits
    this.targetZones = row.targetZones
  }

  /**
   * All limits must hold. 0 or undefined sets no limit, but an empty list would refuse each card,
   * as it includes nothing. A card without a zone is compared as zone 0.
   */
  isAllow(card: Card): boolean {
    const { targetSpellIds, isFollowCombo } = this.spell
    if (this.categoryType && card.category !== this.categoryType) return false
    if (this.cardTypes && !this.cardTypes.includes(card.type)) return false
    if (this.suits && !this.suits.includes(card.suit)) return false
    if (targetSpellIds && !targetSpellIds.includes(card.currentSpellId)) return false
    if (this.targetZones && !this.targetZones.includes(card.zone?.type ?? 0)) return false
    return !isFollowCombo || this.follows(card)
  }

  /** Why the player cannot select a card that is not allowed: what is asked for instead. */
  refusal(card: Card): string {
    const { spell } = this
    const combo = BattleMgr.selfRole?.comboData
    // The number is asked for only while the combo can go on; if it cannot, the general text is
    // used.
    if (spell.isFollowCombo && combo?.can_combo && !this.follows(card)) {
      return StringUtils.Format(words_ch.refusal_combo_number, combo.card_num)
    }
    return StringUtils.Format(words_ch.refusal_card, this.wanted || words_ch.refusal_other_card)
  }

  /** In words, what the cards are like that can be selected. */
  protected get wanted(): string {
    const { targetSpellIds } = this.spell
    const { suits, cardTypes, categoryType } = this
    const from = this.targetZones?.every(zone => zone === gameconf.CardZoneType.CZTHand) ? words_ch.refusal_of_hand : ''
    const suit = suits?.map(each => word(`suit_desc_${each}`)).join(words_ch.lb_or) ?? ''
    if (targetSpellIds) {
      const names = targetSpellIds.map(id => SpellDataMgr.getSpellPromptData(id)?.Name ?? '')
      // Ids that share a name are listed once, so two ids named A and one named B read as 【A】 or
      // 【B】.
      return `${from}${suit}【${[...new Set(names)].join(`】${words_ch.lb_or}【`)}】`
    }
    const kind =
      cardTypes?.map(each => word(`cardtypeName_${each}`)).join(words_ch.lb_or) ?? word(`cardcategory_${categoryType}`)
    // The general word for a card appears only if a zone or suit precedes it. With nothing to say
    // the result is empty, and `refusal` puts in its own wording.
    return from + suit + (kind ?? (from || suit ? words_ch.refusal_any_card : ''))
  }

  private follows(card: Card): boolean {
    const combo = BattleMgr.selfRole?.comboData
    // Missing combo data lets the card through, whereas a combo that cannot continue refuses it
    // whatever its number.
    if (!combo) return true
    return combo.can_combo && followsNumber(combo, card.num)
  }
}
