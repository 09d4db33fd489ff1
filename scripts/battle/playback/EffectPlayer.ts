import { AudioMgr } from '#core/AudioMgr'
import { Node, type Point, Skeleton } from '#engine'
import { type Done, finish } from '#ui/controls/HandlerData'
import { messageHold } from './messageHold'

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

/** Skeleton animations on nodes of their own, below the fly layer or on a seat card. */
export class EffectPlayer {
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
}
