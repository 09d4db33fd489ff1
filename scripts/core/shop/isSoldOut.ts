import type { ShopItemConfRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'

/** The player has bought as much of it as he may. */
export function isSoldOut({ Id, BuyLimitCount = 0 }: ShopItemConfRow): boolean {
  return BuyLimitCount > 0 && UserDataMgr.instance.getBuyCount(Id) >= BuyLimitCount
}
