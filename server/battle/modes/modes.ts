import type { ModeConfRow } from '#common/tables'
import type { Mode } from './Mode'
import type { Seat } from './Seat'
import { versus } from './versus'

/** The rules of a row of the mode table. */
export function modeOf(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  return versus(conf, seats)
}
