import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { hourSeconds, minuteSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { Component, Label } from '#engine'

/** How long the player keeps something; what is his for good has no such line. */
export class ExpiryLabel extends Component {
  private time = 0

  /** In seconds of the server; 0 for none. */
  set expireTime(time: number) {
    this.time = time
    GameCore.removeAll(this)
    this.onTick()
    if (this.node.active) GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
  }

  private onTick(): void {
    const left = this.time - GameCore.serverTimeStamp
    this.node.active = left > 0
    if (left <= 0) GameCore.removeAll(this)
    else {
      // What was lent for seven days a moment ago stays for seven days.
      const told = left > hourSeconds ? Math.ceil(left / minuteSeconds) * minuteSeconds : left
      this.node.need(Label).text = StringUtils.Format(words_ch.book_expireTime, DateUtils.timeRemainDesc(told))
    }
  }
}
