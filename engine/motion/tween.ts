/*
 * Builds a movement as a list of stages and plays it on the loop. Each step hands its time to the
 * current stage, and what a stage leaves over goes to the next within the same step, so short
 * stages don't lose time. Tweens set side by side are driven by the outer one and are not movers
 * of their own.
 */
import { guard } from '#engine/events'
import { eachMover, type Mover, type Owner, startMoving, stopMoving } from '#engine/loop'
import { type Ease, eases } from './ease'

/**
 * Mapping a key to `never` removes it, so only number fields can be given as goals.
 */
export type Numbers<T> = { [K in keyof T as T[K] extends number ? K : never]?: number }

const epsilon = 1e-6

interface Stage {
  begin?(): void
  /** Uses up time: what is left of `dt` when the stage has ended, else -1. */
  move(dt: number): number
  inner?: readonly Tween<object>[]
}

class Timed implements Stage {
  private passed = 0
  constructor(
    private readonly seconds: number,
    private readonly show?: (progress: number) => void,
    private readonly ready?: () => void,
  ) {}

  begin(): void {
    this.passed = 0
    this.ready?.()
  }

  move(dt: number): number {
    // Begun with no time left: the start values are read, but nothing is shown until the next
    // step. A stage of zero length goes on and ends here.
    if (dt === 0 && this.seconds > 0) return -1
    this.passed += dt
    const over = this.passed - this.seconds
    const ended = over > -epsilon
    this.show?.(ended ? 1 : this.passed / this.seconds)
    if (!ended) return -1
    // Two steps into a stage of 0.02 s, about 0.0133 s are left for the next one.
    return over > epsilon ? over : 0
  }
}

/** Moves number fields of any object; ends silently with the node or component it belongs to. */
export class Tween<T extends object> implements Mover {
  slot = -1
  born = 0
  private readonly stages: Stage[] = []
  private index = 0
  private begun = false
  /** Started, and neither over nor stopped. */
  running = false
  private rounds = 1
  private round = 0

  constructor(readonly target: T) {}

  to(seconds: number, values: Numbers<T>, ease: Ease = 'linear', each?: (share: number) => void): this {
    const target = this.target as Record<string, number>
    const keys = Object.keys(values)
    const ends = Object.values(values) as number[]
    const starts: number[] = []
    const curve = eases[ease]
    const show = (progress: number) => {
      const share = curve(progress)
      for (let i = 0; i < keys.length; i++) {
        // The goal itself is written at the end, since start plus difference can be off by a
        // rounding error.
        target[keys[i]!] = progress === 1 ? ends[i]! : starts[i]! + (ends[i]! - starts[i]!) * share
      }
      each?.(share)
    }
    // Read when the stage begins, not when it is built, so changes by earlier stages or rounds
    // count.
    const ready = () => {
      for (let i = 0; i < keys.length; i++) starts[i] = target[keys[i]!]!
    }
    return this.append(new Timed(seconds, show, ready))
  }

  /** A free progress: `each` gets 0 to 1. */
  run(seconds: number, each: (share: number) => void, ease: Ease = 'linear'): this {
    return this.append(new Timed(seconds, progress => each(progress === 1 ? 1 : eases[ease](progress))))
  }

  wait(seconds: number): this {
    return this.append(new Timed(seconds))
  }

  call(fn: () => void): this {
    return this.append({
      // Hands all the time on, so a call takes none.
      move(dt) {
        guard(fn)
        return dt
      },
    })
  }

  /** Side by side; goes on when all have ended. They are not started on their own. */
  both<U extends object>(...tweens: Tween<U>[]): this {
    let left = 0
    return this.append({
      inner: tweens,
      begin() {
        // Rewinding sets `running` without entering the loop's movers, leaving `move` below to
        // advance them.
        for (const tween of tweens) tween.rewind()
      },
      move(dt) {
        left = dt
        let ended = true
        for (const tween of tweens) {
          if (!tween.running) continue
          const rest = tween.advance(dt)
          // The one that ends last has the least left over: with 0.01 and 0.004 s remaining, 0.004
          // goes on. Those that ended in earlier steps are skipped above.
          if (rest < 0) ended = false
          else left = Math.min(left, rest)
        }
        return ended ? left : -1
      },
    })
  }

  /** Plays everything so many times in all; without a number, for ever. */
  repeat(times = Number.POSITIVE_INFINITY): this {
    this.rounds = times
    return this
  }

  start(): this {
    // Also restarts a running tween from its first stage; `startMoving` marks the current step, so
    // it moves from the next one on.
    stopMoving(this)
    this.rewind()
    startMoving(this)
    return this
  }

  /** The present values stay. */
  stop(): void {
    this.running = false
    stopMoving(this)
  }

  move(dt: number): void {
    if (this.advance(dt) >= 0) this.stop()
  }

  stopFor(target: object): void {
    if (this.target === target) {
      this.stop()
      return
    }
    for (const { inner } of this.stages) if (inner) for (const tween of inner) tween.stopFor(target)
  }

  private append(stage: Stage): this {
    this.stages.push(stage)
    return this
  }

  private rewind(): void {
    this.index = 0
    this.round = 0
    this.begun = false
    this.running = true
  }

  /**
   * Returns the time left once everything is over, or -1 while more is to come.
   */
  private advance(dt: number): number {
    // Compared with `false` because plain objects have no `alive` and must keep moving. A dead
    // target skips the loop below, and the result of 0 or more makes `move` stop the tween.
    if ((this.target as Partial<Owner>).alive === false) this.running = false
    let left = dt
    let atRoundStart = left
    while (this.running) {
      const stage = this.stages[this.index]
      if (!stage) {
        if (++this.round >= this.rounds) break
        this.index = 0
        // Without this, an endless repeat of calls alone would never leave the loop.
        if (left === atRoundStart) return -1 // a round without length: the next one waits for the next step
        atRoundStart = left
        continue
      }
      // `begin` runs once per stage and round, even if no time is left in this step.
      if (!this.begun) {
        this.begun = true
        stage.begin?.()
      }
      const rest = stage.move(left)
      if (rest < 0) return -1
      left = rest
      this.index++
      this.begun = false
    }
    this.running = false
    return left
  }
}

export function tween<T extends object>(target: T): Tween<T> {
  return new Tween(target)
}

export function stopTweens(target: object): void {
  eachMover(mover => {
    // Clips are movers too, so the others are passed over.
    if (mover instanceof Tween) mover.stopFor(target)
  })
}
