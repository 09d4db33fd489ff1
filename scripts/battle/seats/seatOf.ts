import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Node } from '#engine'
import type { HeroCardComp } from './hero/HeroCardComp'

/** What somebody wears, on the table. */
export interface WornCards {
  readonly node: Node
  getEquipNodeBySpellId(spellId: number): Node | null
}

const seats = new WeakMap<RoleData, HeroCardComp>()
const equipment = new WeakMap<RoleData, WornCards>()

/** Both enter themselves when they are told whose they are. */
export function enterSeat(role: RoleData, card: HeroCardComp): void {
  seats.set(role, card)
}

export function enterEquipment(role: RoleData, worn: WornCards): void {
  equipment.set(role, worn)
}

/** Where the role is to be seen, if he is. */
export function seatOf(roleId: number): HeroCardComp | null {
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
