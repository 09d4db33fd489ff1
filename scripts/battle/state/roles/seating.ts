import { BattleState } from '#battle/state/BattleState'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { RoleData } from './RoleData'

const seats = [1, 2, 3, 4, 5, 6, 7, 8]

/** The other seats round the table. Who sits at none of them has all before him. */
function seatsAfter(seat: number, backwards = false): number[] {
  const ring = [...seats.slice(seat), ...seats.slice(0, seat)].filter(each => each !== seat)
  return backwards ? ring.reverse() : ring
}

export function getRoleBySeat(seat: number): RoleData | undefined {
  return BattleState.roles.find(role => role.seat === seat)
}

/** In the order in which their turns come. */
export function getRolesAfter(seat: number): RoleData[] {
  return seatsAfter(seat).flatMap(each => getRoleBySeat(each) ?? [])
}

export function getNextSeat(seat: number, backwards = false, includeEmpty = false): number {
  return seatsAfter(seat, backwards).find(each => includeEmpty || getRoleBySeat(each)) ?? seat
}

/** Nobody else plays himself. */
export function isAmongComputers(): boolean {
  return BattleState.roles.every(role => role.isSelf || UserDataMgr.isRobot(role.userId))
}

/** On one side at least nobody who lives sits between them. */
export function isNeighbor(a: number, b: number): boolean {
  const from = BattleState.getRoleById(a)?.seat
  const to = BattleState.getRoleById(b)?.seat
  if (!from || !to) return false
  return [false, true].some(backwards => {
    const way = seatsAfter(from, backwards)
    return way.includes(to) && way.slice(0, way.indexOf(to)).every(seat => getRoleBySeat(seat)?.isDead !== false)
  })
}
