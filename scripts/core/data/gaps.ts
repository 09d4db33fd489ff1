// Stands in for parts of the player's data whose features are still to come.
import { JsonUtil } from '#common/JsonUtil'
import type { QuestConfRow, RecruitConfRow, RecruitParam } from '#common/tables'
import { type cmsg, gameconf, gamedef } from '#schema/messages'

/**
 * Searches the quest table anew on each call. While JsonUtil has no such table both methods give
 * undefined, which differs from the empty array for a type without quests.
 */
export class QuestDataMgr {
  static getQuestData(id: number): QuestConfRow | undefined {
    return JsonUtil.get('quest')?.QuestConf.find(row => row.QuestId === id)
  }

  static getQuestIdsByType(type: number): number[] | undefined {
    return JsonUtil.get('quest')
      ?.QuestConf.filter(row => row.QuestType === type)
      .map(row => row.QuestId)
  }
}

/**
 * Holds the quests as lists and as maps by id. The lookups read the maps alone, so a quest that is
 * only in a list is unknown to them.
 */
export class UserQuestData {
  quests: gamedef.QuestData[] = []
  readonly questMap = new Map<number, gamedef.QuestData>()
  questRewarded: gamedef.RewardedQuest[] = []
  readonly questRewardedMap = new Map<number, gamedef.RewardedQuest>()
  readonly firstCargeCompleteIds: number[] = []
  readonly newBieCompleteIds: number[] = []
  readonly hasNewBieTravelReward: boolean = false

  initQuestData(_quest: gamedef.QuestData): void {}
  sordQuests(): void {}
  onTick(): void {}

  getQuestById(id: number): gamedef.QuestData | undefined {
    return this.questMap.get(id)
  }

  questIsComplete(id: number): boolean {
    // An unknown id gives undefined, which equals no status, so the answer is false.
    return this.questMap.get(id)?.status === gamedef.QuestStatus.QUEST_STATUS_COMPLETE
  }

  questIsRewarded(id: number): boolean {
    // A running quest wins over its earlier reward: id 5 in both maps gives false, and true once
    // it has left questMap.
    return !this.questMap.has(id) && this.questRewardedMap.has(id)
  }

  getCompleteQuestCount(_kind: number): number {
    return 0
  }

  hasKaifuCompleteIds(): boolean {
    return false
  }

  updateCollectionQuestProgress(id: number, _count: number): boolean {
    return this.questIsComplete(id)
  }

  /**
   * The maps are emptied in place, so whoever holds one sees it empty; the lists are replaced, and
   * an old reference keeps its content.
   */
  clear(): void {
    this.quests = []
    this.questMap.clear()
    this.questRewarded = []
    this.questRewardedMap.clear()
  }
}

export class RecruitDataMgr {
  /**
   * A missing table counts as an empty one, so the readers below need no check of their own.
   */
  private static get rows(): RecruitConfRow[] {
    return JsonUtil.get('recruit')?.RecruitConf ?? []
  }

  static get recruitDatas(): RecruitConfRow[] {
    // The counterpart of recruitSpiritData: each row belongs to exactly one of the two lists.
    return RecruitDataMgr.rows.filter(row => row.Category !== gameconf.RecruitCategoryType.RCTHeroSpirit)
  }

  static get recruitSpiritData(): RecruitConfRow[] {
    return RecruitDataMgr.rows.filter(row => row.Category === gameconf.RecruitCategoryType.RCTHeroSpirit)
  }

  static getRecruitParam(category: number, type: number): RecruitParam | null {
    const row = RecruitDataMgr.rows.find(one => one.Category === category)
    // Only the first row of the category counts. An EndTime other than 0 rules it out, whether
    // past or still to come. The negation also holds when there is no row; the second optional
    // chain then ends in undefined, which becomes null.
    return (!row?.EndTime && row?.Params?.find(param => param.RecruitType === type)) || null
  }
}

export class UserGuildData {
  guildInfo: gamedef.GuildInfo | null = null
  isJoin = false
  clear(): void {}
}

export class UserWSQZData {
  baseData: gamedef.OGExpelBaseData | null = null
  readonly mapInfo = new Map<number, gamedef.OGExpelMapInfo>()
  newBuildRed = false
  currentMapId = 0
  itemDataRewardInfo: cmsg.CNotifyGetItems | null = null

  initReadedStory(): void {}

  getMapItemCount(_id: number): number {
    return 0
  }

  clear(): void {
    this.mapInfo.clear()
  }
}

export class UserHeroSpiritData {
  spirit: gamedef.HeroSpirit[] = []
  questData: gamedef.HeroSpiritQuest | null = null
  treasuryData: gamedef.HeroSpiritTreasury | null = null

  initNewGet(): void {}

  hasSpirit(id: number): boolean {
    return this.spirit.some(spirit => spirit.hero_spirit_id === id)
  }

  clear(): void {
    this.spirit = []
  }
}

export class UserGuideData {
  isFinishAll = true
  timingGuideActive = false
  initGuide(_step: number, _optional: readonly number[]): void {}

  clear(): void {
    this.isFinishAll = false
  }
}

export class SocialDataMgr {
  static readonly instance = new SocialDataMgr()
  readonly isAcceptFriend: boolean = false

  hasNewMessage(_fromFriends: boolean): boolean {
    return false
  }

  getUnReadPrivateNum(_userId: number, _fromFriends: boolean): number {
    return 0
  }
}

export class WorkShopDataMgr {
  static readonly instance = new WorkShopDataMgr()
  initData(): void {}
}
