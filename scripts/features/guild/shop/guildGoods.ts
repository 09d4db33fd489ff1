import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { gameconf } from '#schema/messages'

/** All that the guild's shop can ever offer. */
export function guildGoods(): number[] {
  const ids = ShopDataMgr.getShopItemsByType(gameconf.ShopType.STZhanGong) ?? []
  const place = (id: number) => ShopDataMgr.getShopDataById(id)?.SortIndex ?? 0
  return [...ids].sort((a, b) => place(a) - place(b))
}
