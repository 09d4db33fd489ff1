/*
 * Keeps the player's cards and personal shops, and answers what the red dots, windows and lobby
 * buttons ask about them and about the activity quests. The quests of the first days are grouped
 * once by init, which needs the quest tables; other quest lists are looked up at each call.
 * Storing a card emits its warning, and onTick emits the daily ones when the date changes, so that
 * listeners read the new state.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import type { QuestConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { sevenDayChests } from './sevenDayChests'

const { QuestType } = gameconf

/** Both kinds have the same fields. */
type Card = gamedef.WeekCard | gamedef.MonthCard

/** Red dots that depend on the day. */
const dailyDots = [WarningEvent.signin, WarningEvent.sevenDay, WarningEvent.actWeekCard, WarningEvent.actMonthCard]

const questsOf = (type: gameconf.QuestType) => QuestDataMgr.getQuestIdsByType(type) ?? []
const isComplete = (questId: number) => UserDataMgr.questData.questIsComplete(questId)

/** Week and month card, offers for this player only, and the quests of the first days. */
export class UserActivityData {
  weekinfo: gamedef.WeekCard | null = null
  monthinfo: gamedef.MonthCard | null = null
  specialSuperDailyShop: gamedef.PersonalShop | null = null
  tiggerGiftShop: gamedef.PersonalShop | null = null
  private sevenDays = new Map<number, QuestConfRow[]>()
  /**
   * Start of the day that onTick saw last. The 0 makes the first tick emit the dots.
   */
  private midnight = 0

  init(): void {
    // Starts from an empty map, so that another login does not list the quests twice.
    this.sevenDays = new Map()
    // The reversed copy sets the order of the days and of the quests in each: ids 1, 2, 3 with
    // days 1, 2, 2 give the days 2, 1.
    for (const id of questsOf(QuestType.QTNewbie).toReversed()) {
      const quest = QuestDataMgr.getQuestData(id)
      const day = quest?.RewardReqMinCreateRoleDay
      if (!quest || !day) continue
      const quests = this.sevenDays.get(day) ?? []
      // Done before the score is checked, so a day whose quests all lack a score still exists,
      // with an empty list.
      this.sevenDays.set(day, quests)
      if (quest.NewbieScore) quests.push(quest)
    }
  }

  // Week and month card

  updateWeekInfo(card: gamedef.WeekCard | null): void {
    // Stored before the warning goes out, because whoever answers the warning reads this field.
    this.weekinfo = card
    GameCore.emitWarning(WarningEvent.actWeekCard)
  }

  updateMonthInfo(card: gamedef.MonthCard | null): void {
    this.monthinfo = card
    GameCore.emitWarning(WarningEvent.actMonthCard)
  }

  get isWeekActive(): boolean {
    return !!this.weekinfo?.active_time
  }

  get isMonthActive(): boolean {
    return !!this.monthinfo?.active_time
  }

  getRemainWeekDay(): number {
    return this.remainingDays(this.weekinfo)
  }

  getRemainMonthDay(): number {
    return this.remainingDays(this.monthinfo)
  }

  private remainingDays(card: Card | null): number {
    if (!card?.active_time) return 0
    // Counted from today's midnight, so the number holds for the whole day: an end 2.5 days after
    // midnight gives 2. A card that ran out would give a negative number, which becomes 0.
    return Math.max(0, Math.floor((card.expire_time - DateUtils.getDateZero(GameCore.serverTimeStamp)) / daySeconds))
  }

  get isTodayWeekReward(): boolean {
    return this.claimedToday(this.weekinfo)
  }

  get isTodayMonthReward(): boolean {
    return this.claimedToday(this.monthinfo)
  }

  /**
   * Compares dates, not hours passed: a claim at 23:59 no longer counts two minutes later. A
   * missing card or a time of 0 means not claimed.
   */
  private claimedToday(card: Card | null): boolean {
    const last = card?.last_get_reward_time
    return !!last && DateUtils.getDateZero(last) >= DateUtils.getDateZero(GameCore.serverTimeStamp)
  }

  /** The server tells of a new day when its own begins, which may be a second before this one. */
  onTick(): void {
    const midnight = DateUtils.getDateZero(GameCore.serverTimeStamp)
    // All ticks of one day share the same midnight, so the dots go out once a day.
    if (midnight === this.midnight) return
    this.midnight = midnight
    for (const dot of dailyDots) GameCore.emitWarning(dot)
  }

  // First recharge and the gift that comes up by chance

  private get rechargeIsOpen(): boolean {
    return UserDataMgr.instance.checkIsFunctionOpen(FunctionId.FIRST_CHARGE_BONUS)
  }

  /** The shop item on offer, else -1. */
  hasTiggerGift(): number {
    if (!this.tiggerGiftShop || !this.rechargeIsOpen) return -1
    // Object.entries lists whole-number keys in rising order, whatever order they were added in,
    // so the lowest item id that fits wins.
    const offers = Object.entries(this.tiggerGiftShop.shop_items)
    const now = GameCore.serverTimeStamp
    // An end_time of 0 means no end. An offer still counts in the second that it ends.
    const offer = offers.find(([, { left_count, end_time }]) => left_count && (!end_time || end_time >= now))
    return offer ? Number(offer[0]) : -1
  }

  get fisrtChargeQuestId(): number[] {
    return questsOf(QuestType.QTFirstRecharge)
  }

  get isShowFirstRecharge(): boolean {
    const { questData } = UserDataMgr
    const left = this.fisrtChargeQuestId.some(id => !questData.questIsRewarded(id))
    return (left || questData.firstCargeCompleteIds.length > 0) && this.rechargeIsOpen
  }

  /** The player has recharged. */
  get isActiveFirstCharge(): boolean {
    const { questData } = UserDataMgr
    // A rewarded quest can be the only trace of the recharge, when no complete ids are left, so
    // both are asked.
    const rewarded = this.fisrtChargeQuestId.some(id => questData.questIsRewarded(id))
    return rewarded || questData.firstCargeCompleteIds.length > 0
  }

  // The first seven days

  get sevenLoginQuestIds(): number[] {
    return questsOf(QuestType.QTNewbieSignIn)
  }

  get sevenDayDailyTaskQuestIds(): number[] {
    return questsOf(QuestType.QTNewbie)
  }

  getSevenDailyDays(): number[] {
    return [...this.sevenDays.keys()]
  }

  getSevenDailyQuestData(day: number): QuestConfRow[] | undefined {
    return this.sevenDays.get(day)
  }

  get isSevenLoginRed(): boolean {
    return this.sevenLoginQuestIds.some(isComplete)
  }

  get isSevenSorceActRed(): boolean {
    return sevenDayChests().some(isComplete)
  }

  isSevenDayRedByDay(day: number): boolean {
    // A day without a group counts as having nothing to claim.
    return this.sevenDays.get(day)?.some(quest => isComplete(quest.QuestId)) ?? false
  }

  /** Quests of a day count once the player's account is that old. */
  get isSevenDailyDayRed(): boolean {
    const created = GameCore.myUserData.baseInfo?.complete_info_time ?? 0
    const age = DateUtils.getNaturalDayGap(created, GameCore.serverTimeStamp)
    // An account made at 22:01 has age 1 at 00:01 the next day: quests of day 1 count, those of
    // day 2 do not. Chests carry no day and count at any age.
    return this.isSevenSorceActRed || this.getSevenDailyDays().some(day => day <= age && this.isSevenDayRedByDay(day))
  }

  get isLevelGiftRed(): boolean {
    return questsOf(QuestType.QTExpLevel).some(isComplete)
  }

  /**
   * Empties the groups of the first days too, so init has to run again before they are asked for.
   */
  clear(): void {
    this.weekinfo = null
    this.monthinfo = null
    this.specialSuperDailyShop = null
    this.tiggerGiftShop = null
    this.sevenDays.clear()
  }
}
