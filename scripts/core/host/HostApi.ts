import type { ChannelType } from '#common/GameEnum'

/** What the account service of a channel tells about its user; the names are the channel's own. */
export interface HostUserInfo {
  unionid?: string
  open_id?: string
  paytoken?: string
  accessToken?: string
  pf?: string
  pf_key?: string
  login_type?: string | number
}

/** A desktop host calls back with its event first and the values after it. */
export type DesktopCallback = (event: unknown, ...values: never[]) => void

/**
 * The app around the client: a phone app, a desktop app, or the browser as the simplest of them.
 * Callers ask for the optional operations before they use them.
 */
export interface HostApi {
  getChannelType?(): ChannelType
  getOfficialLoginMark?(): number
  agreeUser?(): number
  login?(): void
  logout?(): void
  reqlogin?(): void
  taptapAntiAddictionLogin?(): void
  getToken?(): { access_token: string; mac_key: string } | undefined
  getUserInfo?(): HostUserInfo | undefined
  taptapGetAdultToken?(): string | undefined
  taptapGetAge?(): number | undefined
  createRole?(): void
  recharge?(price: number, order: string, productName?: string): void
  aliPay?(order: string): void
  wechatPay?(order: string): void
  goodsInfo?(productIds: string[]): void
  exit(): void
  restart?(): void

  getSDKUserInfo?(): void
  showPayment?(railOrderId: string): void
  getVersion?(): Promise<string>
  getUserPreference?(): Promise<{ isFull: boolean }>
  setFullScreen?(full: boolean): void
  onToken?(callback: DesktopCallback): void
  onMicroTxn?(callback: DesktopCallback): void
  antiAddiction?(callback: DesktopCallback): void
  platformExit?(callback: DesktopCallback): void
  onSdkUserInfo?(callback: DesktopCallback): void
  onPayment?(callback: DesktopCallback): void
}
