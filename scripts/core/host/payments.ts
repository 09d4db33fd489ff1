/*
 * Covers a purchase with real money from the wish to buy until the order or proof is handed on.
 * startRecharge announces the wanted item as an event; once the server has created an order,
 * handleRecharge picks the way by its pay_channel. That way leads to the native host, a payment
 * app, a web page or, for Steam, straight back to the server. Platform, host and current scene are
 * read from CoreState at the time of the call, so these must be set before. excuteMakeUp takes a
 * separate path, from a store's purchase text to the server.
 */
import { ClientPayChannel } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { isWebAddress } from '#common/texts/isWebAddress'
import { words_ch } from '#common/texts/words_ch'
import { CoreState } from '#core/CoreState'
import { hideLoading } from '#core/scenes/sceneCalls'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import settings from '#settings'
import { channelOf } from './channels'

// Purchases with real money

function parsed<T>(json: string): T | null {
  // The cast checks nothing at run time: callers treat fields as optional and null as unreadable.
  try {
    return JSON.parse(json) as T
  } catch {
    return null
  }
}

/** The page takes each of its values as it is, behind a question mark of its own. */
function wechatPage({ result, order_no, price }: cmsg.CRespPayCreateOrder): string {
  const code = parsed<{ code_url?: string }>(result)?.code_url
  if (!code) return ''
  // With price 650 and order no1 the address ends in "?tradeId=no1?cur=6.5".
  return `${settings.resourceHost}/wechat_pay/index.html?code=${code}?tradeId=${order_no}?cur=${price / 100}`
}

/** Who takes the money; none where the player chooses a payment app. */
export function getPayChannel(): gamedef.PayChannelType {
  // The Steam entry gives PAY_CT_STEAM; the official one has no pay entry and gives 0, as does a
  // platform missing from the table.
  return channelOf(CoreState.platform).pay ?? 0
}

/**
 * Hands the product ids to a host that offers goodsInfo; other hosts are passed over.
 */
export function initOhProducts(): void {
  CoreState.nativeAPI.goodsInfo?.(CoreState.globalData.HwProductIds)
}

/** Each of them begins here; the shop knows the price and who may take it. */
export function startRecharge(row: ShopItemConfRow | null | undefined): void {
  // A missing row is sent on as it is, so whoever listens has to expect null or undefined.
  CoreState.emit(CoreState.RECHARGE_WANTED, row)
}

/** Hands the server's order to whoever takes the payment. */
export function handleRecharge(order: cmsg.CRespPayCreateOrder, steamOrderId = ''): void {
  // Precedes the error check because a failed order must end the loading view too.
  hideLoading()
  if (order.error_code > 0) return
  const { PayChannelType } = gamedef
  const host = CoreState.nativeAPI
  const pay = (data: string) => {
    if (CoreState.isNative) host.recharge?.(order.price, data, order.product_name)
  }
  switch (order.pay_channel) {
    case PayChannelType.PAY_CT_4399:
    case PayChannelType.PAY_CT_XIAOMI:
      pay(order.order_no)
      break
    case PayChannelType.PAY_CT_HUAWEI:
    case PayChannelType.PAY_CT_HONOR:
      // These two get the whole order as JSON, while the others get one field of it.
      pay(JSON.stringify(order))
      break
    case PayChannelType.PAY_CT_BILIBILI:
    case PayChannelType.PAY_CT_JY:
    case PayChannelType.PAY_CT_VIVO:
    case PayChannelType.PAY_CT_OPPO:
    case PayChannelType.PAY_CT_YYB:
      pay(order.result)
      break
    case PayChannelType.PAY_CT_ALIPAY:
    case PayChannelType.PAY_CT_WECHATPAY:
      if (order.result) payByApp(order)
      break
    case PayChannelType.PAY_CT_WEGAME: {
      const result = parsed<{ rail_order_id?: string }>(order.result)
      // Tells the player only when the result is unreadable; a missing rail_order_id shows
      // nothing.
      if (!result) CoreState.addActionInfo(words_ch.pay_order_wegame_error)
      else if (result.rail_order_id) host.showPayment?.(result.rail_order_id)
      break
    }
    case PayChannelType.PAY_CT_STEAM:
      // The id is an extra argument: an order handled without it sends no proof.
      if (steamOrderId) {
        WebSocketMgr.instance.CReqPayOrderResultVerify(order.pay_channel, '', '', '', '', '', steamOrderId)
      }
      break
  }
}

/** For the app on HarmonyOS: its store tells all of a purchase in one text. */
export function excuteMakeUp(json: string): void {
  const purchase = parsed<{ purchaseToken?: string; payOrderId?: string }>(json)
  if (!purchase) return
  // Missing fields become empty strings, and the proof is sent all the same.
  const { purchaseToken = '', payOrderId = '' } = purchase
  const { PAY_CT_HARMONY } = gamedef.PayChannelType
  WebSocketMgr.instance.CReqPayOrderResultVerify(PAY_CT_HARMONY, purchaseToken, '', payOrderId)
}

function payByApp(order: cmsg.CRespPayCreateOrder): void {
  // Off the official PC client a payment app is needed, so without a native host the order ends
  // here.
  if (!CoreState.isOfficialPc) {
    if (CoreState.isNative) rechargeNative(order.pay_channel, order.result)
    return
  }
  const page = order.pay_channel === gamedef.PayChannelType.PAY_CT_ALIPAY ? order.result : wechatPage(order)
  if (isWebAddress(page)) CoreState.currentScene?.openWeb(page, order.order_no)
}

/**
 * Expects client and server to number these two channels alike, since payByApp passes the order's
 * pay_channel unchanged.
 */
export function rechargeNative(payChannel: number, order: string): void {
  if (payChannel === ClientPayChannel.Alipay) CoreState.nativeAPI.aliPay?.(order)
  if (payChannel === ClientPayChannel.Wechatpay) CoreState.nativeAPI.wechatPay?.(order)
}
