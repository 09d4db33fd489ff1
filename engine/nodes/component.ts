import { callNext, startTimer, stopTimersOf, type Timer } from '#engine/loop'
import { Change, markChanged } from './changes'
import { Lifecycle } from './lifecycle'
import type { Node } from './node'

export type Type<C> = new () => C

/** What a prefab may set on a component. */
export type Fields<C> = {
  [K in keyof C as C[K] extends (...a: never[]) => unknown
    ? never
    : K extends 'node' | 'alive' | 'lifecycle'
      ? never
      : K]?: C[K]
}

const names = new Map<string, Type<Component>>()

/** Gives a class the name under which `node.getNamed` finds it. */
export function register(name: string, type: Type<Component>): void {
  names.set(name, type)
}

export function registered(name: string): Type<Component> | undefined {
  return names.get(name)
}

export abstract class Component {
  readonly node!: Node
  readonly lifecycle = new Lifecycle(this)
  private _enabled = true

  /** Once, when its node is shown for the first time; parents first. */
  onLoad(): void {}
  /** Whenever its node is shown or itself enabled; parents first. */
  onEnable(): void {}
  /** Once, in the step after it was first enabled; children first. */
  start(): void {}
  onDisable(): void {}
  /** At the end of the step in which its node was destroyed, children first; also when it was filled but never shown. */
  onDestroy(): void {}
  update?(dt: number): void
  /** Sets the node's size from the content; called when somebody reads a size that is stale. */
  measure?(): void
  /** It is built into something that is shown smaller than it was drawn. */
  seenSmaller?(scale: number): void
  /** The node got another size. */
  onResize?(): void
  /** A mask's answer: whether what the node holds can be touched at this local point. */
  lets?(x: number, y: number): boolean
  /** A child came, went, moved in the order, was shown, hidden or resized. */
  onChildren?(): void

  get alive(): boolean {
    return this.node.alive
  }

  get enabled(): boolean {
    return this._enabled
  }
  set enabled(on: boolean) {
    if (on === this._enabled) return
    this._enabled = on
    if (!this.node) return
    this.changed()
    if (on) this.lifecycle.wake()
    else this.lifecycle.sleep()
  }

  /** Every `every` seconds, `times` times in all (endless); the first time after `delay` (`every`). */
  schedule(fn: () => void, every: number, times = Number.POSITIVE_INFINITY, delay = every): Timer {
    return startTimer(this, fn, every, times, delay)
  }

  after(seconds: number, fn: () => void): Timer {
    return startTimer(this, fn, seconds, 1, seconds)
  }

  nextFrame(fn: () => void): void {
    callNext(this, fn)
  }

  /** Next-frame calls too. */
  stopTimers(): void {
    stopTimersOf(this)
  }

  /** A drawn field got another value. */
  protected changed(_field?: string): void {
    if (this.node) markChanged(this.node, Change.look)
  }

  /** The content changed so that `measure` has to run before the next reading of the size. */
  protected resized(): void {
    this.node?.sizeIsStale()
  }
}

type Made<B, T> = abstract new () => B & T

/**
 * A base class with drawn fields: writing another value calls `changed(field)`.
 *
 *   class Sprite extends drawn({ picture: '', color: 0xffffff }) {}
 */
export function drawn<T extends object>(defaults: T): Made<Component, T>
export function drawn<T extends object, B extends Component>(defaults: T, base: abstract new () => B): Made<B, T>
export function drawn(defaults: object, base: abstract new () => Component = Component): Made<Component, object> {
  abstract class Drawn extends base {}
  for (const [field, initial] of Object.entries(defaults)) {
    const store = `_${field}`
    Object.defineProperty(Drawn.prototype, store, { value: initial, writable: true })
    Object.defineProperty(Drawn.prototype, field, {
      get(this: Record<string, unknown>) {
        return this[store]
      },
      set(this: Record<string, unknown> & { changed(field: string): void }, value: unknown) {
        if (this[store] === value) return
        this[store] = value
        this.changed(field)
      },
    })
  }
  return Drawn
}
