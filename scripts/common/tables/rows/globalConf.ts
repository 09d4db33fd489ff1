/*
 * Describes the rows of the global configuration table: general settings, error messages and
 * announcements. The types exist only at compile time and check nothing when the table is loaded,
 * so they must be kept in step with the data by hand. Optional fields are those a row may leave
 * out, and readers have to handle their absence.
 */
import type { ItemPair, TableHeader } from './row'

/** A socket endpoint. */
export interface ServerAddress {
  host: string
  /**
   * Text, not a number, so convert it before calculating with it.
   */
  port: string
}

/** Settings of the whole game. */
export interface GlobalConfRow {
  UserNicknameMaxNum: number
  RootNicknamePrefix: string
  MaxDecksCount: number
  MaxCardCountInDeck: number
  MaxDeckCountPerHero: number
  DeckNameMaxLength: number
  DeckNameChangeInterval: number
  SetShowDeckInterval: number
  MatchConfirmTime: number
  /** Seconds without matching after the nth cancel. */
  MatchCancelPunish: { CancelTimes: number; Time: number }[]
  InviteCD: number
  MaxTablePasswordLen: number
  HeroRefineMaxTimes: number
  HeroRefineLockStatMaxCount: number
  HeroRefineLockStatReqItem: ItemPair[]
  FriendRecommendInterval: number
  FriendRecommendCount: number
  FriendRecommendMinLevel: number
  FriendSearchInterval: number
  FriendLimit: number
  BlacklistLimit: number
  FriendRequestLimit: number
  FriendMailTitle: string
  MailTitleMaxLength: number
  MailContentMaxLength: number
  UserMailActiveTime: number
  SendMailConsumeItem: ItemPair
  LadderProtectScore: number
  LadderHeroDailyQuestFreeRefreshTimes: number
  LadderHeroDailyQuestRefreshItem: ItemPair
  WeekCardExpireDay: number
  MonthCardExpireDay: number
  WeekCardDailyReward: ItemPair[]
  MonthCardDailyReward: ItemPair[]
  MakeUpSignInShopItem: number
  /**
   * The item may be left out of an entry, so check ItemId and ItemCount before using them.
   */
  MakeUpSignInReq: { SignInDay: number; ItemId?: number; ItemCount?: number }[]
  TotalSignInReward: { SignInCount: number; ItemId: number; ItemCount: number }[]
  SpecialShopQuestId: number
  /** Battle hints are on by default up to this level. */
  OperatePromptMaxLevel: number
  SeverStartTime: string
  announceConf: string
  ChirdrenAgreement: string
  DefaultDeckCards: number[]
  DefaultItems: ItemPair[]
  /**
   * Gender may be 0. Tables can omit a 0, and fillZeros puts it back, which is why the field is
   * not optional here.
   */
  DefaultAvatarHeadItem: { Gender: number; ItemId: number }[]
  DefaultAvatarBorderItem: number[]
  PublicShopTypes: number[]
  /**
   * StatsType 0 is a real attribute and is restored by fillZeros in the same way; without it
   * SpellDataMgr.getMainStatSpellId would not find that entry.
   */
  HeroMainStatsSpell: { StatsType: number; SpellId: number }[]
  ShopBuildCardPrice: { Quality: number; Diamond: number }[]
  OhProductIds: string[]
  HwProductIds: string[]
  IOSProductIds: string[]
  ErrorReportUrl: string
  /** Phone numbers that may log in before the server opens. */
  whiteList: string[]
  /**
   * The whole block and both address lists may be missing, and a list that is present may be
   * empty.
   */
  platform?: { value: number; isDebug: boolean; DebugAdds?: ServerAddress[]; Adds?: ServerAddress[] }
}

/**
 * Message may be missing, so whoever shows an error needs a text to fall back on.
 */
export interface ErrorConfRow {
  ErrorCode: number
  Message?: string
}

export interface AnnounceConfRow {
  id: number
  type: number
  tabTitle: string
  tabSubTitle?: string
  contentTitle?: string
  content: string
  /** "none" is no picture either. */
  img?: string
  /**
   * Opening and closing times are text and must be parsed before they are compared with a clock.
   */
  OpenTime: string
  CloseTime: string
  bannerId?: string
  channel?: number[]
}

export interface GlobalConfTable extends TableHeader {
  /**
   * A list like the other sheets, though the settings are read from its first row, as in
   * SpellDataMgr.
   */
  GlobalConf: GlobalConfRow[]
  ErrorConf: ErrorConfRow[]
  AnnounceConfig: AnnounceConfRow[]
}
