import { ChannelType } from '#common/GameEnum'
import { gamedef } from '#schema/messages'

const { AccountLoginType, PayChannelType } = gamedef

interface Channel {
  login: gamedef.AccountLoginType
  /** Consent is asked at launch. */
  privacy?: true
  /** The player may switch the account inside the channel. */
  switchAccount?: true
  /** The host keeps the user's payment data. */
  userInfo?: true
  /** Who takes the money; without it the player chooses a payment app. */
  pay?: gamedef.PayChannelType
  /** The channel's own kit takes the payment. */
  sdkPay?: true
  /** The channel's own kit does the login. */
  sdkLogin?: true
}

const phone = { login: AccountLoginType.ALT_PHONE_SMS }

/** What differs between the distribution channels: login, consent, payment. */
const channels: Record<ChannelType, Channel> = {
  [ChannelType.official]: { ...phone, switchAccount: true },
  [ChannelType.steam]: { login: AccountLoginType.ALT_STEAM, pay: PayChannelType.PAY_CT_STEAM },
  [ChannelType.taptap]: { login: AccountLoginType.ALT_TAP_TAP },
  [ChannelType.m4399]: {
    login: AccountLoginType.ALT_4399,
    pay: PayChannelType.PAY_CT_4399,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.haoyou]: { ...phone, switchAccount: true },
  [ChannelType.xiaomi]: {
    login: AccountLoginType.ALT_XIAOMI,
    privacy: true,
    pay: PayChannelType.PAY_CT_XIAOMI,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.yingyongbao]: {
    login: AccountLoginType.ALT_YYB,
    privacy: true,
    switchAccount: true,
    userInfo: true,
    pay: PayChannelType.PAY_CT_YYB,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.oppo]: {
    login: AccountLoginType.ALT_OPPO,
    privacy: true,
    pay: PayChannelType.PAY_CT_OPPO,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.huawei]: {
    login: AccountLoginType.ALT_HUAWEI,
    privacy: true,
    pay: PayChannelType.PAY_CT_HUAWEI,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.huaweihongmeng]: {
    login: AccountLoginType.ALT_HARMONY,
    privacy: true,
    pay: PayChannelType.PAY_CT_HARMONY,
    sdkPay: true,
  },
  [ChannelType.vivo]: {
    login: AccountLoginType.ALT_VIVO,
    privacy: true,
    pay: PayChannelType.PAY_CT_VIVO,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.rongyao]: {
    login: AccountLoginType.ALT_HONOR,
    privacy: true,
    pay: PayChannelType.PAY_CT_HONOR,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.jiuyou]: {
    login: AccountLoginType.ALT_JY,
    privacy: true,
    pay: PayChannelType.PAY_CT_JY,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.bilibili]: {
    login: AccountLoginType.ALT_BILIBILI,
    privacy: true,
    pay: PayChannelType.PAY_CT_BILIBILI,
    sdkPay: true,
    sdkLogin: true,
  },
  [ChannelType.ios]: { ...phone, privacy: true, pay: PayChannelType.PAY_CT_APPLE, sdkPay: true },
  [ChannelType.wegame]: { login: AccountLoginType.ALT_WEGAME, pay: PayChannelType.PAY_CT_WEGAME },
  [ChannelType.mumu]: { login: AccountLoginType.ALT_MUMU, sdkLogin: true },
  [ChannelType.leidian]: { login: AccountLoginType.ALT_LEI_DIAN, sdkLogin: true },
  [ChannelType.huya]: { ...phone },
}

/** Apps may come from channels that are newer than this. */
export function channelOf(platform: ChannelType): Channel {
  return channels[platform] ?? phone
}
