import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { isBetween, nextMonday, nextMonth, secondsOf, tomorrow } from '#server/dates'
import { errors } from '#server/errors'
import { advance } from '#server/features/quests'
import { hasAdvancedPass } from '#server/features/vip'
import { itemRow } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { isBehindPass } from '#server/inventory/growth'
import { lacking } from '#server/inventory/lacking'
import { levelToUse } from '#server/inventory/reach'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import type { Order } from './payment'

const { ShopType, BuyLimitType, ItemType, QuestConditionType } = gameconf
const maxAtOnce = 99

export const shopRow = (id: number) => row('shop', 'ShopItemConf', 'Id', id)
export const goodsOf = ({ goods, shop_item_id }: Order) => goods ?? shopRow(shop_item_id)

/** Shops whose goods and numbers each player gets dealt, and how many goods they show. */
export const dealt = new Map<gameconf.ShopType, number>([
  [ShopType.STZhanGong, 8],
  [ShopType.STDailySuperSpecialPrice, 1],
  [ShopType.STTriggerGift, 1],
])

const buildCardOf = ({ Id }: ItemPair) => {
  const item = row('item', 'ItemConf', 'Id', Id)
  return item?.ItemType === gameconf.ItemType.ITCardBuild ? item.EffectId : undefined
}
const owns = ({ state }: Player, pack: ItemPair) => (buildCardOf(pack) ?? 0) in state.buildCards

/** Whether the player has everything in the pack that one can have only once. */
function ownsAll({ state }: Player, { ItemPack = [] }: ShopItemConfRow): boolean {
  const kept = {
    [ItemType.ITCardHero]: state.heroes,
    [ItemType.ITSkinHero]: state.skins,
    [ItemType.ITCardBuild]: state.buildCards,
  }
  const known = ItemPack.flatMap(({ Id }) => {
    const item = row('item', 'ItemConf', 'Id', Id)
    const held = kept[item?.ItemType as keyof typeof kept]
    return held ? held[item?.EffectId ?? 0]?.expire_time === 0 : []
  })
  return known.length > 0 && known.every(Boolean)
}

/** What the goods hold for this player: of a deck only the cards that are missing. */
function packOf(player: Player, { ShopType: type, ItemPack = [] }: ShopItemConfRow): readonly ItemPair[] {
  return type === ShopType.STBuildCardDeck
    ? ItemPack.filter(each => buildCardOf(each) && !owns(player, each))
    : ItemPack
}

/** What a card that the player has already takes off the price of a deck. */
function worthOf(pack: ItemPair): number {
  const quality = row('cards', 'BuildCardConf', 'Id', buildCardOf(pack) ?? 0)?.Quality
  const worths = rows('global_conf', 'GlobalConf')[0]?.ShopBuildCardPrice ?? []
  return worths.find(each => each.Quality === quality)?.Diamond ?? 0
}

function priceOf(player: Player, goods: ShopItemConfRow): number {
  const { SpecialPrice, SpecialPriceStartTime: start, SpecialPriceEndTime: end, ItemPack = [], HidenItemId } = goods
  const isSpecial = start && isBetween(player.server.now, start, end)
  const price = (isSpecial && SpecialPrice) || (goods.Price ?? 0)
  if (goods.ShopType !== ShopType.STBuildCardDeck) return price
  const owned = ItemPack.filter(each => !HidenItemId?.includes(each.Id) && owns(player, each))
  return price - owned.reduce((sum, each) => sum + worthOf(each), 0)
}

function limitEnd(goods: ShopItemConfRow, now: number): number {
  switch (goods.BuyLimitType) {
    case BuyLimitType.BLTDay:
      return tomorrow(now)
    case BuyLimitType.BLTWeek:
      return nextMonday(now)
    case BuyLimitType.BLTMonth:
      return nextMonth(now)
    case BuyLimitType.BLTTimePeriod:
      return goods.BuyLimitParam ? now + goods.BuyLimitParam : secondsOf(goods.SellEndTime)
    default:
      return 0
  }
}

function boughtOf({ state, server }: Player, id: number): number {
  const limit = state.shopLimits[id]
  return limit && (!limit.end_time || limit.end_time > server.now) ? (limit.data?.buy_count ?? 0) : 0
}

/** How many more of it the player may get before the limit of the day, week or month, or of all times. */
export const leftOf = (player: Player, { Id, BuyLimitCount }: ShopItemConfRow): number =>
  (BuyLimitCount || Infinity) - boughtOf(player, Id)

const countOf = ({ ItemPack = [] }: ShopItemConfRow, type: gameconf.ItemType) =>
  ItemPack.reduce((sum, { Id, Count }) => sum + (itemRow(Id)?.ItemType === type ? Count : 0), 0)

export const isAdvancedPass = (goods: ShopItemConfRow) => countOf(goods, ItemType.ITBattlePassAdvance) > 0

/** Both kinds of the advanced pass are one. */
export const isFor = (order: Order, goods: ShopItemConfRow): boolean =>
  order.shop_item_id === goods.Id || [goods, goodsOf(order)].every(each => each && isAdvancedPass(each))

/** Paid, and not handed out yet. */
const dueOf = ({ state }: Player, goods: ShopItemConfRow) =>
  Object.values(state.orders).reduce((sum, each) => sum + (each.isPaid && isFor(each, goods) ? each.count : 0), 0)

/** Why the player may not get so many of these any more, or 0. */
export function excess(player: Player, goods: ShopItemConfRow, count: number): number {
  if (leftOf(player, goods) < count) return errors.limitReached
  return isAdvancedPass(goods) && hasAdvancedPass(player) ? errors.alreadyOwned : 0
}

/** Why the player may not have so many of these now, whatever they cost, or 0. */
export function limit(player: Player, goods: ShopItemConfRow, count = 1): number {
  const { state, server } = player
  if (server.now < secondsOf(goods.SellStartTime)) return errors.notYetForSale
  if (!isBetween(server.now, goods.SellStartTime, goods.SellEndTime)) return errors.notForSale
  if (goods.ItemPack?.length && !packOf(player, goods).length) return errors.alreadyOwned
  if (goods.CantBuyIfAllOwned && ownsAll(player, goods)) return errors.alreadyOwned
  if (Math.max(goods.MinLevelReq ?? 0, levelToUse(goods.ItemPack ?? [])) > state.user.level) return errors.levelTooLow
  if (isBehindPass(player, countOf(goods, ItemType.ITBattlePassExp) * count)) return errors.limitReached
  if (goods.BattlePassAdvanceReq && !hasAdvancedPass(player)) return errors.needsAdvancedPass
  if ((goods.MinBattlePassLevelReq ?? 0) > state.battlePass.level) return errors.levelTooLow
  const error = excess(player, goods, count)
  return error || (excess(player, goods, count + dueOf(player, goods)) && errors.onItsWay)
}

/** Why the player may not buy in a shop at all, or 0: only members buy in their guild's. */
export const entryRefusal = ({ state }: Player, type: gameconf.ShopType): number =>
  type === ShopType.STZhanGong && !state.guildId ? errors.notInGuildToBuy : 0

/** Why the player may not buy this now, or 0. */
export function refusal(player: Player, goods: ShopItemConfRow | undefined, count: number, price: number): number {
  if (!goods) return errors.notForSale
  if (count < 1 || count > (goods.MaxBuyCount || maxAtOnce)) return errors.badRequest
  const error = entryRefusal(player, goods.ShopType) || limit(player, goods, count)
  if (error) return error
  if (price !== priceOf(player, goods) || price < 0) return errors.priceChanged
  if (!dealt.has(goods.ShopType)) return 0
  const offer = player.state.personalShops[goods.ShopType]?.shop_items[goods.Id]
  if (!offer || (offer.end_time && offer.end_time < player.server.now)) return errors.notForSale
  return offer.left_count < count + dueOf(player, goods) ? errors.limitReached : 0
}

/** Hands out what was paid for, and keeps count of it. */
export function deliver(player: Player, goods: ShopItemConfRow, count: number, reason: number, buy_param = 0): void {
  const { state, server } = player
  const { Id } = goods
  const { Multi = 1, Prob = 0 } = goods.ItemBonusMulti ?? {}
  const buy_bonus_multi = server.random.happens(Prob) ? Multi : 1
  const packs = packOf(player, goods).map(pack => {
    const times = goods.ItemWithBonus?.includes(pack.Id) ? buy_bonus_multi : 1
    return { Id: pack.Id, Count: pack.Count * count * times }
  })
  const presents = state.shopRecords[Id] ? [] : (goods.FirstBuyPresented ?? [])
  // Of a whole pack the player has some by now.
  give(player, lacking(player, [...packs, ...presents]), reason, { buy_param, buy_bonus_multi })

  if (goods.BuyLimitCount) {
    const limit = new gamedef.UserShopItemLimitData({
      data: { shop_item_id: Id, buy_count: boughtOf(player, Id) + count },
      end_time: limitEnd(goods, server.now),
    })
    state.shopLimits[Id] = limit
    player.tell(cmsg.CNotifyShopItemBuyLimit, { limit_datas: [limit] })
  }
  state.shopRecords[Id] = (state.shopRecords[Id] ?? 0) + count
  player.tell(cmsg.CNotifyShopItemBuyRecordUpdate, { data: [{ shop_item_id: Id, buy_count: state.shopRecords[Id] }] })
  const offer = state.personalShops[goods.ShopType]?.shop_items[Id]
  if (offer) {
    offer.left_count -= count
    player.tell(cmsg.CNotifyPersonalShopUpdateShopItemInfo, { shop_type: goods.ShopType, shop_items: { [Id]: offer } })
  }
  countPurchase(player, Id, count)
}

/** Tasks ask for a purchase in whatever shop. */
export function countPurchase(player: Player, shop_id: number, count: number): void {
  advance(player, QuestConditionType.QCTShopBuyAny, count)
  advance(player, QuestConditionType.QCTShopBuy, count, shop_id)
}
