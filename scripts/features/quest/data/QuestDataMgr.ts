/*
 * Turns the quest tables into maps and answers questions about quests from them. init has to run
 * before the lookups; it empties or replaces every map, so it can run again on a new table. The
 * lists come back as they are stored, not as copies, so a caller that sorts or changes one changes
 * it for everybody. The remaining methods sort quests by id, type or time.
 */
import { ClientQuestTagType, QuestConditionTagType } from '#common/GameEnum'
import { append, indexBy } from '#common/tables/indexing'
import { JsonUtil } from '#common/tables/JsonUtil'
import type { QuestConditionConfRow, QuestConfRow, VipJumpConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { gameconf } from '#schema/messages'

/** Every task, reward track and gift that the server counts. */
export class QuestDataMgr {
  static readonly ConfName = 'quest'
  /** The chests of the daily and weekly score; the last one carries the total. */
  static readonly DAILY_SCORE_QUESTIds = [10, 11, 12, 13, 14, 15]
  static readonly WEEKLY_SCORE_QUESTIds = [16, 17, 18, 19, 20, 21]
  static readonly Quest_reward_tomorrow = 372
  static readonly Recuirt_hero_baodi_id1 = 374
  static readonly Recuirt_hero_baodi_id2 = 375
  static readonly Recuirt_card_baodi_id1 = 376
  static readonly Recuirt_card_baodi_id2 = 377
  static readonly Enze_id = 379

  /**
   * Replaced as a whole by init and therefore not readonly, unlike the maps of lists, which are
   * cleared and refilled.
   */
  private static quests = new Map<number, QuestConfRow>()
  private static readonly conditions = new Map<number, QuestConditionConfRow[]>()
  private static readonly types = new Map<number, number[]>()
  private static readonly tags = new Map<number, number[]>()
  static jumpDataMap = new Map<number, VipJumpConfRow>()

  static init(): void {
    const table = QuestDataMgr.GetConfData()
    // append adds to what is there, so without this a second run would list each quest twice.
    for (const lists of [QuestDataMgr.conditions, QuestDataMgr.types, QuestDataMgr.tags]) lists.clear()
    for (const row of table?.QuestConditionConf ?? []) append(QuestDataMgr.conditions, row.QuestId, row)
    // A row without a type is filed under 0. A missing table leaves all maps empty.
    for (const { QuestId, QuestType = 0, ClientQuestTagType: tag } of table?.QuestConf ?? []) {
      append(QuestDataMgr.types, QuestType, QuestId)
      // A tag of 0 counts as none, so such quests are not found by tag.
      if (tag) append(QuestDataMgr.tags, tag, QuestId)
    }
    QuestDataMgr.quests = indexBy(table?.QuestConf, row => row.QuestId)
    QuestDataMgr.jumpDataMap = indexBy(table?.VipJumpConf, row => row.Id)
  }

  static GetConfData() {
    return JsonUtil.get(QuestDataMgr.ConfName)
  }

  static getQuestData(questId: number): QuestConfRow | undefined {
    return QuestDataMgr.quests.get(questId)
  }

  static getQuestCondition(questId: number): QuestConditionConfRow[] | undefined {
    return QuestDataMgr.conditions.get(questId)
  }

  /**
   * The first in the order of the table, or null for a quest without conditions.
   */
  static getQuestFirstCondition(questId: number): QuestConditionConfRow | null {
    return QuestDataMgr.conditions.get(questId)?.[0] ?? null
  }

  static getQuestTargetCondition(questId: number, conditionId: number): QuestConditionConfRow | null | undefined {
    const conditions = QuestDataMgr.conditions.get(questId)
    // Null says that the quest has no conditions at all, undefined that none has this id; a caller
    // has to allow for both.
    return conditions ? conditions.find(row => row.ConditionId === conditionId) : null
  }

  static getQuestIdsByType(type: gameconf.QuestType): number[] | undefined {
    return QuestDataMgr.types.get(type)
  }

  static getQuestIdsByClientTag(tag: ClientQuestTagType): number[] | undefined {
    return QuestDataMgr.tags.get(tag)
  }

  /** The condition that advances by itself, one a second. */
  static getTickCondition(questId: number): QuestConditionConfRow | undefined {
    return QuestDataMgr.conditions.get(questId)?.find(QuestDataMgr.conditonIsTick)
  }

  static conditonIsTick(condition: QuestConditionConfRow): boolean {
    // Conditions without tags do not tick.
    return condition.ClientTags?.includes(QuestConditionTagType.tick) ?? false
  }

  static isSpecifyDailyQuest(questId: number): boolean {
    return QuestDataMgr.DAILY_SCORE_QUESTIds.includes(questId)
  }

  static isSpecifyWeeklyQuest(questId: number): boolean {
    return QuestDataMgr.WEEKLY_SCORE_QUESTIds.includes(questId)
  }

  /**
   * True also for ids that are not in the table, as only the two lists are asked.
   */
  static isNotSpecifyQuest(questId: number): boolean {
    return !QuestDataMgr.isSpecifyDailyQuest(questId) && !QuestDataMgr.isSpecifyWeeklyQuest(questId)
  }

  static isCommonDailyQuest({ QuestId, QuestType }: QuestConfRow): boolean {
    // The score chests are left out by id, even where their type is daily.
    return QuestType === gameconf.QuestType.QTDaily && QuestDataMgr.isNotSpecifyQuest(QuestId)
  }

  static questConditionIsActive(questId: number): boolean {
    const row = QuestDataMgr.getQuestData(questId)
    // An unknown quest is never active.
    if (!row) return false
    // Server time is in seconds and dates count in milliseconds.
    const now = GameCore.serverTimeStamp * 1000
    const { CondStartTime: start, CondEndTime: end } = row
    // An unreadable date bounds nothing.
    const isBefore = !!start && now < +DateUtils.stringFormatToDate(start)
    // Both ends belong to the period, and a missing one leaves that side open. With an end at
    // 5000, a now of 5000 is still active and 6000 is not.
    return !isBefore && !(end && now > +DateUtils.stringFormatToDate(end))
  }

  /** The score that an opening-weeks quest feeds, or that its chest counts; 0 for all others. */
  static scoreTrack(questId: number): number {
    return (
      QuestDataMgr.getQuestData(questId)?.QuestScoreId ||
      (QuestDataMgr.getQuestFirstCondition(questId)?.Param?.[0] ?? 0)
    )
  }

  /**
   * 0 stands for no quest, both outside WeGame and when none has the tag. Of several the first in
   * the table is taken.
   */
  static getWeGameQuest(): number {
    if (!GameCore.isWegame) return 0
    return QuestDataMgr.getQuestIdsByClientTag(ClientQuestTagType.QuestWegame)?.[0] ?? 0
  }
}
