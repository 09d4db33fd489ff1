/*
 * Checks tweens on plain objects and on a scene node, counting in steps of 1/60 s, so 0.1 s is 6
 * steps. An empty mover list at the end shows that a finished or stopped tween has left the loop.
 */
import { beforeEach, expect, test } from 'vitest'
import { type Ease, eases, loop, node, scenes, stopTweens, tween } from '#engine'
import { start, type World } from '#test/harness'

let g: World
beforeEach(async () => {
  g = await start()
})

test('a sequence ends on exactly the given values and reads its start when a stage begins', () => {
  const o = { x: 0.1, y: 1 }
  const said: number[] = []
  tween(o)
    .to(0.1, { x: 0.7 }, 'sineOut')
    .call(() => {
      o.y = 5
    })
    .wait(0.1)
    .to(0.1, { y: 6 }, 'linear', share => said.push(share))
    .start()
  g.steps(6)
  // The call runs in the very step that ends the first stage, so y is already 5.
  expect(o).toEqual({ x: 0.7, y: 5 })
  g.steps(9)
  expect(o.y).toBeCloseTo(5.5)
  g.steps(3)
  expect(o.y).toBe(6)
  // One call for each of the six steps; the stage begins with no time left over, and that shows
  // nothing.
  expect(said).toHaveLength(6)
  expect(said.at(-1)).toBe(1)
  expect(loop.busy().movers).toBe(0)
})

test('side by side, the longest decides', () => {
  const o = { x: 0 }
  const a = { x: 0 }
  const b = { x: 0 }
  tween(o)
    .both(tween(a).to(0.1, { x: 1 }), tween(b).to(0.2, { x: 1 }))
    .to(0.1, { x: 1 })
    .start()
  g.steps(6)
  // The outer tween has not begun, because b still needs six steps.
  expect([a.x, b.x.toFixed(2), o.x]).toEqual([1, '0.50', 0])
  g.steps(12)
  expect([a.x, b.x, o.x]).toEqual([1, 1, 1])
})

test('repeats: so often or for ever, also when a round takes no time', () => {
  let rounds = 0
  const o = { x: 0 }
  const count = () => void rounds++
  tween(o).to(0.1, { x: 1 }).to(0, { x: 0 }).call(count).repeat(3).start()
  g.advance(1)
  expect([rounds, loop.busy().movers]).toEqual([3, 0])
  const endless = tween(o).call(count).repeat().start()
  // A round without length runs once per step, so two steps raise the count from 3 to 5.
  g.steps(2)
  expect(rounds).toBe(5)
  endless.stop()
  expect(loop.busy().movers).toBe(0)
})

test('stop keeps the present value; the end of the node ends its tweens silently, hiding does not', () => {
  const thing = scenes.root.addChild(node('thing'))
  const called: string[] = []
  const move = (what: string) =>
    tween(thing)
      .to(0.2, { x: thing.x + 12 })
      .call(() => called.push(what))
      .start()
  move('stopped')
  g.steps(6)
  stopTweens(thing)
  g.steps(12)
  expect(thing.x).toBeCloseTo(6)
  move('hidden')
  thing.active = false
  g.steps(12)
  move('dead')
  g.steps(3)
  thing.destroy()
  g.steps(12)
  // 'stopped' was cut off halfway and 'dead' lost its node; only the hidden one reached its call.
  expect(called).toEqual(['hidden'])
  expect(loop.busy().movers).toBe(0)
})

test('every ease goes from 0 to 1', () => {
  for (const [name, ease] of Object.entries(eases)) {
    // `backOut` sums 1 - 2.70158 + 1.70158 at 0, where rounding can leave a tiny negative, hence
    // the optional minus.
    expect([name, ease(0).toFixed(9), ease(1).toFixed(9)]).toEqual([
      name,
      expect.stringMatching(/^-?0\.0+$/),
      '1.000000000',
    ])
  }
  const middle = (name: Ease) => eases[name](0.25).toFixed(3)
  expect((['smooth', 'sineIn', 'sineOut', 'sineInOut', 'sineOutIn', 'circIn'] as const).map(middle)).toEqual([
    '0.156',
    '0.076',
    '0.383',
    '0.146',
    '0.354',
    '0.032',
  ])
})
