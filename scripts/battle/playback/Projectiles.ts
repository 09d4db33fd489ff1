/*
 * Sends an animated projectile across the layer from one world point to another and reports once
 * when it has arrived. `playBallistic` picks the flight by type; apart from the direct line, which
 * runs its own tween, the flights share `playStreakLine`, which hands the movement to
 * `StreakComp`. World points are turned into the layer's space before anything moves. Where
 * nothing can be shown, `done` still runs at once, so that whoever waits for the arrival goes on.
 */
import { BallisticAnimateType } from '#common/GameEnum'
import { type Point, tween } from '#engine'
import { type Done, finish } from '#ui/controls/HandlerData'
import { EffectPlayer } from './EffectPlayer'
import { messageHold } from './messageHold'
import { StreakComp } from './StreakComp'

type Shot = (from: Point, to: Point, done?: Done) => void

/** What flies from whoever acts to his targets. Places are in world space. */
export class Projectiles extends EffectPlayer {
  private readonly path_magicball = 'battle/magicball/magic_ball'
  private readonly path_arcaneball = 'battle/arcaneball/arcaneball'
  private readonly path_fireball = 'battle/fireball/fireball'
  private readonly path_streakhand = 'battle/hand_streak/hand_streak'
  private readonly path_blackfire = 'battle/blackfireball/blackfireball'
  private readonly path_normalLine = 'battle/attackline/attackline'

  /**
   * Arrow functions keep `this`, since `playBallistic` calls the entry as a bare function. A type
   * without an entry, such as 0, counts as no projectile.
   */
  private readonly ballisticHandlerMap: Partial<Record<number, Shot>> = {
    [BallisticAnimateType.Magic]: (...way) => this.playMagicBall(...way),
    [BallisticAnimateType.Common]: (...way) => this.playDirectLine(...way),
    [BallisticAnimateType.FireBall]: (...way) => this.playFireBall(...way),
    [BallisticAnimateType.Hand]: (...way) => this.playStreakHand(...way),
    [BallisticAnimateType.Arcane]: (...way) => this.playArcaneBall(...way),
    [BallisticAnimateType.BlackFire]: (...way) => this.playBlackBall(...way),
  }

  playBallistic(type: number, from: Point, to: Point, done: Done = null): void {
    const shot = this.ballisticHandlerMap[type]
    // While messages are skipped nothing flies, but the arrival is still reported, synchronously.
    if (shot && !messageHold.isSkipped) shot(from, to, done)
    else finish(done)
  }

  /** Shows who is meant: it flies there and stays for as long again. */
  playDirectLine(from: Point, to: Point, done: Done = null): void {
    const start = this.layer?.toLocal(from.x, from.y)
    const line = messageHold.isSkipped ? null : this.lasting(this.layer, this.path_normalLine, { at: start })
    if (!this.layer || !line) {
      finish(done)
      return
    }
    // 0.4 s of flight and 0.4 s of rest: `done` comes after 0.8 s.
    tween(line.node)
      .to(0.4, this.layer.toLocal(to.x, to.y))
      .wait(0.4)
      .call(() => {
        line.node.destroy()
        finish(done)
      })
      .start()
  }

  playMagicBall(from: Point, to: Point, done: Done = null): void {
    this.playStreakLine(this.path_magicball, from, to, done)
  }

  playArcaneBall(from: Point, to: Point, done: Done = null): void {
    this.playStreakLine(this.path_arcaneball, from, to, done)
  }

  playFireBall(from: Point, to: Point, done: Done = null): void {
    this.playStreakLine(this.path_fireball, from, to, done, true, false)
  }

  playStreakHand(from: Point, to: Point, done: Done = null): void {
    this.playStreakLine(this.path_streakhand, from, to, done, true, false)
  }

  playBlackBall(from: Point, to: Point, done: Done = null): void {
    this.playStreakLine(this.path_blackfire, from, to, done, true, false)
  }

  /**
   * The flight takes 0.5 s without delay. `done` runs on landing and does not wait for the impact
   * animation.
   */
  private playStreakLine(path: string, from: Point, to: Point, done: Done, turnHead = false, curved = true): void {
    const shot = this.lasting(this.layer, path)
    if (!this.layer || !shot) {
      finish(done)
      return
    }
    const start = this.layer.toLocal(from.x, from.y)
    const end = this.layer.toLocal(to.x, to.y)
    const land = () => {
      shot.node.destroy()
      // The landing may come after the player has ended; then no new effect may be put on the
      // layer.
      if (this.isLive) this.once(this.layer, path, { animation: 'impact', at: end })
      finish(done)
    }
    shot.node.add(StreakComp).startTween(start, end, 0.5, 0, land, turnHead, curved)
  }
}
