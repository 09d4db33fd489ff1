/*
 * Decides which goods each tab of the shop shows. A tab picks its function from `lists`, which
 * gathers rows by tag or by shop type and filters them by the rules of that tab; what is left then
 * passes `isOfUse`, whatever the tab. Nothing is cached, so callers can ask again to notice that a
 * sale has begun or ended.
 */
import { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { gameconf } from '#schema/messages'
import { isOfUse } from './isOfUse'

const { first, recommend, diamond, gold, special, dailyspecial, secKill } = ClientShopTagType
const { STNormal, STSpecialPrice, STSpecialPriceGift, STSeckill } = gameconf.ShopType
/**
 * These are called without their object, so they must work without `this`. Where one is handed
 * straight to `filter`, it also receives the index and the array as further arguments.
 */
const { canSell, canShow, isExpireShopData, isFirst, isHidden, isInSpecialDuration, isOnShelf } = ShopDataMgr

/**
 * An unknown type gives an empty list, and ids without a row are dropped.
 */
const ofType = (type: gameconf.ShopType) =>
  (ShopDataMgr.getShopItemsByType(type) ?? []).flatMap(id => ShopDataMgr.getShopDataById(id) ?? [])

/** What will be sold is on the shelf already, unless it names the day from which it is. */
const filterShopItem = (tag: ClientShopTagType) =>
  ShopDataMgr.getShopItemsByTag(tag).filter(
    row => row.ShopType === STNormal && !isExpireShopData(row) && isOnShelf(row) && !isHidden(row) && !isFirst(row),
  )

const filterRecommendShopItem = () => ShopDataMgr.getShopItemsByTag(recommend).filter(canSell)
const filterSpecialShopItem = () => ofType(STSpecialPrice).filter(row => canSell(row) && isInSpecialDuration(row))
const filterSpecialDeilyShopItem = () => ofType(STSpecialPriceGift).filter(canSell)

/**
 * A tab that is not listed here shows no goods.
 */
const lists: Partial<Record<ClientShopTagType, () => ShopItemConfRow[]>> = {
  [first]: () => ShopDataMgr.getShopItemsByTag(first).filter(canSell),
  [recommend]: filterRecommendShopItem,
  [diamond]: () => filterShopItem(diamond),
  [gold]: () => filterShopItem(gold),
  [special]: filterSpecialShopItem,
  [dailyspecial]: filterSpecialDeilyShopItem,
  // `canShow` instead of `canSell`, because the flash page also shows goods whose sale has yet to
  // begin and counts down to it.
  [secKill]: () => ofType(STSeckill).filter(canShow),
}

/** The rows that a tab of the shop shows now, in the table's order. */
export const goodsOnTab = (tab: ClientShopTagType): ShopItemConfRow[] => (lists[tab]?.() ?? []).filter(isOfUse)
