/*
 * Connects the client with the phone app in both directions. Requests go out through the instance
 * as named calls on its activity, each with a type signature. What the app reports later enters
 * through static callbacks, which turn it into client events, messages to the server or changes to
 * the local state. A login is thus begun by a request, and its outcome comes by a callback, not as
 * a return value.
 */
import { ChannelType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { event } from '#core/events/GameEvents'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { browserActivity } from './browserHost'
import type { HostApi, HostUserInfo } from './HostApi'
import type { PhoneActivity } from './PhoneActivity'

const none = '()V'
const number = '()I'
const text = '()Ljava/lang/String;'
const takesText = '(Ljava/lang/String;)V'

export const NativeLoginEvent = {
  TapTapLogin: event('TapTapLogin'),
  TapTapCheckLogin: event('TapTapCheckLogin'),
}

/** An answer of the host that should be a record; anything else is no answer. */
function parsed<T>(json: string | undefined): T | undefined {
  if (!json) return undefined
  try {
    return JSON.parse(json) as T
  } catch {
    return undefined
  }
}

/**
 * The phone host: what the client asks of the app around it, and as static members what that app calls back. The app
 * reaches them through the global name `NativeCallbackApi`.
 */
export class NativePhoneApi implements HostApi {
  private static _instance: NativePhoneApi | null = null

  static get instance(): NativePhoneApi {
    NativePhoneApi._instance ??= new NativePhoneApi()
    return NativePhoneApi._instance
  }

  activity: PhoneActivity = browserActivity

  private text(method: string): string | undefined {
    // An empty text becomes undefined, which leaves callers a single value for no answer.
    return (this.activity.call(method, text) as string | undefined) || undefined
  }

  getChannelType(): ChannelType {
    // Zero counts as no answer here too, as `||` replaces it with the official channel.
    return (this.activity.call('getChannelType', number) as ChannelType | undefined) || ChannelType.official
  }

  getOfficialLoginMark(): number {
    return Number(this.activity.call('getOfficialLoginMark', number) ?? 0)
  }

  agreeUser(): number {
    // Where no privacy consent is needed the app isn't asked and the result is 0. On iOS the
    // channel's own number is returned, also without a call.
    if (!GameCore.needPrivacy) return 0
    if (GameCore.platform === ChannelType.ios) return ChannelType.ios
    return Number(this.activity.call('agree', number) ?? 0)
  }

  login(): void {
    if (GameCore.isOfficialPlatform) GameCore.clearAccountInfo()
    else this.activity.call('Login', none)
  }

  logout(): void {
    // The official channels forget the account and then go on to the app's own logout. Yingyongbao
    // does only the latter, and other channels stop here.
    if (GameCore.isOfficialPlatform) GameCore.clearAccountInfo()
    else if (GameCore.platform !== ChannelType.yingyongbao) return
    this.activity.call('loginOut', none)
  }

  private get isTapTap(): boolean {
    return GameCore.loginType === gamedef.AccountLoginType.ALT_TAP_TAP
  }

  reqlogin(): void {
    if (this.isTapTap) this.activity.call('onTapTapLogin', none)
  }

  taptapAntiAddictionLogin(): void {
    this.activity.call('onAntiAddictionTapLogin', none)
  }

  getToken(): { access_token: string; mac_key: string } | undefined {
    return this.isTapTap ? parsed(this.text('taptapLoginGetToken')) : undefined
  }

  getUserInfo(): HostUserInfo | undefined {
    if (!GameCore.needGetUserInfo) return parsed(this.text('taptapLoginGetUserInfo'))
    const answer = this.text('getUserInfo')
    // Undefined means the app gave nothing, whereas an empty record means it answered with text
    // that isn't JSON: '' gives undefined, 'ok' gives {}.
    return answer ? (parsed(answer) ?? {}) : undefined
  }

  taptapGetAdultToken(): string | undefined {
    return this.text('taptapLoginGetAnitionToken')
  }

  taptapGetAge(): number | undefined {
    return this.activity.call('taptapLoginAge', number) as number | undefined
  }

  createRole(): void {
    if (GameCore.platform === ChannelType.bilibili) this.activity.call('createRole', none)
  }

  recharge(price: number, order: string, productName = ''): void {
    // The signature fixes the order: a whole number, then two texts. The default '' for the name
    // keeps the last one a text.
    this.activity.call('recharge', '(ILjava/lang/String;Ljava/lang/String;)V', price, order, productName)
  }

  aliPay(order: string): void {
    this.activity.call('aliPay', takesText, order)
  }

  wechatPay(order: string): void {
    this.activity.call('wechatPay', takesText, order)
  }

  goodsInfo(productIds: string[]): void {
    if (GameCore.platform !== ChannelType.huawei || !Array.isArray(productIds)) return
    // The app's method takes a single text, so the list travels as JSON.
    this.activity.call('goodsInfo', takesText, JSON.stringify(productIds))
  }

  exit(): void {
    this.activity.call('exit', none)
  }

  restart(): void {
    this.activity.call('restart', none)
  }

  // What the app calls

  static taptapLoginSuccess(): void {
    GameCore.emit(NativeLoginEvent.TapTapLogin)
  }

  private static gotToken(account: string, token: string, extra?: string): void {
    // Logins of several channels meet in this one event, so listeners need not tell them apart.
    // `extra` stays undefined for channels that send only two values.
    GameCore.emit(GameCore.NOTIFY_NATIVE_ONTOKEN, account, token, extra)
  }

  static m4399LoginSuccess(userId: string, state: string): void {
    NativePhoneApi.gotToken(userId, state)
  }

  static huaweiLoginSuccess(id: string, token: string): void {
    NativePhoneApi.gotToken(id, token)
  }

  static MiLoginSuccess(id: string, token: string): void {
    NativePhoneApi.gotToken(id, token)
  }

  static yinYongloginSuccess(id: string, token: string, extra: string): void {
    NativePhoneApi.gotToken(id, token, extra)
  }

  /** Proofs that arrive without a connection are dropped: the host repeats them. */
  private static verify(send: () => void): void {
    if (WebSocketMgr.instance.IsConnected) send()
    else GameCore.addActionInfo(words_ch.network_error)
  }

  static onPayOrderResultVerify(payChannel: number, tokens: string): void {
    NativePhoneApi.verify(() => {
      // Several tokens may come joined by bars, and each is sent in a message of its own. Empty
      // pieces are skipped: 'a||b|' sends a and b.
      for (const token of tokens.split('|')) {
        if (token) WebSocketMgr.instance.CReqPayOrderResultVerify(payChannel, token)
      }
    })
  }

  static onPayOrderResultVerifyHuawei(payChannel: number, token: string, productId: string): void {
    // The token is sent whole, together with its product, and isn't split at bars.
    NativePhoneApi.verify(() => WebSocketMgr.instance.CReqPayOrderResultVerify(payChannel, token, productId))
  }

  static onExit(): void {
    GameCore.emit(GameCore.APP_EXIT)
  }

  static onLoginFaild(): void {
    // Removes the loading display, as no token will follow to carry the login on.
    GameCore.hideLoading()
  }

  static loginOut(): void {
    // Only for this channel does a logout reported by the app clear the account; from others the
    // report changes nothing.
    if (GameCore.platform === ChannelType.m4399) GameCore.clearAccountInfo()
  }

  static onPayResult(result: string): void {
    // The result is merely logged; proofs of purchase reach the server through the verify
    // callbacks above.
    console.log('payment result', result)
  }
}
