import { guard } from '#engine/events'
import { loop, type Mover, startMoving, stopMoving } from '#engine/loop'
import { Component } from '#engine/nodes/component'
import { type Ease, eases } from './ease'

export interface Track {
  end: number
  pose?(time: number): void
  /** what `pose` sets */
  value?: unknown
  /** an event at `end` */
  fn?: () => void
}

export interface Clip {
  seconds: number
  tracks: readonly Track[]
}

export interface Play {
  loop?: boolean
  /** negative plays backwards */
  speed?: number
  /** seconds in which it grows out of what stands now */
  mix?: number
  /** not for loops, nor when something else plays before the end */
  done?: () => void
}

/** What a clip that does not exist takes, so that whoever waits for its end goes on. */
const missingClipSeconds = 0.5
const epsilon = 1e-6

/** Keyframes in order of time; the ease of a key shapes the way to it. Other values than numbers jump. */
export function track<T extends object, K extends keyof T>(
  o: T,
  field: K,
  ...keys: [time: number, value: T[K], ease?: Ease][]
): Track {
  return {
    end: keys.at(-1)?.[0] ?? 0,
    pose(time) {
      let i = 0
      while (i < keys.length && keys[i]![0] <= time) i++
      const before = keys[i - 1]
      const next = keys[i]
      if (!before || !next) {
        const key = before ?? next
        if (key) o[field] = key[1]
        return
      }
      const [start, from] = before
      const [end, to, ease = 'linear'] = next
      if (typeof from !== 'number' || typeof to !== 'number') {
        o[field] = from
        return
      }
      const share = eases[ease]((time - start) / (end - start))
      o[field] = (from + (to - from) * share) as T[K]
    },
    get value() {
      return o[field]
    },
    set value(value) {
      o[field] = value
    },
  }
}

export function at(time: number, fn: () => void): Track {
  return { end: time, fn }
}

export function clip(...tracks: Track[]): Clip {
  return { seconds: Math.max(0, ...tracks.map(t => t.end)), tracks }
}

const nothing: Clip = { seconds: missingClipSeconds, tracks: [] }

/** Plays named clips; the node gets 'finished' (name) at the end of one that does not loop. */
export class Clips extends Component {
  clips: Record<string, Clip> = {}
  /** the clip that `play()` takes */
  first = ''
  /** play it as soon as the node is seen, unless another one was played before */
  auto = false
  private readonly mover: Mover = { slot: -1, born: 0, move: dt => this.move(dt) }
  private now: Clip | null = null
  private name = ''
  private time = 0
  /** an event on the very first moment is still to come */
  private fresh = false
  private speed = 1
  private loop = false
  private done: (() => void) | null = null
  private mixed: { from: unknown[]; seconds: number; passed: number } | null = null

  get playing(): string {
    return this.name
  }

  override onLoad(): void {
    if (this.auto) loop.whenSeen(() => this.alive && this.auto && this.play())
  }

  play(
    name = this.first || (Object.keys(this.clips)[0] ?? ''),
    { loop = false, speed = 1, mix = 0, done }: Play = {},
  ): void {
    this.stop()
    this.auto = false
    if (!this.node.alive) return
    const now = this.clips[name] ?? nothing
    if (mix > 0) this.mixed = { from: now.tracks.map(({ value }) => value), seconds: mix, passed: 0 }
    this.now = now
    this.name = name
    this.loop = loop
    this.speed = speed
    this.done = done ?? null
    this.time = speed < 0 ? now.seconds : 0
    this.fresh = true
    this.pose(this.time)
    startMoving(this.mover)
  }

  /** The present values stay. */
  stop(): void {
    stopMoving(this.mover)
    this.now = null
    this.name = ''
    this.done = null
    this.mixed = null
  }

  /** Shows the last moment; the end is reported in the next step. */
  toEnd(): void {
    if (!this.now) return
    this.loop = false
    this.fresh = false
    this.mixed = null
    this.time = this.lastMoment(this.now)
    this.pose(this.time)
  }

  /** The first clip whose name contains it, or ''. */
  named(part: string): string {
    return Object.keys(this.clips).find(name => name.includes(part)) ?? ''
  }

  seconds(name: string): number {
    return this.clips[name]?.seconds ?? 0
  }

  private move(dt: number): void {
    const { now } = this
    if (!now || !this.node.alive) {
      this.stop()
      return
    }
    const before = this.fresh ? this.time - Math.sign(this.speed) : this.time
    this.fresh = false
    if (this.mixed) this.mixed.passed += dt
    this.time += dt * this.speed
    const ended = this.speed < 0 ? this.time < epsilon : this.time > now.seconds - epsilon
    if (ended && this.loop) this.beginAgain(now, before, dt)
    else {
      if (ended) this.time = this.lastMoment(now)
      // Nobody sees what turns in a hidden part.
      if (!this.loop || this.node.shown) this.pose(this.time)
      this.fire(now, before, this.time)
    }
    // An event may have stopped it, or ended the loop.
    if (ended && !this.loop && this.now === now) this.finish()
  }

  private lastMoment(now: Clip): number {
    return this.speed < 0 ? 0 : now.seconds
  }

  /** What a step goes beyond the end belongs to the next round. */
  private beginAgain(now: Clip, before: number, dt: number): void {
    this.fire(now, before, this.lastMoment(now))
    if (this.now !== now) return
    const length = Math.max(now.seconds, dt)
    const over = (this.speed < 0 ? -this.time : this.time - length) % length
    const start = over > epsilon ? over : 0
    this.time = this.speed < 0 ? length - start : start
    this.pose(this.time)
    this.fire(now, this.speed < 0 ? length + 1 : -1, this.time)
  }

  private finish(): void {
    const { name, done } = this
    this.stop()
    this.node.emit('finished', name)
    if (done) guard(done)
  }

  private pose(time: number): void {
    if (this.now) for (const t of this.now.tracks) t.pose?.(time)
    if (this.mixed) this.mix(this.mixed)
  }

  private mix({ from, seconds, passed }: NonNullable<typeof this.mixed>): void {
    const share = Math.min(1, passed / seconds)
    this.now?.tracks.forEach((part, i) => {
      const before = from[i]
      if (typeof before === 'number' && typeof part.value === 'number') {
        part.value = before + (part.value - before) * share
      }
    })
    if (share === 1) this.mixed = null
  }

  private fire(now: Clip, from: number, to: number): void {
    const low = Math.min(from, to)
    const high = Math.max(from, to)
    for (const { end, fn } of now.tracks) {
      if (!fn || end < low || end > high || end === from) continue
      guard(fn)
      if (this.now !== now) return
    }
  }
}
