import { BattleMgr } from '#battle/state/BattleMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import type { Label } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Heroes are banned or chosen while the seconds run. */
export abstract class PickWindow extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override isTimed = true
  override black = 'popup/bg/bg/spriteFrame'
  titleLabel!: Label
  countdownLabel!: NumLabel
  bgImg!: RuntimeImg
  /** Further turns of the same choice open the window again. */
  protected goesOn = false
  private _countdown = 0
  private timeLeft = () => 0

  override onLoad(): void {
    this.bgImg.load('popup/bg_match')
  }

  protected followClock(): void {
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
  }

  /** All who choose together see the same time. */
  protected countFor(ask: object, seconds = 0): void {
    this.timeLeft = () => BattleMgr.clock.left(ask, seconds)
    this._countdown = this.timeLeft()
    this.countdownLabel.num = this._countdown
  }

  /** The first second counts double: the ask was on its way. */
  private onSecond(): void {
    if (BattleMgr.clock.isStopped) return
    // Who paints for long misses seconds.
    this._countdown = Math.min(this._countdown, this.timeLeft() + 1)
    this.countdownLabel.num = this._countdown
    if (this._countdown > 0) this._countdown--
    else this.timeIsUp()
  }

  /** Every second from then on. */
  protected abstract timeIsUp(): void

  /** The next choice begins with new offers, and the gods who take their seats now are heard. */
  override handleClose(byUser?: boolean): void {
    AudioMgr.inst.stopEffect()
    if (!this.goesOn) BattleMgr.instance?.clearAskInfo()
    super.handleClose(byUser)
  }
}
