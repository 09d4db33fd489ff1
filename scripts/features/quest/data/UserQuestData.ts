import { DateUtils } from '#common/DateUtils'
import { ClientQuestTagType, WarningEvent } from '#common/enums'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { QuestDataMgr } from './QuestDataMgr'

const { QuestType } = gameconf
const { QUEST_STATUS_INCOMPLETE, QUEST_STATUS_COMPLETE } = gamedef.QuestStatus

type Quest = gamedef.QuestData

/** What a kind of quest calls attention to when its list of completed ones changes. */
const badges: Partial<Record<gameconf.QuestType, WarningEvent>> = {
  [QuestType.QTDaily]: WarningEvent.quest_win_lobby,
  [QuestType.QTBattlePass]: WarningEvent.pbPassSeason,
  [QuestType.QTBattlePassWeek]: WarningEvent.pbPassWeek,
  [QuestType.QTVIPLevelWeek]: WarningEvent.None,
  [QuestType.QTNewbie]: WarningEvent.sevenDay,
  [QuestType.QTFirstRecharge]: WarningEvent.firstCharge,
  [QuestType.QTJourneyLevelUp]: WarningEvent.newBielevel,
}
/** The weekly quests share the daily list. */
const listOf = (type: gameconf.QuestType) => (type === QuestType.QTWeekly ? QuestType.QTDaily : type)

/** The player's quests as the server tells them, and the few seconds that the client counts itself. */
export class UserQuestData {
  /** Completed ones first. */
  quests: Quest[] = []
  readonly questMap = new Map<number, Quest>()
  questRewarded: gamedef.RewardedQuest[] = []
  readonly questRewardedMap = new Map<number, gamedef.RewardedQuest>()
  /** By kind, in the order in which they became complete. */
  private readonly complete = new Map<gameconf.QuestType, number[]>()
  private readonly completeOfTrack = new Map<number, Set<number>>()
  private readonly ticking = new Map<number, Quest>()

  // Questions

  getQuestById(questId: number): Quest | undefined {
    return this.questMap.get(questId)
  }

  getRewardedQuestById(questId: number): gamedef.RewardedQuest | undefined {
    return this.questRewardedMap.get(questId)
  }

  questIsComplete(questId: number): boolean {
    return this.getQuestById(questId)?.status === QUEST_STATUS_COMPLETE
  }

  /** A repeatable quest that is open again counts as open. */
  questIsRewarded(questId: number): boolean {
    return !this.questMap.has(questId) && this.questRewardedMap.has(questId)
  }

  getQuestConditonProgress(questId: number, conditionId = 0): number {
    if (this.questIsRewarded(questId)) {
      return QuestDataMgr.getQuestTargetCondition(questId, conditionId)?.Count ?? 0
    }
    const progress = this.getQuestById(questId)?.progress
    return (conditionId ? progress?.find(({ id }) => id === conditionId) : progress?.[0])?.count ?? 0
  }

  private completeOf(type: gameconf.QuestType): number[] {
    let ids = this.complete.get(type)
    if (!ids) this.complete.set(type, (ids = []))
    return ids
  }

  get dailyCompleteIds(): readonly number[] {
    return this.completeOf(QuestType.QTDaily)
  }

  get vipCompleteIds(): readonly number[] {
    return this.completeOf(QuestType.QTVIPLevelWeek)
  }

  get sevenCompleteIds(): readonly number[] {
    return this.completeOf(QuestType.QTNewbie)
  }

  get firstCargeCompleteIds(): readonly number[] {
    return this.completeOf(QuestType.QTFirstRecharge)
  }

  get newBieCompleteIds(): readonly number[] {
    return this.completeOf(QuestType.QTJourneyLevelUp)
  }

  getCompleteQuestCount(kind: WarningEvent): number {
    if (kind === WarningEvent.quest_win_lobby) return this.dailyCompleteIds.length
    if (kind === WarningEvent.pbPassWeek) return this.completeOf(QuestType.QTBattlePassWeek).length
    if (kind === WarningEvent.pbPassSeason) return this.completeOf(QuestType.QTBattlePass).length
    return 0
  }

  hasKaifuCompleteIds(track = 0): boolean {
    const sets = track > 0 ? [this.completeOfTrack.get(track)] : [...this.completeOfTrack.values()]
    return sets.some(ids => ids && ids.size > 0)
  }

  get hasNewBieTravelReward(): boolean {
    const journey = UserDataMgr.heroData.getHeroJourneyData()
    const quests = QuestDataMgr.getQuestIdsByType(QuestType.QTHeroJourney) ?? []
    return !!journey?.hero_id && !journey.is_reward && quests.every(id => this.questRewardedMap.has(id))
  }

  get hasNewBieQuest(): boolean {
    if (QuestDataMgr.getQuestIdsByType(QuestType.QTJourneyLevelUp)?.some(id => this.questMap.has(id))) return true
    return UserDataMgr.heroData.getHeroJourneyData()?.is_reward === false
  }

  // What the server tells

  initQuestData(quest: Quest): void {
    this.calculateCompleteData(quest)
    this.initTickQuest(quest)
  }

  sordQuests(): void {
    this.quests.sort((a, b) => b.status - a.status)
  }

  updateQuestData({ quest_datas: news }: cmsg.CNotifyUpdateQuestData): void {
    if (!news) return
    const known = this.getQuestById(news.quest_id)
    if (known) Object.assign(known, news)
    else {
      this.quests.push(news)
      this.questMap.set(news.quest_id, news)
      this.sordQuests()
    }
    const quest = known ?? news
    this.calculateCompleteData(quest, { warn: true })
    this.initTickQuest(quest)
    GameCore.emit(GameCore.NOTIFY_QUESTDATA, quest.quest_id, !known)
  }

  updateQuestStatu(
    notice: Pick<cmsg.CNotifyUpdateQuestStatus, 'quest_id' | 'status' | 'complete_status_set_time'>,
  ): void {
    const quest = this.getQuestById(notice.quest_id)
    if (!quest) return
    quest.status = notice.status
    quest.complete_status_set_time = notice.complete_status_set_time
    if (quest.status === QUEST_STATUS_COMPLETE) this.sordQuests()
    this.calculateCompleteData(quest, { warn: true })
    this.initTickQuest(quest)
    GameCore.emit(GameCore.NOTIFY_QUESTDATA, quest.quest_id)
  }

  updateQuestProgress({ quest_id, condition_id, count }: cmsg.CNotifyUpdateQuestProgress): void {
    const quest = this.getQuestById(quest_id)
    if (!quest) return
    const entry = quest.progress.find(({ id }) => id === condition_id)
    if (entry) entry.count = count
    else quest.progress.push(new gamedef.QuestCondProgress({ id: condition_id, count }))
    GameCore.emit(GameCore.NOTIFY_QUESTDATA, quest_id)
  }

  updateRewardedQuest(record: gamedef.RewardedQuest): void {
    const { quest_id: id } = record
    const known = this.getRewardedQuestById(id)
    if (known) Object.assign(known, record)
    else {
      this.questRewarded.push(record)
      this.questRewardedMap.set(id, record)
    }
    const type = QuestDataMgr.getQuestData(id)?.QuestType ?? QuestType.QTNormal
    if (!QuestDataMgr.getQuestData(id)) return
    if (!this.questMap.has(id)) {
      if (type === QuestType.QTHeroCollection) UserDataMgr.heroData.deleteCollectionQuest(id)
      if (type === QuestType.QTSkinCollection) UserDataMgr.skinData.deleteRewardedQuest(id)
      if (type === QuestType.QTBuildCardExclusive) UserDataMgr.heroData.deleteExclusiveQuest(id)
      GameCore.emit(GameCore.UPDATE_REWARDED_QUEST, id)
    }
    this.warnOf(id, type)
  }

  /** Dots that look at the quest itself, not at a list of completed ones. */
  private warnOf(id: number, type: gameconf.QuestType): void {
    const { QTNewbie, QTNewbieSignIn, QTExpLevel, QTBuildCardExclusive, QTJourneyLevelUp, QTHeroJourney } = QuestType
    if (type === QTNewbie || type === QTNewbieSignIn) GameCore.emitWarning(WarningEvent.sevenDay)
    else if (type === QTExpLevel || type === QTBuildCardExclusive) GameCore.emitWarning(WarningEvent.quest_win_lobby)
    else if (type === QTJourneyLevelUp || type === QTHeroJourney) GameCore.emitWarning(WarningEvent.newBielevel)
    else if (type === QuestType.QTVIPLevelWeek) GameCore.emitWarning(WarningEvent.vipReward)
    else if (id === GameCore.globalData.SpecialShopQuestId) GameCore.emitWarning(WarningEvent.shopDailySign)
  }

  removeQuest({ quests, rewarded_quests }: cmsg.CNotifyRemoveQuest): void {
    for (const id of rewarded_quests) this.questRewardedMap.delete(id)
    this.questRewarded = [...this.questRewardedMap.values()]
    const dropped = [...new Set(quests)].filter(id => this.questMap.has(id))
    for (const id of dropped) {
      const quest = this.questMap.get(id)!
      this.questMap.delete(id)
      this.calculateCompleteData(quest, { removed: true, warn: true })
      this.ticking.delete(id)
    }
    if (dropped.length === 0) return
    this.quests = this.quests.filter(({ quest_id }) => this.questMap.has(quest_id))
    GameCore.emit(GameCore.NOTIFY_QUEST, dropped, true)
  }

  /** The collections count themselves; answers whether the quest is complete. */
  updateCollectionQuestProgress(questId: number, owned: number): boolean {
    const quest = this.getQuestById(questId)
    const condition = QuestDataMgr.getQuestFirstCondition(questId)
    if (quest && condition && quest.status !== QUEST_STATUS_COMPLETE) {
      const count = Math.min(owned, condition.Count)
      if (quest.progress[0]) quest.progress[0].count = count
      else quest.progress.push(new gamedef.QuestCondProgress({ id: condition.ConditionId, count }))
      quest.status = count < condition.Count ? QUEST_STATUS_INCOMPLETE : QUEST_STATUS_COMPLETE
    }
    return this.questIsComplete(questId)
  }

  clear(): void {
    this.quests = []
    this.questRewarded = []
    for (const held of [this.questMap, this.questRewardedMap, this.complete, this.completeOfTrack, this.ticking]) {
      held.clear()
    }
  }

  // Completed ones

  private calculateCompleteData(quest: Quest, { removed = false, warn = false } = {}): void {
    const row = QuestDataMgr.getQuestData(quest.quest_id)
    if (!row) return
    const isComplete = !removed && quest.status === QUEST_STATUS_COMPLETE
    const type: gameconf.QuestType = listOf(row.QuestType ?? 0)
    const badge = badges[type]
    if (badge !== undefined) this.list(type, quest.quest_id, isComplete, warn ? badge : WarningEvent.None)
    else if (type === QuestType.QTBuildCardExclusive && quest.status === QUEST_STATUS_COMPLETE) {
      UserDataMgr.heroData.addExclusiveQuest(quest.quest_id)
      if (warn) {
        GameCore.emitWarning(WarningEvent.illustrated)
        GameCore.emitWarning(WarningEvent.quest_win_lobby)
      }
    }
    if (warn) this.warnOf(quest.quest_id, type)
    if (row.ClientQuestTagType === ClientQuestTagType.KaiFu) this.track(quest.quest_id, isComplete, warn)
  }

  private list(type: gameconf.QuestType, questId: number, isComplete: boolean, badge: WarningEvent): void {
    const ids = this.completeOf(type)
    const place = ids.indexOf(questId)
    if (place >= 0 === isComplete) return
    if (isComplete) ids.push(questId)
    else ids.splice(place, 1)
    if (!badge) return
    GameCore.emitWarning(badge)
    if (type === QuestType.QTDaily) GameCore.emit(GameCore.NOTIFY_QUESTCOMPLETE_DATA, type, ids)
  }

  private track(questId: number, isComplete: boolean, warn: boolean): void {
    const track = QuestDataMgr.scoreTrack(questId)
    if (!track) return
    let ids = this.completeOfTrack.get(track)
    if (!ids) this.completeOfTrack.set(track, (ids = new Set()))
    if (isComplete) ids.add(questId)
    else ids.delete(questId)
    if (warn) GameCore.emitWarning(WarningEvent.kaifu)
  }

  // Seconds that the client counts

  private initTickQuest(quest: Quest): void {
    const { quest_id: id } = quest
    const condition = QuestDataMgr.getTickCondition(id)
    if (quest.status !== QUEST_STATUS_COMPLETE) {
      if (!condition) return
      if (!quest.progress.some(entry => entry.id === condition.ConditionId)) {
        quest.progress.unshift(new gamedef.QuestCondProgress({ id: condition.ConditionId }))
      }
      this.ticking.set(id, quest)
      return
    }
    const since = quest.complete_status_set_time
    const isFromToday = !since || DateUtils.isSameDay(since, GameCore.serverTimeStamp)
    if (isFromToday) this.ticking.delete(id)
    else if (condition) quest.status = QUEST_STATUS_INCOMPLETE
  }

  onTick(): void {
    const done = [...this.ticking.values()].filter(quest => this.count(quest))
    for (const { quest_id } of done) {
      this.updateQuestStatu({
        quest_id,
        status: QUEST_STATUS_COMPLETE,
        complete_status_set_time: GameCore.serverTimeStamp,
      })
    }
  }

  /** Adds a second; answers whether the quest is complete now. */
  private count({ quest_id, progress }: Quest): boolean {
    const conditions = QuestDataMgr.getQuestCondition(quest_id) ?? []
    const [first] = conditions
    if (!first) return false
    if (conditions.length === 1) {
      const entry = progress[0]
      if (!entry) return false
      entry.count++
      return entry.count >= first.Count
    }
    let met = 0
    for (const condition of conditions) {
      for (const entry of progress) {
        if (entry.id !== condition.ConditionId) continue
        if (entry.count >= condition.Count) met++
        if (QuestDataMgr.conditonIsTick(condition)) entry.count++
      }
    }
    return met === conditions.length
  }
}
