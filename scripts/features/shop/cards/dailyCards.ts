/*
 * Gives the week and the month card one common shape, so that a single panel can show, sell and
 * claim either. The state lives in UserDataMgr.activityData and is read through getters at each
 * access, so nothing here has to be refreshed when the server sends an update.
 */
import type { ItemPair } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** A card that brings something on each day for which it was bought. */
export interface DailyCard {
  /** Its row in the shop. */
  shopId: number
  /**
   * The full length, shown while the card is not running; daysLeft takes its place once it is.
   */
  days: number
  readonly rewards: readonly ItemPair[]
  readonly isRunning: boolean
  readonly daysLeft: number
  readonly isClaimedToday: boolean
  /** In server seconds. */
  readonly expires: number
  claim(): void
}

export const weekCard: DailyCard = {
  shopId: 104,
  days: 7,
  get rewards() {
    return GameCore.globalData.WeekCardDailyReward
  },
  get isRunning() {
    return UserDataMgr.activityData.isWeekActive
  },
  get daysLeft() {
    return UserDataMgr.activityData.getRemainWeekDay()
  },
  get isClaimedToday() {
    return UserDataMgr.activityData.isTodayWeekReward
  },
  // Without card info this is 0, which the panel's tick treats as run out.
  get expires() {
    return UserDataMgr.activityData.weekinfo?.expire_time ?? 0
  },
  // Only sends the request; the panel repaints when the card update arrives.
  claim: () => WebSocketMgr.instance.ReqGetWeekCardReward(),
}

export const monthCard: DailyCard = {
  shopId: 105,
  days: 30,
  get rewards() {
    return GameCore.globalData.MonthCardDailyReward
  },
  get isRunning() {
    return UserDataMgr.activityData.isMonthActive
  },
  get daysLeft() {
    return UserDataMgr.activityData.getRemainMonthDay()
  },
  get isClaimedToday() {
    return UserDataMgr.activityData.isTodayMonthReward
  },
  get expires() {
    return UserDataMgr.activityData.monthinfo?.expire_time ?? 0
  },
  claim: () => WebSocketMgr.instance.ReqGetMonthCardReward(),
}
