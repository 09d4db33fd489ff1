// biome-ignore lint/suspicious/noExplicitAny: a listener names the types of its own arguments
export type Listener = (...args: any[]) => void

interface Entry {
  fn: Listener
  target: unknown
  once: boolean
  gone: boolean
}

interface Line {
  entries: Entry[]
  emitting: number
  holes: boolean
}

/** A synchronous event emitter, in order of subscription; listeners may come and go during delivery. */
export class Events {
  private lines: Map<string, Line> | null = null

  on(type: string, fn: Listener, target?: unknown): void {
    this.enter(type, fn, target, false)
  }

  once(type: string, fn: Listener, target?: unknown): void {
    this.enter(type, fn, target, true)
  }

  off(type: string, fn: Listener, target?: unknown): void {
    const line = this.lines?.get(type)
    const entry = line?.entries.find(e => e.fn === fn && e.target === target && !e.gone)
    if (line && entry) this.remove(type, line, entry)
  }

  offAll(target: unknown): void {
    if (!this.lines) return
    for (const [type, line] of this.lines) {
      for (const entry of [...line.entries]) if (entry.target === target) this.remove(type, line, entry)
    }
  }

  /** Anybody, or this one. */
  has(type: string, fn?: Listener, target?: unknown): boolean {
    const isMeant = (e: Entry) => !e.gone && (!fn || (e.fn === fn && e.target === target))
    return this.lines?.get(type)?.entries.some(isMeant) ?? false
  }

  /** Whether anybody listens to anything. */
  get heard(): boolean {
    return this.lines !== null && this.lines.size > 0
  }

  emit(type: string, ...args: unknown[]): void {
    this.deliver(type, args)
  }

  /** Delivers until `halt` answers true after a listener. */
  deliver(type: string, args: unknown[], halt?: () => boolean): void {
    const line = this.lines?.get(type)
    if (!line) return
    const { entries } = line
    const count = entries.length // those added now wait for the next emit
    line.emitting++
    for (let i = 0; i < count; i++) {
      const entry = entries[i]!
      if (entry.gone) continue
      if (entry.once) this.remove(type, line, entry)
      try {
        entry.fn.apply(entry.target, args)
      } catch (error) {
        report(error)
      }
      if (halt?.()) break
    }
    if (--line.emitting === 0 && line.holes) this.tidy(type, line)
  }

  /** Forgets every listener. */
  dropListeners(): void {
    if (!this.lines) return
    for (const line of this.lines.values()) for (const entry of line.entries) entry.gone = true
    this.lines = null
  }

  protected enter(type: string, fn: Listener, target: unknown, once: boolean): void {
    this.lines ??= new Map()
    let line = this.lines.get(type)
    if (!line) this.lines.set(type, (line = { entries: [], emitting: 0, holes: false }))
    if (this.has(type, fn, target)) return
    line.entries.push({ fn, target, once, gone: false })
  }

  private remove(type: string, line: Line, entry: Entry): void {
    entry.gone = true
    line.holes = true
    if (line.emitting === 0) this.tidy(type, line)
  }

  private tidy(type: string, line: Line): void {
    line.entries = line.entries.filter(e => !e.gone)
    line.holes = false
    if (line.entries.length === 0 && this.lines?.get(type) === line) this.lines.delete(type)
  }
}

/** What each listener hears that may last longer than he does. */
const heardBy = new WeakMap<object, Set<Events>>()

/** Events of what outlives its listeners: a component hears them as long as its node lives, and need not unsubscribe. */
export class LastingEvents extends Events {
  protected override enter(type: string, fn: Listener, target: unknown, once: boolean): void {
    super.enter(type, fn, target, once)
    if (!(target instanceof Object)) return
    const heard = heardBy.get(target)
    if (heard) heard.add(this)
    else heardBy.set(target, new Set([this]))
  }
}

export function forgetListener(target: object): void {
  for (const events of heardBy.get(target) ?? []) events.offAll(target)
  heardBy.delete(target)
}

/**
 * 'hide', 'show', 'back', 'error', 'network': the device has lost it or has it again, 'clicked': a button has been
 * answered, 'early': a touch met what is not seen yet, 'painted' (scene): none of its pictures is missing any more
 */
export const app = new LastingEvents()

let reporting = false

/** What a listener, hook or timer threw: everybody else goes on. */
export function report(error: unknown): void {
  if (reporting || !app.has('error')) {
    console.error(error)
    return
  }
  reporting = true
  try {
    app.emit('error', error)
  } finally {
    reporting = false
  }
}

export function guard(fn: () => void): void {
  try {
    fn()
  } catch (error) {
    report(error)
  }
}
