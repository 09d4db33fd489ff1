/*
 * Turns plain arguments into the shop's messages for buying, recruiting, rewards and payment, and
 * sends them. Each method builds one message and passes it with its id to SendOnce or SendData.
 * Nothing is checked or computed on the way, and nothing is returned, so a caller cannot tell the
 * outcome from the call.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { gameconf, gamedef, Init } from '#schema/messages'

type Items = readonly Init<gameconf.ItemPack>[]

export const shopRequests = requests({
  // The optional values are positional: to give items, a caller must also fill the four numbers
  // before it, or pass undefined to keep their 0.
  ReqBuy(
    shop_id: number,
    count: number,
    price: number,
    price_type: gameconf.ShopBuyPriceType,
    currency_type: gameconf.CurrencyType,
    buy_param = 0,
    require_item_id = 0,
    map_id = 0,
    shop_instance_id = 0,
    items?: Items | null,
  ): void {
    // The parameter names double as the field names of the message, here and in the other
    // requests, so renaming a parameter changes what is sent.
    this.SendOnce(ProtoBufId.CMSG_CREQBUYSHOPITEM, {
      shop_id,
      count,
      price,
      price_type,
      currency_type,
      buy_param,
      require_item_id,
      map_id,
      shop_instance_id,
      items,
    })
  },

  ReqShopItemSellCount(shop_item_ids: readonly number[]): void {
    this.SendData(ProtoBufId.CMSG_CREQSHOPITEMSELLCOUNT, { shop_item_ids })
  },

  ReqPersonalShop(shop_type: gameconf.ShopType): void {
    this.SendData(ProtoBufId.CMSG_CREQPERSONALSHOP, { shop_type })
  },

  ReqPersonalShopRefresh(shop_type: gameconf.ShopType): void {
    this.SendOnce(ProtoBufId.CMSG_CREQPERSONALSHOPREFRESH, { shop_type })
  },

  ReqRecruit(
    id: number,
    category: gameconf.RecruitCategoryType,
    recruit_type: gameconf.RecruitType,
    req_item?: Init<gameconf.ItemPack> | null,
    guide_step = 0,
  ): void {
    this.SendOnce(ProtoBufId.CMSG_CREQRECRUIT, { id, category, recruit_type, req_item, guide_step })
  },

  ReqGetVipReward(level: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGETVIPREWARD, { level })
  },

  ReqGetWeekCardReward(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGETWEEKCARDREWARD, {})
  },

  ReqGetMonthCardReward(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGETMONTHCARDREWARD, {})
  },

  ReqPayCreateOrder(
    shop_item_id: number,
    count: number,
    price: number,
    total_price: number,
    pay_channel: gamedef.PayChannelType,
    pay_trade_type = 0,
    shop_instance_id = 0,
    map_id = 0,
    extra_data = '',
  ): void {
    // total_price goes out as the caller gave it; it is not derived from price and count here.
    this.SendData(ProtoBufId.CMSG_CREQPAYCREATEORDER, {
      shop_item_id,
      count,
      price,
      total_price,
      pay_channel,
      pay_trade_type,
      shop_instance_id,
      map_id,
      extra_data,
    })
  },

  // The order number may be text, a number or missing, but leaves as text: 42 becomes '42', 0
  // becomes '0', and null or undefined becomes an empty string.
  CReqPayOrderResultVerify(
    pay_channel: gamedef.PayChannelType,
    purchase_token: string,
    product_id = '',
    purchase_order_id = '',
    extra_data = '',
    buyer_uid = '',
    order_no?: string | number | null,
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQPAYORDERRESULTVERIFY, {
      pay_channel,
      purchase_token,
      product_id,
      purchase_order_id,
      extra_data,
      buyer_uid,
      order_no: String(order_no ?? ''),
    })
  },
})
