/*
 * Takes a purchase from the chosen goods to the payment. `startRecharge` either orders at once
 * through the platform's own pay channel or opens a window to choose one; `createOrder` sends the
 * order to the server. With the server's answer, `handleRecharge` passes the order to the native
 * host, a web page or, for Steam, back to the server for verification.
 */
import { ChannelType, ClientPayChannel } from '#common/enums'
import { isWebAddress } from '#common/isWebAddress'
import type { ShopItemConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import settings from '#settings'
import { WinMgr } from '#ui/windows/WinMgr'
import { channels } from './channels'
import { GameCore } from './GameCore'

export function rechargePrice(row: ShopItemConfRow): number {
  // A special price of 0 or none falls through to the normal one: with Price 30 and SpecialPrice 0
  // the result is 30, even in the special period. Without either it is 0.
  return (ShopDataMgr.isInSpecialDuration(row) && row.SpecialPrice) || (row.Price ?? 0)
}

/** Every purchase with real money begins here; the goods arrive later, by the server's notices. */
export function startRecharge(row: ShopItemConfRow | null | undefined): void {
  if (!row) {
    GameCore.addActionInfo(words_ch.rechargeNoItem)
    return
  }
  const channel = channels[GameCore.platform]
  if (!channel.pay) {
    // Nothing is ordered yet; the window gets the row to go on with.
    WinMgr.showWin(WinMgr.rechargeChannelWin, WinMgr.None, row)
    return
  }
  createOrder(row, channel.pay, 0, orderExtra())
}

/** Orders one of the goods at today's price. The trade type is 1 where a web page takes the payment. */
export function createOrder(
  row: ShopItemConfRow,
  channel: gamedef.PayChannelType,
  tradeType: number,
  extra = '',
): void {
  // The sign of waiting stays until `handleRecharge` hides it.
  GameCore.showLoading(false, false, words_ch.orderCreating)
  const price = rechargePrice(row)
  WebSocketMgr.instance.ReqPayCreateOrder(row.Id, 1, price, price, channel, tradeType, 0, 0, extra)
}

/** Who pays, in the words of the platform. */
function orderExtra(): string {
  switch (GameCore.platform) {
    case ChannelType.steam:
      return JSON.stringify({ steam_id: GameCore.pcPlatformOpenId })
    case ChannelType.wegame:
      return JSON.stringify({ rail_id: GameCore.pcPlatformOpenId })
    case ChannelType.yingyongbao: {
      const user = GameCore.nativeAPI.getUserInfo?.() ?? {}
      // Without user info `Number(undefined)` is NaN, so the type becomes qq; `JSON.stringify`
      // leaves out the undefined fields, and only `login_type` is sent.
      const isWechat = Number(user.login_type) === 1
      return JSON.stringify({
        login_type: isWechat ? 'wx' : 'qq',
        open_id: user.open_id,
        open_key: isWechat ? user.accessToken : user.paytoken,
        pf: user.pf,
        pfkey: user.pf_key,
      })
    }
    default:
      return ''
  }
}

/** Hands the server's order to whoever takes the payment. */
export function handleRecharge(order: cmsg.CRespPayCreateOrder, steamOrderId = ''): void {
  // Hidden before the error check, so that a refused order does not leave the player waiting.
  GameCore.hideLoading()
  if (order.error_code > 0) return
  const { PayChannelType } = gamedef
  const host = GameCore.nativeAPI
  // Outside a native host this does nothing, and so does a host without `recharge`.
  const pay = (data: string) => {
    if (GameCore.isNative) host.recharge?.(order.price, data, order.product_name)
  }
  switch (order.pay_channel) {
    case PayChannelType.PAY_CT_4399:
    case PayChannelType.PAY_CT_XIAOMI:
      pay(order.order_no)
      break
    case PayChannelType.PAY_CT_HUAWEI:
    case PayChannelType.PAY_CT_HONOR:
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
      // Only an unreadable result is reported; a readable one without an order id ends here
      // silently.
      if (!result) GameCore.addActionInfo(words_ch.pay_order_wegame_error)
      else if (result.rail_order_id) host.showPayment?.(result.rail_order_id)
      break
    }
    case PayChannelType.PAY_CT_STEAM:
      // Without a Steam order id there is nothing to verify, and no request goes out.
      if (steamOrderId) {
        WebSocketMgr.instance.CReqPayOrderResultVerify(order.pay_channel, '', '', '', '', '', steamOrderId)
      }
      break
  }
}

function payByApp(order: cmsg.CRespPayCreateOrder): void {
  // Only the official PC build goes on to a web page; elsewhere the native host takes the order,
  // or nobody does.
  if (!GameCore.isOfficialPc) {
    if (GameCore.isNative) rechargeNative(order.pay_channel, order.result)
    return
  }
  const page = order.pay_channel === gamedef.PayChannelType.PAY_CT_ALIPAY ? order.result : wechatPage(order)
  if (isWebAddress(page)) GameCore.currentScene?.openWeb(page, order.order_no)
}

/** The page takes each of its values behind a question mark of its own. */
function wechatPage({ result, order_no, price }: cmsg.CRespPayCreateOrder): string {
  const code = parsed<{ code_url?: string }>(result)?.code_url
  if (!code) return ''
  const values = Object.entries({ code, tradeId: order_no, cur: price / 100 })
  // Encoding also escapes question marks inside a value, so they can't be taken for the start of
  // the next one. Order A1 with price 600 ends in `?tradeId=A1?cur=6`.
  const query = values.map(([name, value]) => `?${name}=${encodeURIComponent(value)}`).join('')
  return `${settings.resourceHost}/wechat_pay/index.html${query}`
}

export function rechargeNative(payChannel: number, order: string): void {
  if (payChannel === ClientPayChannel.Alipay) GameCore.nativeAPI.aliPay?.(order)
  if (payChannel === ClientPayChannel.Wechatpay) GameCore.nativeAPI.wechatPay?.(order)
}

/**
 * The cast checks nothing: callers must still test the fields they need, which is why theirs are
 * optional.
 */
function parsed<T>(json: string): T | null {
  try {
    return JSON.parse(json) as T
  } catch {
    return null
  }
}
