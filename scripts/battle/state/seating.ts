/*
 * Finds roles by their seat on a ring numbered 1 to 8 and walks that ring in both directions. The
 * step past either end wraps: forwards 8 leads to 1, backwards 1 leads to 8.
 */
import { BattleState } from './BattleState'
import type { RoleData } from './RoleData'

const seats = 8

/** The seats form a ring. */
const beside = (seat: number, backwards: boolean) => (backwards ? ((seat + seats - 2) % seats) + 1 : (seat % seats) + 1)

export function getRoleBySeat(seat: number): RoleData | undefined {
  return BattleState.roles.find(role => role.seat === seat)
}

export function getNextSeat(seat: number, backwards = false, includeEmpty = false): number {
  let next = beside(seat, backwards)
  // At most seven further steps: with only seat 1 taken, the walk from 1 runs over 2 to 8 and
  // returns 1 itself.
  for (let passed = 1; passed < seats && !includeEmpty && !getRoleBySeat(next); passed++) next = beside(next, backwards)
  return next
}

/** On one side at least nobody who lives sits between them. */
export function isNeighbor(a: number, b: number): boolean {
  const from = BattleState.getRoleById(a)?.seat
  const to = BattleState.getRoleById(b)?.seat
  if (!from || !to) return false
  return [false, true].some(backwards => {
    for (let seat = beside(from, backwards); seat !== to; seat = beside(seat, backwards)) {
      // An empty seat gives undefined here, so it parts nobody, just like a dead role.
      if (getRoleBySeat(seat)?.isDead === false) return false
    }
    return true
  })
}
