/*
 * Passes a payment order created by the server on to whoever collects the money, choosing the way
 * by the order's pay_channel. Errors stop it early; otherwise the order goes to the native host, a
 * payment app, a web page or back to the server as a proof. Alipay and WeChat orders split once
 * more in payByApp: a page on the official PC client, an app call on a native host, nothing
 * elsewhere. JSON in an order's result is read through parsed, so broken text arrives as null
 * instead of an exception.
 */
import { ClientPayChannel } from '#common/enums'
import { isWebAddress } from '#common/isWebAddress'
import { words_ch } from '#common/words_ch'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import settings from '#settings'
import { GameCore } from '../GameCore'

/** Hands the server's order to whoever takes the payment. */
export function handleRecharge(order: cmsg.CRespPayCreateOrder, steamOrderId = ''): void {
  // Comes before the error check, so that a refused order also gives the screen back.
  GameCore.hideLoading()
  if (order.error_code > 0) return
  const { PayChannelType } = gamedef
  const host = GameCore.nativeAPI
  // The price is passed on undivided here, whereas wechatPage shows price / 100.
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
      // Text that is not JSON brings the error message; readable JSON without rail_order_id ends
      // quietly.
      const result = parsed<{ rail_order_id?: string }>(order.result)
      if (!result) GameCore.addActionInfo(words_ch.pay_order_wegame_error)
      else if (result.rail_order_id) host.showPayment?.(result.rail_order_id)
      break
    }
    case PayChannelType.PAY_CT_STEAM:
      if (steamOrderId) {
        WebSocketMgr.instance.CReqPayOrderResultVerify(order.pay_channel, '', '', '', '', '', steamOrderId)
      }
      break
  }
}

function payByApp(order: cmsg.CRespPayCreateOrder): void {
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
  // A price of 650 gives "?code=…?tradeId=no1?cur=6.5". Encoding keeps a "?" or "&" inside the
  // code from looking like the start of another value.
  const values = Object.entries({ code, tradeId: order_no, cur: price / 100 })
  const query = values.map(([name, value]) => `?${name}=${encodeURIComponent(value)}`).join('')
  return `${settings.resourceHost}/wechat_pay/index.html${query}`
}

/**
 * payByApp passes the server's pay_channel here, so the two ClientPayChannel numbers have to agree
 * with PAY_CT_ALIPAY and PAY_CT_WECHATPAY. Another number does nothing.
 */
export function rechargeNative(payChannel: number, order: string): void {
  if (payChannel === ClientPayChannel.Alipay) GameCore.nativeAPI.aliPay?.(order)
  if (payChannel === ClientPayChannel.Wechatpay) GameCore.nativeAPI.wechatPay?.(order)
}

function parsed<T>(json: string): T | null {
  try {
    return JSON.parse(json) as T
  } catch {
    return null
  }
}
