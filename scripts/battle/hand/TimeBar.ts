/*
 * Shows the countdown as a coloured bar with whole seconds and shakes it near the end. AnswerTime
 * does the counting; each update reads the time left from it, and showCountDown and hide extend
 * its start and end. The picture and the last second shaken are remembered, so that effects do not
 * repeat at every frame.
 */
import { AnswerTime } from '#battle/seats/AnswerTime'
import { words_ch } from '#common/texts/words_ch'
import type { Label, Node, Sprite } from '#engine'
import { type Shake, tweenShake } from '#ui/motion/tweens'

const hurrySeconds = 5

/**
 * The player's own countdown. Its node gets 'show' (whether the ask is skipped by itself), 'hurry' when little is left,
 * 'over' when nothing is, and 'hide' when a running one ends.
 */
export class TimeBar extends AnswerTime {
  progressImg!: Sprite
  seconds: Label | null = null
  descLabel: Label | null = null
  enableShake = false
  private _lastTimeRemain = 0
  private shake: Shake | null = null

  protected override get strip(): Node {
    return this.progressImg.node
  }

  override showCountDown(seconds: number, autoSkip = false): void {
    this._lastTimeRemain = 0
    super.showCountDown(seconds)
    if (seconds > 0) this.node.emit('show', autoSkip)
    if (!this.descLabel) return
    this.descLabel.node.active = autoSkip
    this.descLabel.text = words_ch.autoSkipDesc
  }

  override hide(): void {
    // Keeps 'hide' from being sent for a countdown that is not running.
    if (!this._isCounting) return
    super.hide()
    this._lastTimeRemain = 0
    this.stopShake()
    this.node.emit('hide')
  }

  override update(): void {
    super.update()
    if (!this._isCounting) return
    const remain = Math.trunc(this.secondsLeft)
    this.colour(remain)
    if (this.seconds) this.seconds.text = String(remain)
  }

  private colour(remain: number): void {
    // Of 20 seconds, 11 and more are blue, 10 to 6 yellow and the rest red.
    const colour = remain > this._timeTotal >> 1 ? 'blue' : remain > hurrySeconds ? 'yellow' : 'red'
    const picture = `battle/operate/timebar_${colour}`
    // Sent only as the picture turns red.
    if (colour === 'red' && picture !== this.progressImg.picture) this.node.emit('hurry')
    this.progressImg.picture = picture
    // At most one shake for each whole second.
    if (colour !== 'red' || !this.enableShake || remain === this._lastTimeRemain) return
    this._lastTimeRemain = remain
    this.stopShake()
    this.shake = tweenShake(this.node, 1, 0.01 * (remain + 1))
  }

  private stopShake(): void {
    if (!this.shake) return
    // Put back where it stood, or the shakes would add up.
    this.shake._tween.stop()
    this.node.x = this.shake.posx
    this.node.y = this.shake.posy
    this.shake = null
  }

  override onDestroy(): void {
    this.stopShake()
  }
}
