/*
 * Describes the guild table: general limits and costs, guild levels, decorations and the rights of
 * roles. GuildTable holds each of them as a list, even the general settings, so a reader has to
 * take a row out of GuildGlobalConf first.
 */
import type { ItemPair, TableHeader } from './row'

export interface GuildGlobalConfRow {
  MaxNameLength: number
  MaxGuildNoticeLength: number
  CreateReqLevel: number
  JoinReqLevel: number
  /**
   * One pair and not a list, so the cost cannot combine two different items.
   */
  CreateReqItem: ItemPair
  GuildChangeNameReqItem: ItemPair
  RecommendInterval: number
  RecommendRecruitInterval: number
  QuickJoinInterval: number
  SendMailFreeTimes: number
  SendMailConsumeItem: ItemPair
  DailyQuestRefreshOpen: boolean
  DailyQuestRefreshItem: ItemPair
  GuildSignInQuestId: number
  AutoDisbandMaxWaitDay: number
  AutoDisbandPromptTimeDay: number
  ToBeLeaderWaitTime: number
  EmblemIds: number[]
  FlagIds: number[]
}

export interface GuildLevelConfRow {
  Level: number
  TotalExp: number
  ViceLeaderCount: number
  TotalMemberCount: number
}

/** An emblem or a flag. */
export interface GuildDecorationRow {
  Id: number
  Name: string
  /** The item that unlocks it. */
  ItemId?: number
}

export interface GuildRoleRightsConfRow {
  RoleType: number
  /**
   * May be missing, so a role without rights need not have an empty list.
   */
  RightsType?: number[]
}

export interface GuildTable extends TableHeader {
  GuildGlobalConf: GuildGlobalConfRow[]
  GuildLevelConf: GuildLevelConfRow[]
  GuildEmblems: GuildDecorationRow[]
  /**
   * Shares its row type with the emblems, so the compiler does not notice when the two lists are
   * swapped.
   */
  GuildFlags: GuildDecorationRow[]
  GuildRoleRightsConf: GuildRoleRightsConfRow[]
}
