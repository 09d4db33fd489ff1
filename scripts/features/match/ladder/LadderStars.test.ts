/*
 * Checks LadderStars on a bare scene: where the places lie, and how stars fade in and out as time
 * is moved on by hand. The arc helper builds the component with a small radius and gives access to
 * the opacities, from which the tests read the progress.
 */
import { expect, test } from 'vitest'
import { Node, Opacity, scenes } from '#engine'
import { start } from '#test/harness'
import { LadderStars } from './LadderStars'

async function arc(max: number, count: number) {
  const world = await start()
  const container = new Node('stars')
  const stars = scenes.root.addChild(new Node('arc')).add(LadderStars, { radius: 100, container })
  stars.node.addChild(container)
  stars.maxCount = max
  stars.count = count
  // The places come first in the container, so what follows after max are the lit stars.
  const lit = () => container.children.slice(max).map(star => Math.round(star.need(Opacity).value))
  return { world, stars, container, lit }
}

test('the places of a rank lie on an arc, 24 degrees apart', async () => {
  const { container, lit } = await arc(4, 3)
  // Measured from straight down, hence -y: the lowest point is 0 and the left side negative.
  const angles = container.children.slice(0, 4).map(({ x, y }) => Math.round((Math.atan2(x, -y) * 180) / Math.PI))
  expect(angles).toEqual([-36, -12, 12, 36])
  expect(lit()).toEqual([255, 255, 255])
})

test('stars come and go one after the other, and a new change begins at once', async () => {
  const { world, stars, lit } = await arc(5, 1)
  let ended = 0
  stars.node.on('starTweenComplete', () => ended++)
  stars.updateCurrentCount(3)
  // The second star has just finished and the third has yet to begin.
  world.advance(0.3)
  expect(lit()).toEqual([255, 255, 0])
  world.advance(0.35)
  expect([lit(), ended]).toEqual([[255, 255, 255], 1])
  stars.updateCurrentCount(1)
  world.advance(0.15)
  // Comes halfway through the first fade. Both leaving stars vanish at once, and the new second
  // star starts from 0.
  stars.updateCurrentCount(2)
  expect(lit()).toEqual([255, 0])
})
