import { GameCore } from '#core/GameCore'
import type { UserPart } from '#core/UserDataMgr'

/** Whoever refuses matches that were found has to wait for the next one, each time longer. */
export class UserPunishData implements UserPart {
  private ladderCancleCount = 0
  private punishEndTime = 0

  clear(): void {
    this.ladderCancleCount = 0
    this.punishEndTime = 0
  }

  updatePunishData(cancelCount: number, endTime: number): void {
    this.ladderCancleCount = cancelCount
    this.punishEndTime = endTime
    GameCore.emit(GameCore.NOTIFY_PUNISH_DATA)
  }

  get punishRemain(): number {
    return this.punishEndTime - GameCore.serverTimeStamp
  }

  /** What one more cancel would cost, in seconds. */
  getNextPunishTime(): number {
    const punishments = GameCore.globalData?.MatchCancelPunish ?? []
    const next = this.ladderCancleCount + 1
    const last = punishments.at(-1)
    const row = last && next > last.CancelTimes ? last : punishments.find(one => one.CancelTimes === next)
    return row?.Time ?? 0
  }
}
