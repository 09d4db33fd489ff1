import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import type { SpellTable } from '#battle/spells/spellClass'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf, type logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { answeredWith } from './answering'

const { CardCategoryType, CardType } = gameconf

/** What the duel rule asks for. */
const askRole = 1
const askCard = 2

/** The duel rule asks for a role or for a card. The answer begins with the number that the ask began with. */
export class JueDou extends Spell {
  override parseAskData(datas: readonly number[], askType = 0): void {
    super.parseAskData()
    this._tempData = datas
    this._askType = askType
  }

  override get roleFilter(): RoleFilter | null {
    return this._askType === askRole ? super.roleFilter : null
  }

  override get cardFilter(): CardFilter | null {
    return this._askType === askCard ? super.cardFilter : null
  }

  override get selectComplete(): boolean {
    return (this._askType === askRole || this._askType === askCard) && super.selectComplete
  }

  override get promptAsking(): string {
    if (!this.selectComplete) return words_ch.juedou_selecting
    const card = BattleMgr.getGamecardById(BattleMgr.selectedCardIds[0] ?? 0)
    if (this._askType !== askCard || !card) return ''
    const text = card.type === CardType.CTDuel ? words_ch.juedou_finish1 : words_ch.juedou_finish2
    return StringUtils.Format(text, card.name)
  }

  override use(): void {
    const chosen = this._askType === askCard ? BattleMgr.selectedCardIds : BattleMgr.selectedRoleIds
    this.answer([this._tempData?.[0] ?? 0, chosen[0] ?? 0])
  }

  /** Duel cards are meant for it. */
  override enableTargetCardEffect(card: Card): boolean {
    return card.type === CardType.CTDuel
  }
}

/** Played on a role; then both choose a public card. The window shows the duel, the card comes from the hand. */
export class Spell_100133 extends answeredWith({
  targetCntMin: 1,
  targetCntMax: 1,
  categoryType: CardCategoryType.CCATTPublic,
}) {
  /** He needs a card to duel with, besides this one. */
  override handleVerifyTarget(): boolean {
    return (BattleMgr.selfRole?.pubCardCount ?? 0) > 1
  }

  override responseAskoperate(ask: logicmsg.CAskOperate): boolean {
    WinMgr.showDuelCard(ask.spell_caster_id, ask.datas[0] ?? 0)
    return false
  }
}

export const duelSpells: SpellTable = {
  [SpellIds.JUEDOU]: JueDou,
  [SpellIds.CARD_JUEDOU]: Spell_100133,
}
