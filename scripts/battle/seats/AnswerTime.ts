import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { Component, type Node } from '#engine'

/** A strip that shrinks while the server waits for an answer. */
export abstract class AnswerTime extends Component {
  /** Rides on the end of the strip. */
  label!: Node
  protected _timeTotal = 0
  protected _isCounting = false
  private _progressWidth = 0
  private startedAt = 0

  protected abstract get strip(): Node

  override onLoad(): void {
    this._progressWidth = this.strip.width
  }

  /** Counts whenever the server waits for the role. */
  follow(role: RoleData): void {
    role.timebar = this
    role.on('wait', this.showCountDown, this)
    role.on('waitOver', this.hide, this)
  }

  showCountDown(seconds: number): void {
    if (seconds <= 0) {
      this.hide()
      return
    }
    this._timeTotal = seconds
    this.startedAt = BattleMgr.clock.heard
    this._isCounting = true
    this.node.active = true
  }

  hide(): void {
    if (!this._isCounting) return
    this._isCounting = false
    this.node.active = false
    this._timeTotal = 0
  }

  /** By the clock: the server waits no longer for who watched an animation first, or another page. */
  protected get secondsLeft(): number {
    return this._timeTotal - (BattleMgr.clock.now - this.startedAt) / 1000
  }

  override update(): void {
    if (!this._isCounting) return
    const { secondsLeft, strip, label } = this
    if (secondsLeft <= 0) {
      this.node.emit('over')
      if (this.alive) this.hide()
      return
    }
    strip.width = this._progressWidth * (secondsLeft / this._timeTotal)
    label.x = strip.x + strip.width - 1
    label.y = 0
  }
}
