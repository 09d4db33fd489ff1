/*
 * Tells whether a punishment still runs and shows it over a start button. Both read the remaining
 * time from UserDataMgr at the moment of the call, so the countdown moves on only when
 * showPunishment is called again.
 */
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'

/** What lies over a start button. */
export interface PunishView {
  punishTip: Node
  punishLabel: RichText
  punishCountdown: Label
}

export const isPunished = () => UserDataMgr.instance.punishRemain > 0

/** How long the player is punished for refused matches. */
export function showPunishment({ punishTip, punishLabel, punishCountdown }: PunishView, startBtn: CommonBtn): void {
  punishTip.active = isPunished()
  // The button's own words go while the notice lies over them, and come back with its end.
  startBtn.labelActive = !punishTip.active
  if (!punishTip.active) return
  punishLabel.text = words_ch.ladder_punish_tips
  punishCountdown.text = DateUtils.countdownFormatToMinutes(UserDataMgr.instance.punishRemain, false)
}
