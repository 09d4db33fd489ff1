import type { BattleEventArgs } from '#battle/state/BattleEvents'

export type Arrival = BattleEventArgs[`to${number}`]

/** The cards that came into a zone: those of a move, or all that lie there. */
export function arrivedIds(...arrival: Arrival): readonly number[] {
  return arrival[0] === null ? arrival[1] : arrival[0].cards.map(({ id }) => id)
}
