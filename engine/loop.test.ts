/*
 * Checks when the loop runs next-frame calls, hooks, timers and sliced work, and how many steps it
 * makes for a drawn frame. Most tests let the harness make whole steps of 1/60 s and compare the
 * log `said`; the last two call `loop.tick` and `loop.show` directly, because there the length of
 * a frame or the time spent matters. `thing` is a fresh component for each test that serves as the
 * owner of timers and calls.
 */
import { beforeEach, expect, test } from 'vitest'
import { app, Component, loop, node, scenes } from '#engine'
import { start, type World } from '#test/harness'

let g: World
let said: string[]
class Thing extends Component {}
let thing: Thing

beforeEach(async () => {
  g = await start()
  said = []
  thing = scenes.root.addChild(node('thing')).add(Thing)
  g.steps(1)
})

const say = (what: string) => () => void said.push(what)

// The timer is set before the next-frame call, yet fires after it: the phase of the step decides,
// not the order of asking. The node is destroyed inside the timer, and `onDestroy` still comes
// within the same step.
test('a step: next-frame calls, start, update, timers, then onDestroy', () => {
  class All extends Component {
    override start = say('start')
    override update = say('update')
    override onDestroy = say('destroy')
  }
  const all = scenes.root.addChild(node('all')).add(All)
  all.after(0, () => {
    said.push('timer')
    all.node.destroy()
  })
  all.nextFrame(say('next'))
  g.steps(1)
  expect(said).toEqual(['next', 'start', 'update', 'timer', 'destroy'])
})

// The last column maps a number of steps to the calls made by then. Half a second is 30 steps, so
// 29 show none. An interval of 0.025 s is 1.5 steps: due at 1.5 and 3, it has fired once after
// step 2 and twice after step 3, and 40 times after 60.
test.each([
  ['half a second', () => thing.after(0.5, say('x')), { 29: 0, 30: 1, 90: 1 }],
  ['no delay', () => thing.after(0, say('x')), { 1: 1, 9: 1 }],
  ['for ever', () => thing.schedule(say('x'), 0.1), { 5: 0, 6: 1, 60: 10 }],
  ['so many times', () => thing.schedule(say('x'), 0.1, 3), { 60: 3 }],
  ['after a first delay', () => thing.schedule(say('x'), 0.1, 3, 0), { 1: 1, 7: 2 }],
  ['the remainder is carried over', () => thing.schedule(say('x'), 0.025), { 2: 1, 3: 2, 60: 40 }],
  ['at most once a step', () => thing.schedule(say('x'), 0.001), { 1: 1, 10: 10 }],
])('timers: %s', (_, begin, counts) => {
  begin()
  let steps = 0
  // Integer keys come out in ascending order, so the difference to the steps already made is never
  // negative.
  for (const [at, count] of Object.entries(counts)) {
    g.steps(+at - steps)
    steps = +at
    expect([at, said.length]).toEqual([at, count])
  }
})

// Timers run later in a step than next-frame calls, so a timer of no delay could still fire in the
// step that made it; it has to wait as well.
test('what is made during a step runs in a later one', () => {
  loop.nextFrame(() => {
    loop.nextFrame(say('next'))
    thing.after(0, say('timer'))
  })
  g.steps(1)
  expect(said).toEqual([])
  g.steps(1)
  expect(said).toEqual(['next', 'timer'])
})

test('timers and next-frame calls go on while hidden and end with the node', () => {
  const begin = () => {
    thing.after(0.1, say('timer'))
    thing.nextFrame(say('next'))
  }
  begin()
  thing.node.detach()
  g.advance(0.2)
  expect(said.splice(0)).toEqual(['next', 'timer'])
  begin()
  // This drops the waiting next-frame call along with the timer, as the empty log at the end
  // shows.
  thing.stopTimers()
  g.advance(0.2)
  begin()
  thing.node.destroy()
  g.advance(0.2)
  expect(said).toEqual([])
  expect(loop.busy()).toEqual({ timers: 0, updaters: 0, movers: 0, calls: 0 })
})

test('an error in one timer, hook or call is reported and stops nothing else', () => {
  const errors: string[] = []
  // With the earlier listeners gone, errors reach this test's own listener and no other.
  app.dropListeners()
  app.on('error', (e: Error) => errors.push(e.message))
  const fail = (what: string) => () => {
    throw new Error(what)
  }
  class Broken extends Component {
    override onLoad = fail('load')
    override update = fail('update')
  }
  loop.nextFrame(fail('next'))
  loop.nextFrame(say('next'))
  thing.after(0, fail('timer'))
  thing.after(0, say('timer'))
  scenes.root.addChild(node('broken')).add(Broken)
  g.steps(1)
  expect(errors).toEqual(['load', 'next', 'update', 'timer'])
  expect(said).toEqual(['next', 'timer'])
})

// Two frames of 8.33 ms make 16.66, a little less than 1/60 s, and must still give a step. A
// single long frame is cut to five steps, but when 200 ms frames follow each other, each later one
// gets its full 12. Where no list is given, the frames add up to one second and must yield 60
// steps.
test.each([
  ['60 Hz with jitter', [15.1, 18.2, 16.4, 17.1, 16.2, 17.0], [1, 1, 1, 1, 1, 1]],
  ['120 Hz', [8.33, 8.33, 8.33, 8.33], [0, 1, 0, 1]],
  ['30 Hz', [33.3, 33.4], [2, 2]],
  ['144 Hz', Array(144).fill(1000 / 144), null],
  ['72 Hz', Array(72).fill(1000 / 72), null],
  ['after a pause at most five', [10_000, 16.7], [5, 1]],
  ['on a slow computer as many as the clock asks for', [200, 200, 200, 16.7], [5, 12, 12, 1]],
])('steps for drawn frames: %s', (_, frames, steps) => {
  const seen = frames.map(ms => {
    const before = loop.frame
    loop.tick(ms / 1000)
    return loop.frame - before
  })
  if (steps) expect(seen).toEqual(steps)
  else expect(seen.reduce((a, b) => a + b)).toBe(60)
})

test('sliced work keeps to its share of the frame and can be stopped', () => {
  function* work() {
    for (let i = 0; i < 10; i++) {
      const end = performance.now() + 1
      // The clock is the test's own and moves only here, so each piece of work takes exactly 1 ms.
      // A share of 3 therefore fits three pieces into one `show`, and a share of 100 fits all ten
      // and the final call.
      while (performance.now() < end) clock += 0.5
      said.push(`${i}`)
      yield
    }
  }
  let clock = 0
  const now = performance.now
  performance.now = () => clock
  const timer = loop.spread(work(), 3, say('done'))
  loop.show()
  expect(said).toEqual(['0', '1', '2'])
  loop.show()
  expect(said).toHaveLength(6)
  timer.stop()
  loop.show()
  expect(said).toHaveLength(6)
  loop.spread(work(), 100, say('done'))
  loop.show()
  performance.now = now
  expect(said.at(-1)).toBe('done')
})
