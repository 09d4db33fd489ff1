/*
 * Describes what belongs to a player's account: levels, titles, VIP, battle pass, the opening of
 * features and chat. UserTable gathers the lists. Most fields come from the exported table, but
 * the two timestamps of a season are filled in by indexing, so that step has to run before anybody
 * reads them.
 */
import type { Flag, ItemPair, TableHeader } from './row'

export interface LevelConfRow {
  Level: number
  TotalExp: number
}

export interface TitleConfRow {
  Id: number
  Name: string
  Quality: number
  Desc?: string
  SourceDesc?: string
  NeedVipActivated?: boolean
}

export interface VipLevelConfRow {
  Level: number
  TotalExp: number
  LevelExpBonus?: number
  CoinBonus?: number
  ExtraDeckCount?: number
  SignInBonus?: number
  SkinReturnBonus?: number
  BuildCardReturnBonus?: number
  HeroReturnBonus?: number
  FreeRecruitSpiritTimes?: number
  FreeChangeHandCardTimes?: number
  FreeSpeakerTimes?: number
  FriendLimit?: number
  BlackListLimit?: number
  NtfWhenLogin?: boolean
  GiftQuestId?: number
  Reward?: ItemPair[]
  /**
   * Bare numbers, unlike the pairs of Reward, so the two lists cannot be handled alike.
   */
  HideReward?: number[]
}

export interface BattlePassSeasonConfRow {
  SeasonId: number
  StartTime: string
  EndTime: string
  CurrencyItem: number
  WeekMaxExp: number
  LevelGroupId: number
  LevelUpShopId: number
  GiftShopId: number
  bigestReward?: number
  /** Start and end in seconds, added when the table is indexed. */
  startTs: number
  /**
   * Required by the type although the raw row lacks it: before indexing it reads as undefined, and
   * any comparison with it is false.
   */
  endTs: number
}

export interface BattlePassLevelConfRow {
  Level: number
  /**
   * Levels are grouped, so the same Level may occur in several groups and a row is found by both
   * numbers together.
   */
  GroupId: number
  TotalExp: number
  Reward?: ItemPair[]
  AdvanceReward?: ItemPair[]
  ClientRewardType?: number
}

/** The player level at which a feature opens; 999 keeps it closed. */
export interface LevelFunctionOpenRow {
  BtnId: number
  Key?: string
  Name?: string
  Area?: number
  /**
   * May be missing, which differs from 999: a player of level 60 fails 60 >= 999, but a missing
   * value needs a decision of its own before any comparison.
   */
  LevelOpen?: number
  SteamLevelOpen?: number
  isHiden?: Flag
  isPopWin?: Flag
}

export interface ChatChannelConfRow {
  ChatChannel: number
  Level?: number
  MaxMessageLen?: number
  Interval?: number
}

export interface ChatMsgTypeConfRow {
  MsgType: number
  ChannelsSendLimit?: number[]
  /**
   * Channel is optional within each entry, so check it before searching it.
   */
  ContentLimit?: { ContentType: number; Channel?: number[] }[]
  /** The item that one line consumes. */
  ItemReq?: number
}

export interface ChatStickerConfRow {
  Id: number
  Name: string
  VipLevelReq?: number
  /** Who holds one of these items may send it, too. */
  ItemReq?: number[]
  ResId: number
  ItemId?: number
}

export interface UserTable extends TableHeader {
  LevelConf: LevelConfRow[]
  TitleConf: TitleConfRow[]
  ChatChannelConf: ChatChannelConfRow[]
  ChatMsgTypeConf: ChatMsgTypeConfRow[]
  ChatStickerConf: ChatStickerConfRow[]
  BattlePassLevelConf: BattlePassLevelConfRow[]
  BattlePassSeasonConf: BattlePassSeasonConfRow[]
  VipLevelConf: VipLevelConfRow[]
  LevelFunctionOpen: LevelFunctionOpenRow[]
}
