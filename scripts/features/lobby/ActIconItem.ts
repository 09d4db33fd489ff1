import { DateUtils } from '#common/DateUtils'
import { GameCore } from '#core/GameCore'
import { Component, type Label } from '#engine'

/** The icon of something that ends: it counts down and leaves. */
export class ActIconItem extends Component {
  label!: Label
  private _endTime = 0

  get endTime(): number {
    return this._endTime
  }

  /** In server seconds. The icon hides itself; whoever owns it shows it. */
  set endTime(endTime: number) {
    this._endTime = endTime
    GameCore.off(GameCore.SECOND_TICK, this.onTick, this)
    if (endTime > GameCore.serverTimeStamp) GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    else this.node.active = false
  }

  private onTick(): void {
    const left = this._endTime - GameCore.serverTimeStamp
    if (left > 0) this.label.text = DateUtils.countdownFormatToDate(left)
    else this.endTime = 0
  }

  override onDestroy(): void {
    GameCore.removeAll(this)
  }
}
