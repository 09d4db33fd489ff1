import type { ShopItemConfRow } from '#common/tables'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { gameconf } from '#schema/messages'

/** All that the guild's shop can ever offer. */
export function guildGoods(): ShopItemConfRow[] {
  const ids = ShopDataMgr.getShopItemsByType(gameconf.ShopType.STZhanGong) ?? []
  const rows = ids.flatMap(id => ShopDataMgr.getShopDataById(id) ?? [])
  return rows.sort((a, b) => (a.SortIndex ?? 0) - (b.SortIndex ?? 0))
}
