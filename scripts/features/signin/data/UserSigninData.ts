import { WarningEvent } from '#common/GameEnum'
import type { GlobalConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { type cmsg, gamedef } from '#schema/messages'

/** The player's sign-ins of the month. */
export class UserSigninData {
  signData: gamedef.MonthSignInData | null = null
  consecutive_sign_in_days = 0

  /** The month's rewards, kept for the next opening of the window. */
  signinConfData: cmsg.CRespSignInList.DayReward[] | null = null
  currentMonth = 0

  /** Numbers of signed days that bring an extra reward. */
  get signCounts(): number[] {
    return [...new Set(GameCore.globalData.TotalSignInReward.map(row => row.SignInCount))]
  }

  private get days(): gamedef.DaySignInData[] {
    return Object.values(this.signData?.day_sign_in_datas ?? {})
  }

  get signedCount(): number {
    return this.days.length
  }

  getSignCountThisMonth(): number {
    return this.signedCount
  }

  /** Once per local day, also from one month to the next. */
  get canSigninToday(): boolean {
    if (!this.signData) return false
    return DateUtils.getDateZero(GameCore.serverTimeStamp) > DateUtils.getDateZero(this.signData.last_sign_time)
  }

  get hasCountreward(): boolean {
    return this.signCounts.some(count => count <= this.signedCount && !this.getSignCountReward(count))
  }

  /** 0 while unclaimed. */
  getSignCountReward(count: number): number {
    return this.signData?.sign_in_count_rewards[count] ?? 0
  }

  /** The server tells it at the first login of a month, and at midnight to those who are there. */
  beginMonth(data: gamedef.MonthSignInData | null): void {
    this.signData = data
    // Its calendar comes with the next answer.
    this.currentMonth = 0
    GameCore.emitWarning(WarningEvent.signin)
    GameCore.emit(GameCore.NOTIFY_SIGNINDATA)
  }

  updateSigninCountreward(count: number): void {
    if (this.signData) this.signData.sign_in_count_rewards[count] = count
    GameCore.emitWarning(WarningEvent.signin)
  }

  updateDaySignData(day: gamedef.DaySignInData): void {
    if (this.signData) this.signData.day_sign_in_datas[day.day] = day
    GameCore.emitWarning(WarningEvent.signin)
  }

  // Sign-ins made up for

  get buqianCount(): number {
    return this.days.filter(day => day.sign_type === gamedef.SignInType.SIGN_IN_TYPE_MAKE_UP).length
  }

  /** What the next one costs. */
  getBuqianReqData(done: number): GlobalConfRow['MakeUpSignInReq'][number] | undefined {
    const costs = GameCore.globalData.MakeUpSignInReq
    return done + 1 >= costs.length ? costs.at(-1) : costs.find(row => row.SignInDay === done + 1)
  }

  clear(): void {
    this.signData = null
  }

  forgetPlayer(): void {
    this.consecutive_sign_in_days = 0
  }
}
