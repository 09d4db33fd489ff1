import type { Role } from '#server/battle/state/Role'
import type { Tally } from '#server/battle/state/Tally'

const maxPraises = 3
/** Who keeps so much of his life was never in danger. */
const unshakenShare = 0.7

/** What somebody is praised for who did it more than all others, by the number of the praise. */
const deeds: readonly [praise: number, deed: keyof Tally][] = [
  [2, 'damage'],
  [4, 'healed'],
  [5, 'best'],
  [6, 'attacksWon'],
]

/** What a role stood out by, the greatest first. */
export function praisesOf(role: Role, roles: readonly Role[], isBest: boolean): string[] {
  const others = roles.filter(each => each !== role)
  const led = deeds.filter(([, deed]) => others.every(each => each.tally[deed] < role.tally[deed]))
  const isUnshaken = isBest && !role.isDead && role.hp >= role.maxHp * unshakenShare
  return [...(isBest && roles.length > 2 ? [1] : []), ...led.map(([praise]) => praise), ...(isUnshaken ? [3] : [])]
    .slice(0, maxPraises)
    .map(String)
}
