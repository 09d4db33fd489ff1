import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'

const { dots_due, dots_old } = LocalDataMgr
const { signin, shopDailySign, dailyCards } = WarningEvent
/** Each day has a present of its own there. */
const daily: readonly number[] = [signin, shopDailySign, dailyCards]

/** Among many red dots those of today come first: what called already when the player left on another day is small. */
export function markToday(dots: readonly WarningComponent[]): void {
  const today = DateUtils.getDateZero(GameCore.serverTimeStamp)
  const [day, ...before] = LocalDataMgr.readArrayValue(dots_due, true)
  const due = dots.filter(({ isDue }) => isDue).map(({ warningType }) => warningType)
  // What was looked at since then calls anew.
  const old = (
    day === today ? LocalDataMgr.readArrayValue(dots_old, true) : before.filter(type => !daily.includes(type))
  ).filter(type => due.includes(type))
  LocalDataMgr.writeArrayValue(dots_old, old, true)
  LocalDataMgr.writeArrayValue(dots_due, [today, ...due], true)
  for (const dot of dots) dot.isOld = old.includes(dot.warningType)
}
