/*
 * Asks for one card to save a dying role and plays it on that role. The question brings the spells
 * that help and the id of the role; the role itself is looked up anew at each use.
 */
import { CardFilter } from '#battle/spells/filters/CardFilter'
import { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import { whyNotPlayed } from '#battle/state/usable'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'

class AskDyingHelpCardFilter extends CardFilter {
  /**
   * A banned card is turned down before the general rules are asked, and refusal checks in the
   * same order, so the reason given fits the ban.
   */
  override isAllow(card: Card): boolean {
    return !card.banRemain && super.isAllow(card)
  }

  override refusal(card: Card): string {
    return card.banRemain ? whyNotPlayed(card) : super.refusal(card)
  }
}

/** Asks whether the player saves somebody who is dying. Of two gods of one name the seat tells which one it is. */
export class AskDyingHelp extends Spell {
  private targetId = 0

  protected override init(): void {
    this._cardFilter = new AskDyingHelpCardFilter(this)
    this._cardFilter.targetCntMin = 1
    this._cardFilter.targetCntMax = 1
  }

  /** Any card that is played as one of these spells helps. */
  override parseAskData(spellIds: readonly number[], targetId: number): void {
    super.parseAskData()
    this._targetSpellIds = spellIds
    this.targetId = targetId
    const { dying } = this
    // If two roles share hero_id 7 and one of them is dying, the cause names its seat. The role
    // itself is left out, or it would count as its own namesake.
    const hasNamesake = BattleMgr.roles.some(role => role !== dying && role.hero_id === dying?.hero_id)
    this.cause = dying && hasNamesake ? dying.seatDesc : ''
  }

  private get dying(): RoleData | undefined {
    return BattleMgr.getRoleById(this.targetId)
  }

  override get promptAsking(): string {
    return StringUtils.Format(words_ch.dyingHelpPrompt, this.dying?.heroData?.Name ?? '')
  }

  override use(): void {
    const card = BattleMgr.getGamecardById(BattleMgr.selectedCardIds[0] ?? 0)
    // The target is sent along, since the player chooses only the card.
    if (card) BattleMgr.answers?.useCard(card.id, card.currentSpellId, [this.targetId])
  }
}
