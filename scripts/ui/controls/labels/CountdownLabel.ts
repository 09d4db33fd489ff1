import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { Component, type Label } from '#engine'

/** How long a tile's card or god is still lent. */
export class CountdownLabel extends Component {
  countdownLabel!: Label
  private time = 0

  /** In seconds of the server; 0 for what is not lent. */
  get expireTime(): number {
    return this.time
  }
  set expireTime(time: number) {
    this.time = time
    this.node.active = time !== 0
    if (time) GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    else GameCore.removeAll(this)
    this.onTick()
  }

  private onTick(): void {
    this.countdown = this.time - GameCore.serverTimeStamp
  }

  set countdown(seconds: number) {
    this.countdownLabel.text = seconds > 0 ? DateUtils.timeRemainDesc(seconds) : ''
  }
}
