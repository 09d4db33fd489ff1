/*
 * Describes quests, their conditions and the ways to earn VIP experience. Conditions are not
 * nested in a quest: each names its QuestId, so several can belong to one quest and a reader
 * collects them by that number.
 */
import type { Flag, ItemPair, TableHeader } from './row'

export interface QuestConfRow {
  QuestId: number
  Name: string
  Desc?: string
  /** Missing is 0, a quest used by number or activity. */
  QuestType?: number
  IsAutoAccept?: number
  StartTime?: string
  ShowTime?: string
  RewardStartTime?: string
  EndTime?: string
  DeleteRewardedTime?: string
  CondStartTime?: string
  CondEndTime?: string
  ResetType?: number
  MaxCompleteCount?: number
  Reward?: ItemPair[]
  RewardSendType?: number
  ExpireRewardSendType?: number
  RewardDelayDay?: number
  QuestScoreId?: number
  Score?: number
  NewbieScore?: number
  AcceptReqMinCreateRoleDay?: number
  RewardReqMinCreateRoleDay?: number
  /** Kind of jump and its parameter. */
  LinkTo?: number[]
  Tag?: number[]
  ClientQuestTagType?: number
  BattlePassSeason?: number[]
  BattlePassWeek?: number[]
  PrevQuests?: number[]
  ReqMinHeroJourneyOpenDay?: number
}

export interface QuestConditionConfRow {
  ConditionId: number
  QuestId: number
  ConditionType: number
  Count: number
  Param?: number[]
  Desc?: string
  ClientTags?: number[]
}

/** A way to earn VIP experience. */
export interface VipJumpConfRow {
  Id: number
  Name?: string
  /**
   * The target is one number here with its parameters apart in Param, while QuestConfRow keeps
   * both in a single list, so the two forms need separate handling.
   */
  LinkTo?: number
  Param?: number[]
  /**
   * Test it for truth and not against true, since a Flag may be 1.
   */
  isHiden?: Flag
}

export interface QuestTable extends TableHeader {
  QuestConf: QuestConfRow[]
  QuestConditionConf: QuestConditionConfRow[]
  VipJumpConf: VipJumpConfRow[]
}
