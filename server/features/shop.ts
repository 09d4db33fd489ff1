/*
 * Sells goods to players, either at once for items in the bag or through an order that is settled
 * after a short delay. Both ways pass the same check in refusal and end in deliver, which raises
 * the counts, hands out the items and advances quests. Shop types listed in dealt also need a
 * personal offer, which deal draws and stores for each player, and which shrinks with every
 * delivery. Counts and offers are kept in player.state, while orders still waiting are held in
 * memory beside it. A purchase has to go through refusal before deliver, because deliver checks
 * nothing itself.
 */
import type { ItemPair, ShopItemConfRow } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import settings from '#settings'
import { addVipExp, DIAMOND, firstItemOfType, GOLD, give, take } from '../bag'
import { inDays, isBetween, nextMonday, nextMonth, secondsOf, tomorrow } from '../dates'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { row, rows } from '../tables'
import { advance } from './quests'

const { ShopType, ShopBuyPriceType, BuyLimitType, CurrencyType, QuestConditionType } = gameconf
const { ItemChangeReason, PayChannelType, VipExpChangeReason } = gamedef

const PAYMENT_TIME = 1500
const MOST_AT_ONCE = 99

const shopRow = (id: number) => row('shop', 'ShopItemConf', 'Id', id)

/** Shops whose goods and numbers each player gets dealt, and how many goods they show. */
const dealt = new Map<gameconf.ShopType, number>([
  [ShopType.STZhanGong, 8],
  [ShopType.STDailySuperSpecialPrice, 1],
  [ShopType.STTriggerGift, 1],
])

/**
 * With Price 100 and SpecialPrice 60 this gives 60 inside the special period and 100 outside it. A
 * special price of 0 or none falls back to Price, and a missing Price counts as 0.
 */
function priceOf(goods: ShopItemConfRow, now: number): number {
  const isSpecial =
    goods.SpecialPriceStartTime && isBetween(now, goods.SpecialPriceStartTime, goods.SpecialPriceEndTime)
  return (isSpecial && goods.SpecialPrice) || (goods.Price ?? 0)
}

/**
 * When the count of a limited purchase starts over. 0 means never, which boughtOf relies on.
 */
function limitEnd(goods: ShopItemConfRow, now: number): number {
  switch (goods.BuyLimitType) {
    case BuyLimitType.BLTDay:
      return tomorrow(now)
    case BuyLimitType.BLTWeek:
      return nextMonday(now)
    case BuyLimitType.BLTMonth:
      return nextMonth(now)
    case BuyLimitType.BLTTimePeriod:
      return secondsOf(goods.SellEndTime)
    default:
      return 0
  }
}

/**
 * An expired entry stays in the state but reads as 0, and the next delivery of limited goods
 * overwrites it. At end_time itself the limit has already expired.
 */
function boughtOf({ state, server }: Player, id: number): number {
  const limit = state.shopLimits[id]
  return limit && (!limit.end_time || limit.end_time > server.now) ? (limit.data?.buy_count ?? 0) : 0
}

/** Goods that are ordered and not paid yet count as bought. */
const ordered = new WeakMap<Player, Map<number, number>>()
const orderedOf = (player: Player, id: number) => ordered.get(player)?.get(id) ?? 0
/**
 * A negative count takes a reservation back.
 */
function addOrdered(player: Player, id: number, count: number): void {
  const own = ordered.get(player) ?? new Map<number, number>()
  ordered.set(player, own.set(id, orderedOf(player, id) + count))
}

/** Why the player may not buy this now, or 0. */
function refusal(player: Player, goods: ShopItemConfRow | undefined, count: number, price: number): number {
  const { state, server } = player
  if (!goods || !isBetween(server.now, goods.SellStartTime, goods.SellEndTime)) return errors.notForSale
  // A MaxBuyCount of 0 or none means up to MOST_AT_ONCE.
  if (count < 1 || count > (goods.MaxBuyCount || MOST_AT_ONCE)) return errors.badRequest
  // The price sent is for one piece. Comparing it with the current one stops a purchase that was
  // prepared before a special price began or ended.
  if (price !== priceOf(goods, server.now)) return errors.priceChanged
  if ((goods.MinLevelReq ?? 0) > state.user.level) return errors.levelTooLow
  if ((goods.MinBattlePassLevelReq ?? 0) > state.battlePass.level) return errors.levelTooLow
  const taken = count + orderedOf(player, goods.Id)
  // With a limit of 5, 2 bought and 1 on order, asking for 3 makes taken 4 and 2 + 4 = 6, which is
  // refused; asking for 2 reaches exactly 5 and passes.
  if (goods.BuyLimitCount && boughtOf(player, goods.Id) + taken > goods.BuyLimitCount) return errors.limitReached
  const offer = state.personalShops[goods.ShopType]?.shop_items[goods.Id]
  if (dealt.has(goods.ShopType)) {
    if (!offer || (offer.end_time && offer.end_time < server.now)) return errors.notForSale
    // left_count falls only on delivery, so it is compared with taken, which includes the open
    // orders.
    if (offer.left_count < taken) return errors.limitReached
  }
  return 0
}

/**
 * Any currency other than CURTGold is charged in diamonds. Goods for legal tender must not get
 * here; buy turns them away first.
 */
function costOf(goods: ShopItemConfRow, price: number): ItemPair {
  if (goods.ShopBuyPriceType === ShopBuyPriceType.SBPTItem) return { Id: goods.RequireItemId ?? 0, Count: price }
  if (goods.ShopBuyPriceType === ShopBuyPriceType.SBPTBattlePassCoin) {
    return { Id: firstItemOfType(gameconf.ItemType.ITBattlePassCoin)?.Id ?? 0, Count: price }
  }
  return { Id: goods.CurrencyType === CurrencyType.CURTGold ? GOLD : DIAMOND, Count: price }
}

/** Hands out what was paid for, and keeps count of it. */
function deliver(player: Player, goods: ShopItemConfRow, count: number, reason: number, buy_param = 0): void {
  const { state, server } = player
  const { Id } = goods
  // Has to be read before the record is raised below, or the presents for a first purchase would
  // never be given.
  const isFirst = !state.shopRecords[Id]
  const buy_count = boughtOf(player, Id) + count
  const limit = new gamedef.UserShopItemLimitData({
    data: { shop_item_id: Id, buy_count },
    end_time: limitEnd(goods, server.now),
  })
  // Goods without a limit get no entry, so their count in boughtOf stays 0.
  if (goods.BuyLimitCount) {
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

  const { Multi = 1, Prob = 0 } = goods.ItemBonusMulti ?? {}
  // One roll decides for the whole purchase. With 10 in the pack, a count of 3 and Multi 2, an
  // item listed in ItemWithBonus comes to 60 and any other to 30.
  const buy_bonus_multi = server.chance.next() * 100 < Prob ? Multi : 1
  const packs = (goods.ItemPack ?? []).map(pack => {
    const times = goods.ItemWithBonus?.includes(pack.Id) ? buy_bonus_multi : 1
    return { Id: pack.Id, Count: pack.Count * count * times }
  })
  // Presents are added once, whatever the count, and are not multiplied.
  give(player, [...packs, ...(isFirst ? (goods.FirstBuyPresented ?? []) : [])], reason, { buy_param, buy_bonus_multi })
  advance(player, QuestConditionType.QCTShopBuyAny, count)
  advance(player, QuestConditionType.QCTShopBuy, count, Id)
}

function buy(player: Player, { shop_id, count, price, buy_param }: cmsg.CReqBuyShopItem) {
  const goods = shopRow(shop_id)
  const isMoney = goods?.ShopBuyPriceType === ShopBuyPriceType.SBTLegalTender
  let error = isMoney ? errors.badRequest : refusal(player, goods, count, price)
  if (!error) {
    // The row exists here, since refusal answers notForSale without one.
    const cost = costOf(goods!, price * count)
    error = take(player, [cost])
    if (!error && cost.Id === DIAMOND) advance(player, QuestConditionType.QCTConsumeDiamond, cost.Count)
    if (!error && cost.Id === GOLD) advance(player, QuestConditionType.QCTConsumeGold, cost.Count)
  }
  // Runs only after take has reported no error, so nothing is handed out unpaid.
  if (!error) deliver(player, goods!, count, ItemChangeReason.ICR_BUY, buy_param)
  return { error_code: error, shop_id }
}

/** What the payment of a channel needs to know; here every order pays itself a moment later. */
function orderText(channel: gamedef.PayChannelType, price: number, order_no: string): string {
  // Prices are in hundredths: 1250 is shown as 12.5.
  const page = `${settings.resourceHost}/wechat_pay/index.html?cur=${price / 100}`
  if (channel === PayChannelType.PAY_CT_ALIPAY) return page
  if (channel === PayChannelType.PAY_CT_WECHATPAY) return JSON.stringify({ code_url: page })
  return channel === PayChannelType.PAY_CT_WEGAME ? JSON.stringify({ rail_order_id: order_no }) : order_no
}

function order(player: Player, { shop_item_id, count, price, pay_channel }: cmsg.CReqPayCreateOrder) {
  const goods = shopRow(shop_item_id)
  if (goods && goods.ShopBuyPriceType !== ShopBuyPriceType.SBTLegalTender) return errors.badRequest
  const error = refusal(player, goods, count, price)
  if (error) return error
  const order_no = `${player.server.now}${String(++player.state.lastNumber).padStart(6, '0')}`
  // Reserved before the wait, so that a second order placed meanwhile cannot exceed the limit.
  addOrdered(player, shop_item_id, count)
  player.server.later(PAYMENT_TIME, () => {
    // The reservation ends in the same synchronous run in which deliver raises the real counts, so
    // no request finds the goods counted twice or not at all.
    addOrdered(player, shop_item_id, -count)
    player.tell(cmsg.CNotifyOrderPaySuccess, { pay_channel, order_no })
    deliver(player, goods!, count, ItemChangeReason.ICR_PAY_BUY)
    // Rounded down after multiplying: 1250 in all gives 12 here and 120 VIP experience.
    const yuan = Math.floor((price * count) / 100)
    addVipExp(player, yuan * 10, VipExpChangeReason.VIP_EXP_CHANGE_REASON_RECHARGE)
    advance(player, QuestConditionType.QCTRechargeOnce, yuan)
    advance(player, QuestConditionType.QCTRechargeTotal, yuan)
    advance(player, QuestConditionType.QCTRechargePeriod, yuan)
  })
  return {
    pay_channel,
    result: orderText(pay_channel, price * count, order_no),
    price: price * count,
    order_no,
    product_name: goods!.Name,
    shop_item_id,
  }
}

/**
 * Replaces the stored offer of this type, along with what was left of it. Callers make sure that
 * the type is in dealt, which sets how many goods are drawn.
 */
function deal(player: Player, shop_type: gameconf.ShopType): gamedef.PersonalShop {
  const { now } = player.server
  const goods = rows('shop', 'ShopItemConf').filter(
    each =>
      each.ShopType === shop_type &&
      (each.MinLevelReq ?? 0) <= player.state.user.level &&
      isBetween(now, each.SellStartTime, each.SellEndTime),
  )
  const end_time = shop_type === ShopType.STTriggerGift ? inDays(now, 1) : tomorrow(now)
  const shop_items = Object.fromEntries(
    player.server.chance.some(goods, dealt.get(shop_type)).map(each => {
      // Goods without a limit are offered once; a limit of 3 gives 3 left of 3.
      const count = each.BuyLimitCount || 1
      return [each.Id, new gamedef.PersonalShop.ShopItem({ left_count: count, total_count: count, end_time })]
    }),
  )
  return (player.state.personalShops[shop_type] = new gamedef.PersonalShop({ shop_type, shop_items }))
}

/**
 * Keys must be in capitals, because the code a player enters is converted to them before the
 * lookup.
 */
const giftCodes: Record<string, ItemPair[]> = {
  PANTHEON: [
    { Id: DIAMOND, Count: 888 },
    { Id: GOLD, Count: 8888 },
  ],
  WELCOME: [{ Id: GOLD, Count: 5000 }],
}

export const shop: Feature = {
  renew(player) {
    for (const type of dealt.keys()) player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: deal(player, type) })
  },
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTShopItemLimit],
    shop_item_limits: Object.values(state.shopLimits),
  }),
  // Sends the stored offers without drawing new ones, so logging in again does not restore what
  // was bought.
  greet(player) {
    const { personalShops, shopRecords } = player.state
    for (const each of Object.values(personalShops)) player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: each })
    player.tell(cmsg.CNotifyShopItemBuyRecordUpdate, {
      data: Object.entries(shopRecords).map(([id, buy_count]) => ({ shop_item_id: Number(id), buy_count })),
    })
  },
  requests: {
    CReqBuyShopItem: buy,
    CReqPayCreateOrder: order,
    CReqPayOrderResultVerify: (_player, { order_no }) => ({ order_no }),
    // Halfway through an hour, 100 of 200 appear sold, and the number returns to 0 at the next
    // full hour. Goods without a SeckillTotalCount are left out of the answer.
    CReqShopItemSellCount({ server }, { shop_item_ids }) {
      const datas = shop_item_ids.flatMap(shop_item_id => {
        const total_count = shopRow(shop_item_id)?.SeckillTotalCount
        // Others buy as well: the stock runs out over the hour.
        const part = (server.now % 3600) / 3600
        return total_count ? { shop_item_id, total_count, sell_count: Math.floor(total_count * part) } : []
      })
      return { datas }
    },
    CReqPersonalShop(player, { shop_type }) {
      if (!dealt.has(shop_type)) return errors.badRequest
      // A stored offer is returned as it stands; only a player without one gets a new deal.
      return { shop_type, shop: player.state.personalShops[shop_type] ?? deal(player, shop_type) }
    },
    CReqPersonalShopRefresh(player, { shop_type }) {
      const cost = row('shop', 'PersonalShopConf', 'ShopType', shop_type)?.RefreshItemReq
      // Checked before take, so a shop that cannot be dealt costs nothing.
      if (!dealt.has(shop_type) || !cost) return errors.badRequest
      const error = take(player, cost)
      if (error) return error
      player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: deal(player, shop_type) })
    },
    CReqGetGift(player, { gift_code }) {
      const code = gift_code.trim().toUpperCase()
      const packs = Object.hasOwn(giftCodes, code) && giftCodes[code]
      if (!packs) return errors.badGiftCode
      if (player.state.usedGiftCodes.includes(code)) return errors.giftCodeUsed
      // The converted form is stored, so "welcome" and " WELCOME " count as the same code.
      player.state.usedGiftCodes.push(code)
      give(player, packs, ItemChangeReason.ICR_GIFT)
    },
  },
  commands: {
    gift: {
      help: '触发限时礼包',
      // Replaces a gift offer that is still running.
      run(player) {
        player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: deal(player, ShopType.STTriggerGift) })
      },
    },
  },
}
