/*
 * Covers a start button with a countdown while a punishment lasts. It reads the remaining time at
 * the moment of the call, so updateView must be called again for the countdown to move.
 */
import { DateUtils } from '#common/DateUtils'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type RichText, register } from '#engine'
import type { CommonBtn } from '#ui/controls/CommonBtn'

/** Over a start button: how long the player is punished for refused matches. */
export class PunishTip extends Component {
  startBtn!: CommonBtn
  punishLabel!: RichText
  punishCountdown!: Label

  static get isPunished(): boolean {
    return UserDataMgr.instance.punishRemain > 0
  }

  updateView(): void {
    const { isPunished } = PunishTip
    this.node.active = isPunished
    // Button label and tip take turns. At a remainder of 0 the label returns.
    this.startBtn.labelActive = !isPunished
    if (!isPunished) return
    this.punishLabel.text = words_ch.ladder_punish_tips
    this.punishCountdown.text = DateUtils.countdownFormatToMinutes(UserDataMgr.instance.punishRemain, false)
  }
}
register('PunishTip', PunishTip)
