import { BattleMgr } from '#battle/state/BattleMgr'
import type { Node } from '#engine'
import type { HeroCardComp } from './hero/HeroCardComp'

/** Where the role is to be seen, if he is. */
export function seatOf(roleId: number): HeroCardComp | null {
  const card = BattleMgr.getRoleById(roleId)?.heroCard as HeroCardComp | null | undefined
  return card?.node.alive ? card : null
}

export function seatNode(roleId: number): Node | null {
  return seatOf(roleId)?.node ?? null
}
