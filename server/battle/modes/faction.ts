import type { ModeConfRow } from '#common/tables/rows'
import { fillPile, layOut, open } from '#server/battle/rules/setup'
import { trust } from '#server/battle/rules/trust'
import { turns } from '#server/battle/rules/turn'
import type { Mode } from '#server/battle/state/Mode'
import type { Role } from '#server/battle/state/Role'
import { dealForces } from './forces'
import { pickHeroes } from './pick'
import type { Seat } from './Seat'

/**
 * Force against force, while a boss that nobody can defeat harms them all. Heroes start hidden; those who show the same
 * force stand together, and the last force wins.
 */
export function faction(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  const isHidden = (role: Role) => role.isFaceDown
  return {
    conf,
    areFriends: (one, other) => one === other || (!isHidden(one) && !isHidden(other) && one.force === other.force),
    areAllies: (one, other) => one.force === other.force,
    hostility: (by, other) => (other.isBoss ? 0 : 1 - 2 * trust(by, other, { of: ({ force }) => force, isHidden })),
    // The boss harms everybody, too.
    life: (_, usual) => usual * 1.8,
    *play(battle) {
      // The boss never begins.
      battle.firstSeat = battle.random.between(1, seats.filter(seat => !seat.isBoss).length)
      for (const role of battle.roles) role.isFaceDown = !role.isBoss
      fillPile(battle)
      layOut(battle)
      const seated = new Map(battle.roles.map((role, i) => [role, seats[i]!]))
      yield* pickHeroes(battle, seated, dealForces(battle, seated))
      open(battle)
      yield* turns(battle)
    },
    winners({ living, roles }) {
      const [force, ...others] = new Set(living.filter(role => !role.isBoss).map(role => role.force))
      return others.length ? undefined : roles.filter(role => !role.isBoss && role.force === force)
    },
  }
}
