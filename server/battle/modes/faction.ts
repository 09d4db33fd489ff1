import type { ModeConfRow } from '#common/tables'
import { fillPile, layOut, open } from '../rules/setup'
import { turns } from '../rules/turn'
import type { Battle } from '../state/Battle'
import type { Role } from '../state/Role'
import type { Mode } from './Mode'
import { pickHeroes } from './pick'
import type { Seat } from './Seat'

const hasStrongBoss = ({ living }: Battle) => living.some(({ isBoss, hp, maxHp }) => isBoss && hp > maxHp / 4)

/**
 * Everybody against a boss, and force against force. Heroes start hidden; those who show the same force stand together,
 * and the last force wins.
 */
export function faction(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  const isHidden = (role: Role) => role.isFaceDown
  return {
    conf,
    areFriends: (one, other) => one === other || (!isHidden(one) && !isHidden(other) && one.force === other.force),
    // Together against the boss, as long as it stands strong.
    hostility: (_, foe) => (foe.isBoss ? 1.4 : hasStrongBoss(foe.battle) ? 0.15 : 1),
    *play(battle) {
      battle.firstSeat = battle.chance.between(1, seats.length)
      for (const role of battle.roles) role.isFaceDown = !role.isBoss
      fillPile(battle)
      layOut(battle)
      yield* pickHeroes(battle, new Map(battle.roles.map((role, i) => [role, seats[i]!])))
      open(battle)
      yield* turns(battle)
    },
    winners({ living, roles }) {
      const force = living[0]?.force
      return living.every(role => role.force === force) ? roles.filter(role => role.force === force) : undefined
    },
  }
}
