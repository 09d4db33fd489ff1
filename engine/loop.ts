import { guard } from './events'
import { arrangeAll, forgetChanges, forgetLayouts } from './nodes/changes'
import type { Lifecycle } from './nodes/lifecycle'
import type { Node } from './nodes/node'
import { Roster } from './nodes/roster'

export interface Timer {
  stop(): void
}

/** Whose end ends a timer, tween or clip. */
export interface Owner {
  readonly alive: boolean
}

/** Moves with the steps: tweens, clips, skeletons. */
export interface Mover {
  slot: number
  /** the step in which it was started; it moves from the next one on */
  born: number
  move(dt: number): void
}

const stepSeconds = 1 / 60
/** steps for one drawn frame: after a pause the game goes on, it does not catch up */
const maxSteps = 5
/** and where every frame takes long: on a slow computer the game would fall behind whoever waits for an answer */
const maxStepsWhenSlow = 15
/** Sixty sixtieths are not quite one in floating point. */
const epsilon = 1e-6

class StepTimer implements Timer {
  slot = -1
  readonly born = loop.frame
  constructor(
    readonly owner: Owner | null,
    private readonly fn: () => void,
    private readonly every: number,
    private times: number,
    private left: number,
  ) {}

  tick(): void {
    if (this.owner && !this.owner.alive) {
      this.stop()
      return
    }
    if (this.born === loop.frame) return
    this.left -= stepSeconds
    if (this.left > epsilon) return
    this.left += this.every
    if (--this.times <= 0) this.stop()
    this.fn()
  }

  stop(): void {
    timers.remove(this)
  }
}

interface Call {
  owner: Owner | null
  fn: () => void
}

const timers = new Roster<StepTimer>()
const updaters = new Roster<Lifecycle>()
const movers = new Roster<Mover>()
let calls: Call[] = []
let spareCalls: Call[] = []
let starting: Lifecycle[] = []
let graves: Node[] = []
const spreads = new Set<() => void>()
let rest = 0
let isSlow = false

const tickTimer = (timer: StepTimer) => timer.tick()
const update = (one: Lifecycle) => one.component.update!(stepSeconds)
const move = (mover: Mover) => {
  if (mover.born !== loop.frame) mover.move(stepSeconds)
}

function runCalls(): void {
  const due = calls
  calls = spareCalls
  for (const { owner, fn } of due) if (!owner || owner.alive) guard(fn)
  due.length = 0
  spareCalls = due
}

function runStarts(): void {
  if (starting.length === 0) return
  const due = starting.map(one => ({ one, depth: one.component.node.depth }))
  starting = []
  due.sort((a, b) => b.depth - a.depth)
  for (const { one } of due) one.start()
}

/** The game loop. Its time step is fixed to 1/60 s, whatever the display does. */
export const loop = {
  /** steps since the start */
  frame: 0,
  /** seconds since the start */
  time: 0,
  /** The renderer's part of a drawn frame; without one the changes are forgotten. */
  draw: forgetChanges,
  /** Runs `fn` once what stands now comes into sight: the last picture may stay until then. Whoever draws knows. */
  whenSeen: (fn: () => void): void => fn(),

  /** Outlives scenes; a component's own `after` ends with its node. */
  after(seconds: number, fn: () => void): Timer {
    return startTimer(null, fn, seconds, 1, seconds)
  },

  nextFrame(fn: () => void): void {
    callNext(null, fn)
  },

  /** Runs `work` piece by piece, at most so many milliseconds in a drawn frame. */
  spread(work: Iterator<unknown>, msPerFrame: number, done?: () => void): Timer {
    const slice = () => {
      const end = performance.now() + msPerFrame
      try {
        do {
          if (!work.next().done) continue
          spreads.delete(slice)
          done?.()
          return
        } while (performance.now() < end)
      } catch (error) {
        spreads.delete(slice)
        throw error
      }
    }
    spreads.add(slice)
    return { stop: () => spreads.delete(slice) }
  },

  step(): void {
    loop.frame++
    loop.time = loop.frame * stepSeconds
    runCalls()
    runStarts()
    updaters.visit(update)
    timers.visit(tickTimer)
    movers.visit(move)
    freeDestroyed()
  },

  /** One drawn frame that comes `seconds` after the last. */
  tick(seconds: number): void {
    rest += seconds / stepSeconds
    // Displays jitter around whole steps: without rounding some frames would show none or two.
    const whole = Math.round(rest)
    const steps = Math.abs(rest - whole) < 0.15 ? whole : Math.floor(rest)
    const limit = isSlow ? maxStepsWhenSlow : maxSteps
    isSlow = steps > maxSteps
    rest = steps > limit ? 0 : rest - steps
    for (let i = Math.min(steps, limit); i > 0; i--) loop.step()
    loop.show()
  },

  /** What follows the steps of a frame: sliced work, layouts, drawing. */
  show(): void {
    for (const slice of spreads) guard(slice)
    arrangeAll()
    guard(loop.draw)
  },

  reset(): void {
    timers.clear()
    updaters.clear()
    movers.clear()
    spreads.clear()
    forgetChanges()
    forgetLayouts()
    calls = []
    spareCalls = []
    starting = []
    graves = []
    rest = 0
    isSlow = false
    loop.frame = 0
    loop.time = 0
    loop.draw = forgetChanges
  },

  /** How much is waiting or moving: tests look here for leftovers. */
  busy(): { timers: number; updaters: number; movers: number; calls: number } {
    return { timers: timers.size, updaters: updaters.size, movers: movers.size, calls: calls.length }
  },
}

export function startTimer(
  owner: Owner | null,
  fn: () => void,
  every: number,
  times: number,
  delay: number,
): StepTimer {
  const timer = new StepTimer(owner, fn, every, times, delay)
  timers.add(timer)
  return timer
}

export function stopTimersOf(owner: Owner): void {
  timers.visit(timer => {
    if (timer.owner === owner) timer.stop()
  })
  for (const call of calls) if (call.owner === owner) call.fn = nothing
}

function nothing(): void {}

export function callNext(owner: Owner | null, fn: () => void): void {
  calls.push({ owner, fn })
}

export function startLater(one: Lifecycle): void {
  starting.push(one)
}

export function updateFromNowOn(one: Lifecycle): void {
  updaters.add(one)
}

export function noMoreUpdates(one: Lifecycle): void {
  updaters.remove(one)
}

export function startMoving(mover: Mover): void {
  mover.born = loop.frame
  movers.add(mover)
}

export function stopMoving(mover: Mover): void {
  movers.remove(mover)
}

export function eachMover(visit: (mover: Mover) => void): void {
  movers.visit(visit)
}

export function freeLater(node: Node): void {
  graves.push(node)
}

/** `onDestroy` of everything destroyed so far. */
export function freeDestroyed(): void {
  while (graves.length > 0) {
    const due = graves
    graves = []
    for (const node of due) node.free()
  }
}
