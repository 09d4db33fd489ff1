import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { Component, type Label } from '#engine'

/** An icon of something that ends: it says how much time is left, and goes when it is over. */
export class ActIconItem extends Component {
  label!: Label
  private _endTime = 0

  get endTime(): number {
    return this._endTime
  }

  /** By the server's clock; infinite for what stays. */
  set endTime(seconds: number) {
    GameCore.removeAll(this)
    this._endTime = seconds
    GameCore.on(GameCore.SECOND_TICK, this.tick, this)
    this.tick()
  }

  private tick(): void {
    const left = this._endTime - GameCore.serverTimeStamp
    if (left > 0) this.label.text = Number.isFinite(left) ? DateUtils.countdownFormatToDate(left) : ''
    else {
      this.node.active = false
      GameCore.removeAll(this)
    }
  }
}
