/*
 * Decides whether a spell accepts a card, from the spell's table row and from conditions on the
 * spell itself. The constructor takes the row over into the fields, and isAllow refuses at the
 * first condition that is not met. A condition that is absent lets the card pass, so a spell
 * without a row is limited by its own conditions alone.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/Card'
import { followsNumber } from '#battle/state/comboRule'
import { FilterType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/SpellDataMgr'
import type { CardFilterData } from '#common/tables'
import type { SpellConditions } from './SpellConditions'
import { SpellFilter } from './SpellFilter'

/** Which cards may be selected for a spell. */
export class CardFilter extends SpellFilter {
  readonly filterType = FilterType.Card
  categoryType = 0
  cardTypes: readonly number[] | undefined
  suits: readonly number[] | undefined
  targetZones: readonly number[] | undefined

  constructor(spell: SpellConditions) {
    super(spell)
    const row = SpellDataMgr.getCardFilterData(spell.id)
    // Has to follow super: the field initialisers run in between and would undo values set
    // earlier.
    if (row) this.init(row)
  }

  init(row: CardFilterData): void {
    this.setCounts(row)
    this.categoryType = row.categoryType ?? 0
    this.cardTypes = row.cardTypes
    this.suits = row.suits
    this.targetZones = row.targetZones
  }

  isAllow(card: Card): boolean {
    const { targetSpellIds, isFollowCombo } = this.spell
    if (this.categoryType && card.category !== this.categoryType) return false
    // A missing list sets no limit, but an empty one refuses every card.
    if (this.cardTypes && !this.cardTypes.includes(card.type)) return false
    if (this.suits && !this.suits.includes(card.suit)) return false
    if (targetSpellIds && !targetSpellIds.includes(card.currentSpellId)) return false
    // A card in no zone counts as zone type 0.
    if (this.targetZones && !this.targetZones.includes(card.zone?.type ?? 0)) return false
    return !isFollowCombo || this.follows(card)
  }

  private follows(card: Card): boolean {
    const combo = BattleMgr.selfRole?.comboData
    if (!combo) return true
    // can_combo comes first: without it even no_limit lets no card through.
    return combo.can_combo && (combo.no_limit || followsNumber(combo, card.num))
  }
}
