/*
 * Says for each distribution channel how its players log in and which flags apply to it. The flags
 * are true or absent, so an absent one reads as undefined and counts as no. The record is keyed by
 * the whole enum: a new channel does not compile until it has a row here.
 */
import { ChannelType } from '#common/enums'
import { gamedef } from '#schema/messages'

const { AccountLoginType } = gamedef

interface Channel {
  login: gamedef.AccountLoginType
  /** Consent is asked at launch. */
  privacy?: true
  /** The player may switch the account inside the channel. */
  switchAccount?: true
  /** The host keeps the user's payment data. */
  userInfo?: true
}

/**
 * The login that several channels share. Most of them spread it into an object of their own,
 * whereas huya is this very object, so a later change made to it would reach huya but not the
 * copies.
 */
const phone = { login: AccountLoginType.ALT_PHONE_SMS }

/** What differs between the distribution channels before a player is logged in. */
export const channels: Record<ChannelType, Channel> = {
  [ChannelType.official]: { ...phone, switchAccount: true },
  [ChannelType.steam]: { login: AccountLoginType.ALT_STEAM },
  [ChannelType.taptap]: { login: AccountLoginType.ALT_TAP_TAP },
  [ChannelType.m4399]: { login: AccountLoginType.ALT_4399 },
  [ChannelType.haoyou]: { ...phone, switchAccount: true },
  [ChannelType.xiaomi]: { login: AccountLoginType.ALT_XIAOMI, privacy: true },
  [ChannelType.yingyongbao]: { login: AccountLoginType.ALT_YYB, privacy: true, switchAccount: true, userInfo: true },
  [ChannelType.oppo]: { login: AccountLoginType.ALT_OPPO, privacy: true },
  [ChannelType.huawei]: { login: AccountLoginType.ALT_HUAWEI, privacy: true },
  [ChannelType.huaweihongmeng]: { login: AccountLoginType.ALT_HARMONY, privacy: true },
  [ChannelType.vivo]: { login: AccountLoginType.ALT_VIVO, privacy: true },
  [ChannelType.rongyao]: { login: AccountLoginType.ALT_HONOR, privacy: true },
  [ChannelType.jiuyou]: { login: AccountLoginType.ALT_JY, privacy: true },
  [ChannelType.bilibili]: { login: AccountLoginType.ALT_BILIBILI, privacy: true },
  [ChannelType.ios]: { ...phone, privacy: true },
  [ChannelType.wegame]: { login: AccountLoginType.ALT_WEGAME },
  [ChannelType.mumu]: { login: AccountLoginType.ALT_MUMU },
  [ChannelType.leidian]: { login: AccountLoginType.ALT_LEI_DIAN },
  [ChannelType.huya]: phone,
}
