import { ChannelType, ClientPayChannel } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { isWebAddress } from '#common/texts/isWebAddress'
import { words_ch } from '#common/texts/words_ch'
import { SceneControl } from '#core/scenes/SceneControl'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import settings from '#settings'
import { channelOf } from './channels'
import type { HostApi } from './HostApi'

function parsed<T>(json: string): T | null {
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
  return `${settings.resourceHost}/wechat_pay/index.html?code=${code}?tradeId=${order_no}?cur=${price / 100}`
}

/** Of `GameCore`: the distribution channel, the app around the client, and who takes the money there. */
export abstract class Channel extends SceneControl {
  static platform = ChannelType.official
  /** Phone layouts and touch, against desktop layouts with hover; chosen at start-up, never changed. */
  static isNative = true
  static offcialLoginMark = 0
  /** The app around the page, if there is one. */
  static nativeAPI: HostApi = { exit() {} }
  static pcPlatformOpenId = ''
  static NativeToken = ''
  static platformName = ''
  static isPlatformAntiAddiction = false
  static isPlatformExit = false

  static getAccountLoginType(): gamedef.AccountLoginType {
    return channelOf(this.platform).login
  }

  static get needPrivacy(): boolean {
    return channelOf(this.platform).privacy ?? false
  }

  static get needSwitchAccount(): boolean {
    return channelOf(this.platform).switchAccount ?? false
  }

  static get needGetUserInfo(): boolean {
    return channelOf(this.platform).userInfo ?? false
  }

  /** Who takes the money; none where the player chooses a payment app. */
  static getPayChannel(): gamedef.PayChannelType {
    return channelOf(this.platform).pay ?? 0
  }

  /** The channel's own kit takes the payment. */
  static get nativePlatmPay(): boolean {
    return channelOf(this.platform).sdkPay ?? false
  }

  /** The channel's own kit asks the player who he is. */
  static get nativePlatmLogin(): boolean {
    return channelOf(this.platform).sdkLogin ?? false
  }

  static get isOfficialPlatform(): boolean {
    return this.platform === ChannelType.official || this.platform === ChannelType.haoyou
  }

  static get isOfficialMobile(): boolean {
    return this.isNative && this.isOfficialPlatform
  }

  static get isOfficialPc(): boolean {
    return !this.isNative && this.isOfficialPlatform
  }

  static get isSteam(): boolean {
    return this.platform === ChannelType.steam
  }

  static get isWegame(): boolean {
    return this.platform === ChannelType.wegame
  }

  // Purchases with real money

  /** Each of them begins here; the shop knows the price and who may take it. */
  static startRecharge(row: ShopItemConfRow | null | undefined): void {
    this.emit(this.RECHARGE_WANTED, row)
  }

  /** Hands the server's order to whoever takes the payment. */
  static handleRecharge(order: cmsg.CRespPayCreateOrder, steamOrderId = ''): void {
    this.hideLoading()
    if (order.error_code > 0) return
    const { PayChannelType } = gamedef
    const host = this.nativeAPI
    const pay = (data: string) => {
      if (this.isNative) host.recharge?.(order.price, data, order.product_name)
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
        if (order.result) this.payByApp(order)
        break
      case PayChannelType.PAY_CT_WEGAME: {
        const result = parsed<{ rail_order_id?: string }>(order.result)
        if (!result) this.addActionInfo(words_ch.pay_order_wegame_error)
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

  /** For the app on HarmonyOS: its store tells all of a purchase in one text. */
  static excuteMakeUp(json: string): void {
    const purchase = parsed<{ purchaseToken?: string; payOrderId?: string }>(json)
    if (!purchase) return
    const { purchaseToken = '', payOrderId = '' } = purchase
    const { PAY_CT_HARMONY } = gamedef.PayChannelType
    WebSocketMgr.instance.CReqPayOrderResultVerify(PAY_CT_HARMONY, purchaseToken, '', payOrderId)
  }

  private static payByApp(order: cmsg.CRespPayCreateOrder): void {
    if (!this.isOfficialPc) {
      if (this.isNative) this.rechargeNative(order.pay_channel, order.result)
      return
    }
    const page = order.pay_channel === gamedef.PayChannelType.PAY_CT_ALIPAY ? order.result : wechatPage(order)
    if (isWebAddress(page)) this.currentScene?.openWeb(page, order.order_no)
  }

  static rechargeNative(payChannel: number, order: string): void {
    if (payChannel === ClientPayChannel.Alipay) this.nativeAPI.aliPay?.(order)
    if (payChannel === ClientPayChannel.Wechatpay) this.nativeAPI.wechatPay?.(order)
  }
}
