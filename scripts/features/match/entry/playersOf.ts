/*
 * Words the number of players of a mode from its rule type and its bounds.
 */
import type { ModeConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'

const { GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType

type Rules = Pick<ModeConfRow, 'RuleType' | 'MinPlayerCount' | 'MaxPlayerCount'>

/** "2V2" where sides meet; else how many play. */
export function playersOf({ RuleType, MinPlayerCount: least, MaxPlayerCount: most }: Rules): string {
  const hasSides = RuleType !== GRTFactionBattle && RuleType !== GRTZhuShenZhengBa
  // A most of 4 gives "2V2"; the least number plays no part here.
  if (hasSides) return `${most / 2}V${most / 2}`
  // Bounds of 4 and 8 put "4-8" into the text, equal bounds put in the bare number.
  return StringUtils.Format(words_ch.mode_players, least === most ? most : `${least}-${most}`)
}
