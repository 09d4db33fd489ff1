import type { ModeConfRow } from '#common/tables'
import { gameconf } from '#schema/messages'
import { bestOf } from './bestOf'
import type { Mode } from './Mode'
import type { Seat } from './Seat'
import { versus } from './versus'

/** The rules of a row of the mode table. */
export function modeOf(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  return conf.RuleType === gameconf.GameRuleType.GRTBON1v1 ? bestOf(conf, seats) : versus(conf, seats)
}
