/*
 * Keeps the open and the rewarded quests, each as a list for order and a map for lookup that share
 * the same objects. Server notices change those objects in place; the status is then compared with
 * the completed list of the quest's kind, red dots are told where due, and an event goes out for
 * the windows. Quests with a condition in seconds are also held in a tick map, and a quest that
 * finishes there goes through the same status update as a server notice. The completed lists are
 * shared by reference with the functions that fill them, so they are emptied but not replaced.
 */
import { ClientQuestTagType, WarningEvent } from '#common/GameEnum'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { QuestDataMgr } from './QuestDataMgr'

const { QuestType } = gameconf
const { QUEST_STATUS_INCOMPLETE, QUEST_STATUS_COMPLETE } = gamedef.QuestStatus

type Quest = gamedef.QuestData

/** What a notice about a quest does to the list of the completed ones of its kind. */
type Tally = (quest: Quest, removed: boolean, warn: boolean) => void

/** Dots that look at the quest itself, not at a list of completed ones. */
const badges: Partial<Record<gameconf.QuestType, WarningEvent>> = {
  [QuestType.QTNewbie]: WarningEvent.sevenDay,
  [QuestType.QTNewbieSignIn]: WarningEvent.sevenDay,
  [QuestType.QTExpLevel]: WarningEvent.quest_win_lobby,
  [QuestType.QTBuildCardExclusive]: WarningEvent.quest_win_lobby,
  [QuestType.QTJourneyLevelUp]: WarningEvent.newBielevel,
  [QuestType.QTHeroJourney]: WarningEvent.newBielevel,
  [QuestType.QTVIPLevelWeek]: WarningEvent.vipReward,
}

/** Two quests have places that no other leads to. */
function ownBadge(questId: number): WarningEvent | undefined {
  if (questId === GameCore.globalData.SpecialShopQuestId) return WarningEvent.shopDailySign
  return questId === QuestDataMgr.Quest_reward_tomorrow ? WarningEvent.rewardTomorrow : undefined
}

/**
 * A removed quest may still carry the complete status, so removal has to win over it.
 */
const isDone = (quest: Quest, removed: boolean) => !removed && quest.status === QUEST_STATUS_COMPLETE

/** The player's quests as the server tells them, and the few seconds that the client counts itself. */
export class UserQuestData {
  /**
   * List and map must hold the same objects, since a notice changes the one found in the map and
   * expects the list to show it. Removal and clearing put a new array here, so a reference kept
   * from earlier goes stale.
   */
  private _quests: Quest[] = []
  readonly questMap = new Map<number, Quest>()
  private _questRewarded: gamedef.RewardedQuest[] = []
  readonly questRewardedMap = new Map<number, gamedef.RewardedQuest>()
  /** These hold completed quests in the order in which they became complete; weekly ones are among the daily. */
  private readonly _dailyCompleteIds: number[] = []
  private readonly _bpPassSeansonIds: number[] = []
  private readonly _bpPassCompleteIds: number[] = []
  private readonly _vipCompleteIds: number[] = []
  private readonly _sevenDayCompleteIds: number[] = []
  private readonly _firstChargeCompleteIds: number[] = []
  private readonly _newbieLevelCompleteIds: number[] = []
  /** By the score track of the opening weeks. */
  private readonly _completKaifu = new Map<number, Set<number>>()
  /** Those whose seconds the client counts. */
  private readonly _tickQuestMap = new Map<number, Quest>()
  /**
   * Field initializers run from top to bottom, and each tally captures its array here, so the
   * arrays must be declared above this map. Daily and weekly quests are given the same array and
   * thus share one list and one dot.
   */
  private readonly calculateCompletCountMap = new Map<gameconf.QuestType, Tally>([
    [QuestType.QTDaily, this.tally(this._dailyCompleteIds, WarningEvent.quest_win_lobby)],
    [QuestType.QTWeekly, this.tally(this._dailyCompleteIds, WarningEvent.quest_win_lobby)],
    [QuestType.QTBattlePass, this.tally(this._bpPassSeansonIds, WarningEvent.pbPassSeason)],
    [QuestType.QTBattlePassWeek, this.tally(this._bpPassCompleteIds, WarningEvent.pbPassWeek)],
    [QuestType.QTVIPLevelWeek, this.tally(this._vipCompleteIds, WarningEvent.vipReward)],
    [QuestType.QTNewbie, this.tally(this._sevenDayCompleteIds, WarningEvent.sevenDay)],
    [QuestType.QTFirstRecharge, this.tally(this._firstChargeCompleteIds, WarningEvent.firstCharge)],
    [QuestType.QTJourneyLevelUp, this.tally(this._newbieLevelCompleteIds, WarningEvent.newBielevel)],
    [QuestType.QTBuildCardExclusive, (quest, _removed, warn) => this.tallyExclusive(quest, warn)],
  ])

  // Questions

  /** The open ones; those that are complete come first. */
  get quests(): Quest[] {
    // Hands out the live array, not a copy: the login pushes into it and the sort reorders it in
    // place.
    return this._quests
  }

  /** In the order in which their rewards were taken. */
  get questRewarded(): gamedef.RewardedQuest[] {
    return this._questRewarded
  }

  getQuestById(questId: number): Quest | undefined {
    return this.questMap.get(questId)
  }

  getRewardedQuestById(questId: number): gamedef.RewardedQuest | undefined {
    return this.questRewardedMap.get(questId)
  }

  questIsComplete(questId: number): boolean {
    // A quest that isn't open has no status to compare, so the answer is false, even when it was
    // rewarded before.
    return this.getQuestById(questId)?.status === QUEST_STATUS_COMPLETE
  }

  /** -1 when it is not open. */
  getQuestIndexById(questId: number): number {
    return this.quests.findIndex(({ quest_id }) => quest_id === questId)
  }

  getRewardedQuestIndexById(questId: number): number {
    return this.questRewarded.findIndex(({ quest_id }) => quest_id === questId)
  }

  /** A repeatable quest that is open again counts as open. */
  questIsRewarded(questId: number): boolean {
    // The rewarded record stays when a quest opens again, so the open map has to be asked as well.
    return !this.questMap.has(questId) && this.questRewardedMap.has(questId)
  }

  /** Of its first condition, which is also the first that the server tells of. */
  getQuestProgress(questId: number): number {
    if (this.questIsRewarded(questId)) return QuestDataMgr.getQuestFirstCondition(questId)?.Count ?? 0
    return this.getQuestConditonProgress(questId)
  }

  /**
   * A condition id of 0 stands for the first progress entry. Once rewarded, the quest has no
   * progress of its own left, so the full target is read from the table: with a Count of 3 the
   * answer is 3, whatever was counted before.
   */
  getQuestConditonProgress(questId: number, conditionId = 0): number {
    if (this.questIsRewarded(questId)) {
      return QuestDataMgr.getQuestTargetCondition(questId, conditionId)?.Count ?? 0
    }
    const progress = this.getQuestById(questId)?.progress
    return (conditionId ? progress?.find(({ id }) => id === conditionId) : progress?.[0])?.count ?? 0
  }

  get dailyCompleteIds(): readonly number[] {
    return this._dailyCompleteIds
  }

  /** Of the day and of the week. */
  get passCompleteIds(): readonly number[] {
    // Built anew at each read, unlike the neighbouring getters, which return the live arrays.
    return [...this._bpPassSeansonIds, ...this._bpPassCompleteIds]
  }

  get vipCompleteIds(): readonly number[] {
    return this._vipCompleteIds
  }

  get sevenCompleteIds(): readonly number[] {
    return this._sevenDayCompleteIds
  }

  get firstCargeCompleteIds(): readonly number[] {
    return this._firstChargeCompleteIds
  }

  get newBieCompleteIds(): readonly number[] {
    return this._newbieLevelCompleteIds
  }

  /**
   * Three dots have a count here; other kinds get 0 and must be asked in another way.
   */
  getCompleteQuestCount(kind: WarningEvent): number {
    if (kind === WarningEvent.quest_win_lobby) return this.dailyCompleteIds.length
    if (kind === WarningEvent.pbPassWeek) return this._bpPassCompleteIds.length
    if (kind === WarningEvent.pbPassSeason) return this._bpPassSeansonIds.length
    return 0
  }

  hasKaifuCompleteIds(track = 0): boolean {
    // A track of 0 or less asks about all tracks together. A track without a set gives undefined,
    // and a set stays in the map after its last id is gone, so both cases are tested below.
    const sets = track > 0 ? [this._completKaifu.get(track)] : [...this._completKaifu.values()]
    return sets.some(ids => ids && ids.size > 0)
  }

  hasNewBieTravelReward(): boolean {
    const journey = UserDataMgr.heroData.getHeroJourneyData()
    const quests = QuestDataMgr.getQuestIdsByType(QuestType.QTHeroJourney) ?? []
    // Asks the rewarded map directly, so a quest that is open again still counts as rewarded here.
    // With no quests of this type in the table, every() is true and the journey alone decides.
    return !!journey?.hero_id && !journey.is_reward && quests.every(id => this.questRewardedMap.has(id))
  }

  hasNewBieQuest(): boolean {
    // An open quest is enough, complete or not. Otherwise the journey's own untaken reward keeps
    // the answer true.
    if (QuestDataMgr.getQuestIdsByType(QuestType.QTJourneyLevelUp)?.some(id => this.questMap.has(id))) return true
    const journey = UserDataMgr.heroData.getHeroJourneyData()
    return !!journey && !journey.is_reward
  }

  // What the server tells

  initQuestData(quest: Quest): void {
    this.calculateCompleteData(quest)
    this.initTickQuest(quest)
  }

  sordQuests(): void {
    // Works because complete has the higher number. The sort is stable, so quests of equal status
    // keep their order.
    this.quests.sort((a, b) => b.status - a.status)
  }

  updateQuestData({ quest_datas: news }: cmsg.CNotifyUpdateQuestData): void {
    if (!news) return
    const known = this.getQuestById(news.quest_id)
    // Copied into the held object instead of replacing it, because the list and the tick map point
    // to that object too.
    if (known) Object.assign(known, news)
    else {
      this.quests.push(news)
      this.questMap.set(news.quest_id, news)
      this.sordQuests()
    }
    // From here on the held object must be used; counting seconds on the notice's copy would not
    // reach the list.
    const quest = known ?? news
    this.calculateCompleteData(quest, false, true)
    this.initTickQuest(quest)
    // The last argument is true when the quest was not held before.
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
    // Has to follow the new status, since the tally compares that status with the list.
    this.calculateCompleteData(quest, false, true)
    this.initTickQuest(quest)
    GameCore.emit(GameCore.NOTIFY_QUESTDATA, quest.quest_id)
  }

  /**
   * Leaves the status alone even when the count reaches its target. A count for a condition in
   * seconds overwrites what the client has counted so far.
   */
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
    const row = QuestDataMgr.getQuestData(id)
    // Without a table row the type is unknown, so the record is kept but nothing more is told.
    if (!row) return
    const type: gameconf.QuestType = row.QuestType ?? QuestType.QTNormal
    // A quest that is still open was rewarded as a repeatable one: its count changed, but it must
    // not leave the collections.
    if (this.questMap.has(id)) GameCore.emit(GameCore.REWARDED_COUNT_CHANGED, id)
    else {
      this.dropFromCollections(id, type)
      GameCore.emit(GameCore.UPDATE_REWARDED_QUEST, id)
    }
    this.warnOf(id, type)
  }

  /**
   * Hero and skin data keep ids of their own for these three types, which the lists here don't
   * cover.
   */
  private dropFromCollections(id: number, type: gameconf.QuestType): void {
    const { heroData, skinData } = UserDataMgr
    if (type === QuestType.QTHeroCollection) heroData.deleteCollectionQuest(id)
    if (type === QuestType.QTSkinCollection) skinData.deleteRewardedQuest(id)
    if (type === QuestType.QTBuildCardExclusive) heroData.deleteExclusiveQuest(id)
  }

  private warnOf(id: number, type: gameconf.QuestType): void {
    // The type is asked first; the two special quests matter just for types without a badge. With
    // neither, no dot is told.
    const badge = badges[type] ?? ownBadge(id)
    if (badge) GameCore.emitWarning(badge)
  }

  removeQuest({ quests, rewarded_quests }: cmsg.CNotifyRemoveQuest): void {
    // Map.delete answers whether the id was held, so the filter removes the records and keeps the
    // ids that were really there.
    const forgotten = rewarded_quests.filter(id => this.questRewardedMap.delete(id))
    // A map keeps the order of insertion, so the rebuilt list has the remaining records in their
    // old order.
    this._questRewarded = [...this.questRewardedMap.values()]
    // Duplicates and unknown ids go first, because the loop relies on finding each quest: [2, 2,
    // 99] with just quest 2 open becomes [2].
    const dropped = [...new Set(quests)].filter(id => this.questMap.has(id))
    for (const id of dropped) {
      const quest = this.questMap.get(id)!
      this.questMap.delete(id)
      this.calculateCompleteData(quest, true, true)
      this._tickQuestMap.delete(id)
    }
    // Rebuilt before the events below go out, so a listener that reads the list no longer finds
    // the dropped quests.
    this._quests = this.quests.filter(({ quest_id }) => this.questMap.has(quest_id))
    if (dropped.length > 0) GameCore.emit(GameCore.NOTIFY_QUEST, dropped, true)
    for (const id of forgotten) GameCore.emit(GameCore.REWARDED_COUNT_CHANGED, id)
  }

  /** The collections count themselves; answers whether the quest is complete. */
  updateCollectionQuestProgress(questId: number, owned: number): boolean {
    const quest = this.getQuestById(questId)
    const condition = QuestDataMgr.getQuestFirstCondition(questId)
    if (quest && condition && quest.status !== QUEST_STATUS_COMPLETE) {
      // Capped at the target, so 7 owned of 5 needed is kept as 5 and completes the quest.
      const count = Math.min(owned, condition.Count)
      if (quest.progress[0]) quest.progress[0].count = count
      else quest.progress.push(new gamedef.QuestCondProgress({ id: condition.ConditionId, count }))
      quest.status = count < condition.Count ? QUEST_STATUS_INCOMPLETE : QUEST_STATUS_COMPLETE
    }
    return this.questIsComplete(questId)
  }

  clear(): void {
    this._quests = []
    this._questRewarded = []
    for (const held of [this.questMap, this.questRewardedMap, this._completKaifu, this._tickQuestMap]) held.clear()
    for (const ids of [
      this._dailyCompleteIds,
      this._bpPassSeansonIds,
      this._bpPassCompleteIds,
      this._vipCompleteIds,
      this._sevenDayCompleteIds,
      this._firstChargeCompleteIds,
      this._newbieLevelCompleteIds,
    ]) {
      // Emptied in place, since the tallies captured these very arrays. With new arrays they would
      // go on filling the old ones, which no getter reads.
      ids.length = 0
    }
  }

  // Completed ones

  /** Some kinds have no list. */
  getCalFunc(type: gameconf.QuestType): Tally | undefined {
    return this.calculateCompletCountMap.get(type)
  }

  /**
   * Brings the completed list of the quest's kind in line with its status. Kinds with a list
   * decide themselves when a dot is due; the others tell theirs at each call with warn set. The
   * opening weeks are tracked on top of that, by the row's tag and not its type.
   */
  calculateCompleteData(quest: Quest, removed = false, warn = false): void {
    const row = QuestDataMgr.getQuestData(quest.quest_id)
    if (!row) return
    const type: gameconf.QuestType = row.QuestType ?? QuestType.QTNormal
    const tally = this.getCalFunc(type)
    if (tally) tally(quest, removed, warn)
    else if (warn) this.warnOf(quest.quest_id, type)
    if (row.ClientQuestTagType === ClientQuestTagType.KaiFu) this.track(quest, removed, warn)
  }

  private tally(ids: number[], badge: WarningEvent): Tally {
    return (quest, removed, warn) => {
      const place = ids.indexOf(quest.quest_id)
      const isComplete = isDone(quest, removed)
      // Held and complete, or neither, means that nothing changed, so a repeated notice ends here.
      // What remains is either complete but not yet held, which is added, or held but no longer
      // complete, which is taken out.
      if (place >= 0 === isComplete) return
      if (isComplete) ids.push(quest.quest_id)
      else ids.splice(place, 1)
      // At login the list is filled but no one is told.
      if (!warn) return
      GameCore.emitWarning(badge)
      // Compared by identity, so weekly quests, which share this array, are announced under the
      // daily type as well. Listeners get the live array.
      if (ids === this._dailyCompleteIds) GameCore.emit(GameCore.NOTIFY_QUESTCOMPLETE_DATA, QuestType.QTDaily, ids)
    }
  }

  /** The card stays to be had until the server tells that it was taken. */
  private tallyExclusive(quest: Quest, warn: boolean): void {
    if (quest.status !== QUEST_STATUS_COMPLETE) return
    UserDataMgr.heroData.addExclusiveQuest(quest.quest_id)
    if (!warn) return
    GameCore.emitWarning(WarningEvent.illustrated)
    GameCore.emitWarning(WarningEvent.quest_win_lobby)
  }

  private track(quest: Quest, removed: boolean, warn: boolean): void {
    const track = QuestDataMgr.scoreTrack(quest.quest_id)
    // Quests without a score track are not counted.
    if (!track) return
    let ids = this._completKaifu.get(track)
    if (!ids) this._completKaifu.set(track, (ids = new Set()))
    if (isDone(quest, removed)) ids.add(quest.quest_id)
    else ids.delete(quest.quest_id)
    // Told at each call with warn set, whether or not the set changed.
    if (warn) GameCore.emitWarning(WarningEvent.kaifu)
  }

  // Seconds that the client counts

  private initTickQuest(quest: Quest): void {
    const { quest_id: id } = quest
    const condition = QuestDataMgr.getTickCondition(id)
    if (quest.status !== QUEST_STATUS_COMPLETE) {
      if (!condition) return
      // The count raises entries that exist and creates none, so a missing one is added here. It
      // goes to the front because a quest with a single condition is counted by its first entry.
      if (!quest.progress.some(entry => entry.id === condition.ConditionId)) {
        quest.progress.unshift(new gamedef.QuestCondProgress({ id: condition.ConditionId }))
      }
      this._tickQuestMap.set(id, quest)
      return
    }
    const since = quest.complete_status_set_time
    // A completion without a time is taken as today's.
    const isFromToday = !since || DateUtils.isSameDay(since, GameCore.serverTimeStamp)
    if (isFromToday) this._tickQuestMap.delete(id)
    else if (condition) quest.status = QUEST_STATUS_INCOMPLETE
  }

  onTick(): void {
    // Each quest gets its second before the first completion is handled, because handling one
    // takes it out of this map and sends events.
    const done = [...this._tickQuestMap.values()].filter(quest => this.count(quest))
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
    // A quest without conditions, or one that isn't active at the moment, gets no second.
    if (!first || !QuestDataMgr.questConditionIsActive(quest_id)) return false
    // The tick map holds quests with a condition in seconds, so a single condition must be that
    // one. It is raised before it is compared: 1799 becomes 1800 and completes a target of 1800 in
    // the same second.
    if (conditions.length === 1) {
      const entry = progress[0]
      if (!entry) return false
      entry.count++
      return entry.count >= first.Count
    }
    // Counts the conditions met, which needs at most one entry for each condition id; both places
    // that add entries look for an existing one first.
    let met = 0
    for (const condition of conditions) {
      for (const entry of progress) {
        if (entry.id !== condition.ConditionId) continue
        // Compared before the raise, so an entry that reaches its target now is counted as met a
        // second later.
        if (entry.count >= condition.Count) met++
        // Other conditions are left as they are, since their counts come from the server.
        if (QuestDataMgr.conditonIsTick(condition)) entry.count++
      }
    }
    return met === conditions.length
  }
}
