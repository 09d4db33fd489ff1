/*
 * Flies a streak from the origin with a fixed random share, so that its path can be calculated
 * exactly.
 */
import { expect, test } from 'vitest'
import { node, type Point } from '#engine'
import { start } from '#test/harness'
import { StreakComp } from './StreakComp'

async function fly(to: Point, random: number, curved = true) {
  const world = await start()
  const head = node('head')
  const streak = node('streak', {}, head).add(StreakComp)
  // With 1 both control points lie at the full bend, with 0 at the start.
  streak.streakRandom = () => random
  let arrived = 0
  streak.startTween({ x: 0, y: 0 }, to, 0.5, 0, () => arrived++, true, curved)
  return { world, streak: streak.node, head, arrivals: () => arrived }
}

test('a curved flight bends at most 30 to the right and upwards, and lands once on its target', async () => {
  const { world, streak, arrivals } = await fly({ x: 200, y: 200 }, 1)
  world.advance(0.25)
  // Halfway on the curve through 0, 30, 30 and 200.
  expect(streak.x).toBeCloseTo((3 * 30 + 3 * 30 + 200) / 8)
  world.advance(0.5)
  expect([streak.x, streak.y, arrivals()]).toEqual([200, 200, 1])
})

// The limit of 30 caps only positive distances: min(-200, 30) stays -200, so both control points
// lie on the target.
test('to the left a flight may bend as far as its target', async () => {
  const { world, streak } = await fly({ x: -200, y: 0 }, 1)
  world.advance(0.25)
  expect(streak.x).toBeCloseTo((-200 * 7) / 8)
})

// The head's picture points upwards at angle 0, hence -90 for a target to the right.
test.each([
  [{ x: 0, y: 100 }, 0],
  [{ x: 100, y: 0 }, -90],
])('the head looks to its target at %o', async (to, angle) => {
  const { head } = await fly(to, 0, false)
  expect(head.angle).toBe(angle)
})
