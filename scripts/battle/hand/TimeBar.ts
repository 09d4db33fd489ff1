import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/RoleData'
import { words_ch } from '#common/words_ch'
import { Component, type Label, type Node, register, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type Shake, tweenShake } from '#ui/view/tweens'

/** In whole seconds */
const hurry = 5

/**
 * The player's own countdown. Its node gets 'show' (whether the ask is skipped by itself) and 'hide' when a running one
 * ends.
 */
export class TimeBar extends Component {
  progressImg!: Sprite
  /** Rides on the end of the strip. */
  label!: Node
  seconds: Label | null = null
  descLabel: Label | null = null
  enableShake = false
  private _timeTotal = 0
  private _startedAt = 0
  private _isCounting = false
  private pausedAt = 0
  private _progressWidth = 0
  private _lastTimeRemain = 0
  private shake: Shake | null = null

  override onLoad(): void {
    this._progressWidth = this.node.width
    BattleMgr.on(BattleMgr.NOTIFY_PAUSE, this.pause, this)
  }

  /** Counts whenever the server waits for the role. */
  follow(role: RoleData): void {
    role.on('wait', this.showCountDown, this)
    role.on('waitOver', this.hide, this)
  }

  private pause(isPaused: boolean): void {
    const now = performance.now() - WebSocketMgr.instance.delay
    if (this.pausedAt) this._startedAt += now - this.pausedAt
    this.pausedAt = isPaused ? now : 0
  }

  showCountDown(seconds: number, autoSkip = false): void {
    this._lastTimeRemain = 0
    this.pausedAt = 0
    if (seconds > 0) {
      this._timeTotal = seconds
      this._startedAt = performance.now() - WebSocketMgr.instance.delay
      this._isCounting = true
      this.node.active = true
      this.node.emit('show', autoSkip)
    } else this.hide()
    if (!this.descLabel) return
    this.descLabel.node.active = autoSkip
    this.descLabel.text = words_ch.autoSkipDesc
  }

  hide(): void {
    if (!this._isCounting) return
    this._isCounting = false
    this.node.active = false
    this._timeTotal = 0
    this._lastTimeRemain = 0
    this.stopShake()
    this.node.emit('hide')
  }

  /** By the clock: the server waits no longer for who watched an animation first, or another page. */
  override update(): void {
    if (!this._isCounting || this.pausedAt) return
    const left = this._timeTotal - (performance.now() - this._startedAt) / 1000
    if (left <= 0) {
      this.hide()
      return
    }
    const strip = this.progressImg.node
    strip.width = (this._progressWidth || this.node.width) * (left / this._timeTotal)
    this.label.x = strip.x + strip.width - 1
    this.label.y = 0
    const remain = Math.trunc(left)
    this.colour(remain)
    if (this.seconds) this.seconds.text = String(remain)
  }

  private colour(remain: number): void {
    const colour = remain > this._timeTotal >> 1 ? 'blue' : remain > hurry ? 'yellow' : 'red'
    this.progressImg.picture = `battle/operate/timebar_${colour}`
    if (colour !== 'red' || !this.enableShake || remain === this._lastTimeRemain) return
    this._lastTimeRemain = remain
    this.stopShake()
    this.shake = tweenShake(this.node, 1, 0.01 * (remain + 1))
  }

  private stopShake(): void {
    if (!this.shake) return
    this.shake._tween.stop()
    this.node.x = this.shake.posx
    this.node.y = this.shake.posy
    this.shake = null
  }

  override onDestroy(): void {
    BattleMgr.removeAll(this)
    this.stopShake()
  }
}
register('TimeBar', TimeBar)
