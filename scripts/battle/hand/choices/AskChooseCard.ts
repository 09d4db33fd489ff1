/*
 * Lets the player pick from the cards that the server listed and sends the choice back sorted by
 * zone. The question brings the cards, the limits and the spell whose name and prompt are shown,
 * so the filter is built in parseAskData.
 */
import { CardFilter } from '#battle/spells/filters/CardFilter'
import { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { groupBy } from '#common/tables/indexing'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import type { logicmsg } from '#schema/messages'

class AskChooseCardFilter extends CardFilter {
  constructor(
    spell: Spell,
    private readonly offered: ReadonlySet<number>,
  ) {
    super(spell)
  }

  /**
   * Being offered is not enough: the general rules of CardFilter hold too.
   */
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && this.offered.has(card.id)
  }
}

/** The server lets the player choose among his own cards. */
export class AskChooseCard extends Spell {
  private askingSpellId = 0

  override parseAskData(ask: logicmsg.CAskChooseCard): void {
    super.parseAskData()
    this.askingSpellId = ask.spell_id
    const offered = ask.datas.flatMap(({ cards }) => cards.map(({ id }) => id))
    this._cardFilter = new AskChooseCardFilter(this, new Set(offered))
    this._cardFilter.targetCntMin = ask.min_count
    this._cardFilter.targetCntMax = ask.max_count
    this._spellPromptData = SpellDataMgr.getSpellPromptData(ask.spell_id) ?? null
  }

  override get spellName(): string {
    return SpellDataMgr.getSpellData(this.askingSpellId)?.Name ?? ''
  }

  override get promptAsking(): string {
    // The smallest number of cards goes into the text as the second value; the first is left
    // blank.
    return StringUtils.Format(super.promptAsking, '', this._cardFilter?.targetCntMin ?? 0)
  }

  override get promptOperating(): string {
    return this.promptAsking
  }

  override use(): void {
    const cards = BattleMgr.selectedCardIds.flatMap(id => BattleMgr.getGamecardById(id) ?? [])
    // Cards 5 and 9 from zone 2 and card 7 from zone 3 become two entries, [5, 9] and [7]. A card
    // without a zone is filed under 0.
    const zones = [...groupBy(cards, card => card.zone?.id ?? 0)]
    BattleMgr.answers?.chooseCards(
      zones.map(([zone_id, chosen]) => ({ card_count: 0, zone_id, cards: chosen.map(({ id }) => id) })),
    )
  }
}
