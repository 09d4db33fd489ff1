import { messageHold } from '#battle/state/messageHold'
import { BallisticAnimateType } from '#common/GameEnum'
import { type Done, finish } from '#common/HandlerData'
import { AudioMgr } from '#core/AudioMgr'
import { Node, type Point, Skeleton, tween } from '#engine'
import { StreakComp } from './StreakComp'

type Shot = (from: Point, to: Point, done?: Done) => void

export interface Effect {
  animation?: string
  at?: Partial<Point>
  scaleX?: number
  scale?: number
  /** Place among the parent's children: what it covers, and what covers it. */
  index?: number
  /** A voice that starts with it. */
  dub?: string
  done?: Done
  /** `done` is called also when the battle is over by then. */
  outlives?: boolean
}

/** Skeleton animations on nodes of their own, below the fly layer or on a seat card, and what flies over the table. */
export class EffectPlayer {
  private readonly path_magicball = 'battle/magicball/magic_ball'
  private readonly path_arcaneball = 'battle/arcaneball/arcaneball'
  private readonly path_fireball = 'battle/fireball/fireball'
  private readonly path_streakhand = 'battle/hand_streak/hand_streak'
  private readonly path_blackfire = 'battle/blackfireball/blackfireball'
  private readonly path_normalLine = 'battle/attackline/attackline'

  private readonly ballisticHandlerMap: Partial<Record<number, Shot>> = {
    [BallisticAnimateType.Magic]: (...way) => this.playMagicBall(...way),
    [BallisticAnimateType.Common]: (...way) => this.playDirectLine(...way),
    [BallisticAnimateType.FireBall]: (...way) => this.playFireBall(...way),
    [BallisticAnimateType.Hand]: (...way) => this.playStreakHand(...way),
    [BallisticAnimateType.Arcane]: (...way) => this.playArcaneBall(...way),
    [BallisticAnimateType.BlackFire]: (...way) => this.playBlackBall(...way),
  }

  constructor(protected layer: Node | null) {}

  /** False once the battle is over: whatever still plays then ends without consequences. */
  protected get isLive(): boolean {
    return this.layer?.alive ?? false
  }

  /** Somebody looks at the battle, too. */
  protected get isWatched(): boolean {
    return this.isLive && !messageHold.isSkipped
  }

  clear(): void {
    this.layer = null
  }

  /** Plays once and is gone. Without a place to be shown, or somebody who looks, it is over at once. */
  protected once(parent: Node | null | undefined, path: string, effect: Effect = {}): Skeleton | null {
    const skeleton = messageHold.isSkipped ? null : this.put(parent, path, effect)
    if (!skeleton) {
      finish(effect.done ?? null)
      return null
    }
    skeleton.play(effect.animation ?? 'animation', {
      done: () => {
        skeleton.node.destroy()
        if (this.isLive || effect.outlives) finish(effect.done ?? null)
      },
    })
    return skeleton
  }

  /** Stays until somebody destroys its node. */
  protected lasting(parent: Node | null | undefined, path: string, effect: Effect = {}): Skeleton | null {
    const skeleton = this.put(parent, path, effect)
    skeleton?.play(effect.animation ?? 'animation', { loop: true })
    return skeleton
  }

  private put(
    parent: Node | null | undefined,
    path: string,
    { at, scale = 1, scaleX = scale, index, dub }: Effect,
  ): Skeleton | null {
    if (!parent?.alive) return null
    const node = parent.addChild(new Node('effect'), index)
    Object.assign(node, at, { scaleX, scaleY: scale })
    if (dub) AudioMgr.inst.playDub(dub)
    return node.add(Skeleton, { path })
  }

  /** The middle of a node in the fly layer's space. */
  protected placeOf(node: Node): Point {
    return this.layer ? this.layer.pointFrom(node, 0, 0) : { x: 0, y: 0 }
  }

  // What flies from whoever acts to his targets. Places are in world space

  playBallistic(type: number, from: Point, to: Point, done: Done = null): void {
    const shot = this.ballisticHandlerMap[type]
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
      if (this.isLive) this.once(this.layer, path, { animation: 'impact', at: end })
      finish(done)
    }
    shot.node.add(StreakComp).startTween(start, end, 0.5, 0, land, turnHead, curved)
  }
}
