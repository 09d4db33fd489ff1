import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { SeatLook } from './hero/SeatLook'

/** The card of a hero, for whoever knows his role. */
export interface Seat extends SeatLook {
  playHero(path: string): void
  showChat(message: gamedef.ChatMessage, parent: Node): void
  showTeamFigure(offsetY?: number): void
}

/** What somebody wears, on the table. */
export interface WornCards {
  readonly node: Node
  getEquipNodeBySpellId(spellId: number): Node | null
}

const seats = new WeakMap<RoleData, Seat>()
const equipment = new WeakMap<RoleData, WornCards>()

/** Both enter themselves when they are told whose they are. */
export function enterSeat(role: RoleData, card: Seat): void {
  seats.set(role, card)
}

export function enterEquipment(role: RoleData, worn: WornCards): void {
  equipment.set(role, worn)
}

/** Where the role is to be seen, if he is. */
export function seatOf(roleId: number): Seat | null {
  const role = BattleMgr.getRoleById(roleId)
  const card = role && seats.get(role)
  return card?.node.alive ? card : null
}

export function seatNode(roleId: number): Node | null {
  return seatOf(roleId)?.node ?? null
}

export function equipmentOf(roleId: number): WornCards | null {
  const role = BattleMgr.getRoleById(roleId)
  return (role && equipment.get(role)) ?? null
}
