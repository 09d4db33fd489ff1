/*
 * Runs the shops that a party finds on its way: goods are drawn at random, priced with the
 * discount in use, sold one by one and laid out anew on request. The shops and the discount both
 * live in run.info, so opening, buying and refreshing work on the same state. Both requests check
 * what was asked before they call run.pay, and touch stock, discount or refresh count only once it
 * returns no error. Goods that are not priced in items take a way of their own, without a shop or
 * a discount.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import { diamondId } from '#server/inventory/bag'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { eventRow } from './places'
import { Run } from './Run'

const { STOGExpel } = gameconf.ShopType
const { SBPTItem } = gameconf.ShopBuyPriceType
const { OGEITShopDiscount, OGEITBuildCard } = gameconf.OGExpelItemType
const { OGExpelShopDiscountTypeFixedPrice } = gameconf.OGExpelShopDiscountType
/** What fits on his rug. */
const goodsOffered = 8
/** Of supplies; every card is the only one. */
const supplyStock = 3

const itemRow = (id: number) => row('item', 'ItemConf', 'Id', id)
const wareOf = ({ ItemPack = [] }: ShopItemConfRow) => itemRow(ItemPack[0]?.Id ?? 0)

function layOut(run: Run): gamedef.OGExpelMapShop['shop_items'] {
  const goods = rows('shop', 'ShopItemConf').filter(
    each => each.ShopType === STOGExpel && each.ShopBuyPriceType === SBPTItem,
  )
  // The stock is keyed by the id of the shop item, because a purchase finds its goods by goods.Id.
  return Object.fromEntries(
    run.player.server.random.some(goods, goodsOffered).map(each => {
      // The first item of the pack decides the stock, and a pack whose item has no row counts as a
      // supply.
      const left_count = wareOf(each)?.OGEItemType === OGEITBuildCard ? 1 : supplyStock
      return [each.Id, new gamedef.OGExpelMapShop.ShopItem({ left_count })]
    }),
  )
}

export function openShop(run: Run, event_id: number): void {
  const shop = new gamedef.OGExpelMapShop({ event_id, shop_id: event_id, shop_items: layOut(run) })
  run.info.shops.push(shop)
  run.player.tell(cmsg.CNotifyOGExpelUpdateShop, { map_id: run.map_id, shop })
}

/** The discount that the next purchase will use up. */
const discountOf = ({ info }: Run) =>
  info.items.find(({ id, in_use }) => in_use && itemRow(id)?.OGEItemType === OGEITShopDiscount)

function priceFor(run: Run, { Price = 0 }: ShopItemConfRow): number {
  // Without a discount in use the price stays as it is. Otherwise EffectId is either the price
  // itself or a percentage: with Price 55 and EffectId 70, a fixed price gives 70, a percentage
  // floor(38.5) = 38.
  const { EffectId = 0, OGExpelShopDiscountParam } = itemRow(discountOf(run)?.id ?? 0) ?? {}
  if (!OGExpelShopDiscountParam) return Price
  const isFixed = OGExpelShopDiscountParam.DiscountType === OGExpelShopDiscountTypeFixedPrice
  return isFixed ? EffectId : Math.floor((Price * EffectId) / 100)
}

/** What can be had for diamonds wherever the party is. */
function order(run: Run, { count, price, buy_param }: cmsg.CReqBuyShopItem, goods: ShopItemConfRow): number {
  // The price is that of a single piece, and without a MaxBuyCount just one can be had at a time.
  if (price !== goods.Price || count < 1 || count > (goods.MaxBuyCount ?? 1)) return errors.priceChanged
  const error = run.pay([{ Id: diamondId, Count: price * count }])
  if (error) return error
  const packs = (goods.ItemPack ?? []).map(({ Id, Count }) => ({ Id, Count: Count * count }))
  run.reward(packs, gamedef.ItemChangeReason.ICR_BUY, buy_param)
  return 0
}

/** Answers with an error code, or 0. */
export function buyOnTheWay(player: Player, request: cmsg.CReqBuyShopItem, goods: ShopItemConfRow): number {
  const { map_id, shop_instance_id, count, price, buy_param } = request
  const run = Run.of(player, map_id)
  // This comes before the search for a shop, as such goods need none.
  if (run && goods.ShopBuyPriceType !== SBPTItem) return order(run, request, goods)
  const shop = run?.info.shops.find(({ shop_id }) => shop_id === shop_instance_id)
  const left = shop?.shop_items[goods.Id]
  if (!run || !shop || !left || count !== 1) return errors.notForSale
  if (!left.left_count) return errors.limitReached
  // The price is worked out again here, so a discount that changed since the client showed its
  // price leads to a refusal and not to another charge.
  if (price !== priceFor(run, goods)) return errors.priceChanged
  const error = run.pay([{ Id: goods.RequireItemId ?? 0, Count: price }])
  if (error) return error
  // The discount is used up only after the payment; done earlier, a purchase that fails for lack
  // of means would cost the party its discount.
  const discount = discountOf(run)
  if (discount) {
    discount.in_use = false
    discount.count--
    run.tellItems([discount])
  }
  left.left_count--
  const { shop_id } = shop
  player.tell(cmsg.CNotifyOGExpelUpdateShopItemInfo, { map_id, shop_id, shop_items: { [goods.Id]: left } })
  run.reward(goods.ItemPack ?? [], gamedef.ItemChangeReason.ICR_BUY, buy_param)
  return 0
}

export function refresh(player: Player, { map_id, shop_id }: cmsg.CReqOGExpelRefreshShop): number {
  const run = Run.of(player, map_id)
  const shop = run?.info.shops.find(each => each.shop_id === shop_id)
  if (!run || !shop) return errors.badRequest
  const { ShopRefreshItemReq = [], ShopMaxRefreshTimes } = eventRow(shop.event_id) ?? {}
  // A limit of 0, or none, lets the party refresh as often as it can pay.
  if (ShopMaxRefreshTimes && shop.refresh_times >= ShopMaxRefreshTimes) return errors.limitReached
  if (itemRow(discountOf(run)?.id ?? 0)?.OGExpelShopDiscountParam?.DisableRefresh) return errors.cannotUse
  const error = run.pay(ShopRefreshItemReq)
  if (error) return error
  shop.refresh_times++
  // The new goods replace the old ones altogether, so their stock starts afresh.
  shop.shop_items = layOut(run)
  player.tell(cmsg.CNotifyOGExpelUpdateShop, { map_id, is_refresh: true, shop })
  return 0
}
