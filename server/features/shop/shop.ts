/*
 * Sells goods for in-game currency, deals each player his personal shops and redeems gift codes.
 * An ordinary purchase passes through refusal(), take() and deliver() in this order, and any error
 * ends it; 0 means success. deal() fills personalShops for the daily reset, a paid refresh, a
 * first request and the gift command, replacing the shop stored before. Goods priced in real money
 * are turned away here.
 */
import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { inDays, tomorrow } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { buyOnTheWay } from '#server/features/adventure/trader'
import { diamondId, firstItemOfType, goldId, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { countPurchase, dealt, deliver, entryRefusal, leftOf, limit, refusal, shopRow } from './goods'

declare module '#server/accounts/Account' {
  interface PlayerState {
    shopLimits: Record<number, gamedef.UserShopItemLimitData>
    shopRecords: Record<number, number>
    personalShops: Record<number, gamedef.PersonalShop>
    usedGiftCodes: string[]
  }
}

const { ShopType, ShopBuyPriceType, CurrencyType } = gameconf
const { ItemChangeReason } = gamedef

/**
 * The price is the total for all pieces. Whatever has no price type of its own is paid in diamonds
 * unless its row names gold.
 */
function costOf(goods: ShopItemConfRow, price: number): ItemPair {
  if (goods.ShopBuyPriceType === ShopBuyPriceType.SBPTItem) return { Id: goods.RequireItemId ?? 0, Count: price }
  if (goods.ShopBuyPriceType === ShopBuyPriceType.SBPTBattlePassCoin) {
    return { Id: firstItemOfType(gameconf.ItemType.ITBattlePassCoin)?.Id ?? 0, Count: price }
  }
  return { Id: goods.CurrencyType === CurrencyType.CURTGold ? goldId : diamondId, Count: price }
}

function buy(player: Player, request: cmsg.CReqBuyShopItem) {
  const { shop_id, count, price, buy_param } = request
  const goods = shopRow(shop_id)
  // These goods are settled by buyOnTheWay() and skip the steps below, so the purchase is counted
  // here, and only if it succeeded.
  if (goods?.ShopType === ShopType.STOGExpel) {
    const error_code = buyOnTheWay(player, request, goods)
    if (!error_code) countPurchase(player, shop_id, count)
    return { error_code, shop_id }
  }
  const isMoney = goods?.ShopBuyPriceType === ShopBuyPriceType.SBTLegalTender
  // goods may still be undefined here. refusal() has to answer a missing row with an error,
  // because the lines below use goods without a check.
  let error = isMoney ? errors.badRequest : refusal(player, goods, count, price)
  if (!error) {
    // The sum uses the price from the request, for example 300 × 2 = 600, so refusal() must have
    // compared that price with the row before.
    error = take(player, [costOf(goods!, price * count)])
  }
  if (!error) deliver(player, goods!, count, ItemChangeReason.ICR_BUY, buy_param)
  return { error_code: error, shop_id }
}

function deal(player: Player, shop_type: gameconf.ShopType): gamedef.PersonalShop {
  const { now } = player.server
  const goods = rows('shop', 'ShopItemConf').filter(
    // What would be refused is not offered.
    each => each.ShopType === shop_type && !limit(player, each),
  )
  const end_time = shop_type === ShopType.STTriggerGift ? inDays(now, 1) : tomorrow(now)
  const shop_items = Object.fromEntries(
    player.server.random.some(goods, dealt.get(shop_type)).map(each => {
      // Goods without a limit are offered once per deal, limited ones as often as leftOf() still
      // allows this player.
      const count = each.BuyLimitCount ? leftOf(player, each) : 1
      return [each.Id, new gamedef.PersonalShop.ShopItem({ left_count: count, total_count: count, end_time })]
    }),
  )
  return (player.state.personalShops[shop_type] = new gamedef.PersonalShop({ shop_type, shop_items }))
}

/**
 * Keys must be upper case, since CReqGetGift turns the typed code into capitals before it looks it
 * up.
 */
const giftCodes: Record<string, ItemPair[]> = {
  PANTHEON: [
    { Id: diamondId, Count: 888 },
    { Id: goldId, Count: 8888 },
  ],
  WELCOME: [{ Id: goldId, Count: 5000 }],
}

export default {
  state: () => ({ shopLimits: {}, shopRecords: {}, personalShops: {}, usedGiftCodes: [] }),
  dailyReset(player, before) {
    for (const type of dealt.keys()) {
      // On their first day players look around; nothing comes up in their way.
      if (type === ShopType.STTriggerGift && !before) continue
      player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: deal(player, type) })
    }
  },
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTShopItemLimit],
    shop_item_limits: Object.values(state.shopLimits),
  }),
  greet(player) {
    const { personalShops, shopRecords } = player.state
    // Shops are sent as stored and not dealt again, so logging in does not change the offer.
    for (const each of Object.values(personalShops)) player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: each })
    player.tell(cmsg.CNotifyShopItemBuyRecordUpdate, {
      data: Object.entries(shopRecords).map(([id, buy_count]) => ({ shop_item_id: Number(id), buy_count })),
    })
  },
  requests: {
    CReqBuyShopItem: buy,
    CReqShopItemSellCount({ server }, { shop_item_ids }) {
      const datas = shop_item_ids.flatMap(shop_item_id => {
        const total_count = shopRow(shop_item_id)?.SeckillTotalCount
        // Others buy as well: the stock runs out over the hour.
        const part = (server.now % 3600) / 3600
        // The figure follows the clock alone and starts again every hour: after 1800 seconds, 50
        // of 100 count as sold. Goods without a total are left out of the answer.
        return total_count ? { shop_item_id, total_count, sell_count: Math.floor(total_count * part) } : []
      })
      return { datas }
    },
    CReqPersonalShop(player, { shop_type }) {
      if (!dealt.has(shop_type)) return errors.badRequest
      // Deals only when nothing is stored. Otherwise asking again would bring new goods without
      // the cost of a refresh.
      return { shop_type, shop: player.state.personalShops[shop_type] ?? deal(player, shop_type) }
    },
    CReqPersonalShopRefresh(player, { shop_type }) {
      const cost = row('shop', 'PersonalShopConf', 'ShopType', shop_type)?.RefreshItemReq
      if (!dealt.has(shop_type) || !cost) return errors.badRequest
      // take() runs only if entry is allowed, so a player who is turned away pays nothing, and new
      // goods are dealt only after payment.
      const error = entryRefusal(player, shop_type) || take(player, cost)
      if (error) return error
      player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: deal(player, shop_type) })
    },
    CReqGetGift(player, { gift_code }) {
      const code = gift_code.trim().toUpperCase()
      const packs = Object.hasOwn(giftCodes, code) && giftCodes[code]
      if (!packs) return errors.badGiftCode
      if (player.state.usedGiftCodes.includes(code)) return errors.giftCodeUsed
      // Stored in its trimmed, upper-case form, so 'welcome' and 'WELCOME' count as the same used
      // code.
      player.state.usedGiftCodes.push(code)
      give(player, packs, ItemChangeReason.ICR_GIFT)
    },
  },
  commands: {
    gift: {
      help: 'offers a gift pack for a short time',
      run(player) {
        player.tell(cmsg.CNotifyPersonalShopUpdate, { shop: deal(player, ShopType.STTriggerGift) })
      },
    },
  },
} satisfies Feature
