/*
 * Turns a row of the mode table into a playable Mode: modeOf looks up a maker by the row's
 * RuleType and hands it the row and the seats.
 */
import type { ModeConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Mode } from '#server/battle/state/Mode'
import { bestOf } from './bestOf'
import { faction } from './faction'
import { identity } from './identity'
import type { Seat } from './Seat'
import { stones } from './stones'
import { versus } from './versus'

const { GRTRPS1v1, GRTBON1v1, GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType

const makers: Record<number, ((conf: ModeConfRow, seats: readonly Seat[]) => Mode) | undefined> = {
  [GRTRPS1v1]: stones,
  [GRTBON1v1]: bestOf,
  [GRTFactionBattle]: faction,
  [GRTZhuShenZhengBa]: identity,
}

/** The rules of a row of the mode table. */
export function modeOf(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  // A rule type without an entry is played as versus.
  return (makers[conf.RuleType] ?? versus)(conf, seats)
}
