import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'

/** Days of the player's role: the one on which it was made is the first, the next begins at midnight. */
export function roleDay(): number {
  const made = GameCore.myUserData.baseInfo?.complete_info_time ?? 0
  return 1 + DateUtils.getNaturalDayGap(made, GameCore.serverTimeStamp)
}

/** A role gets older at midnight, with no word from the server: calls back then, until `target` is removed. */
export function onNextRoleDay(callback: () => void, target: object): void {
  let day = roleDay()
  GameCore.on(
    GameCore.SECOND_TICK,
    () => {
      if (day === roleDay()) return
      day = roleDay()
      callback()
    },
    target,
  )
}
