/*
 * Drives one SceneChange through three named scenes with a fake canvas, pictures and reveals,
 * passing the time in by hand.
 */
import { expect, test } from 'vitest'
import { Node } from '#engine/nodes/node'
import { scenes } from '#engine/scenes'
import type { Pictures } from './painting/pictures'
import { SceneChange } from './sceneChange'
import type { WindowReveals } from './windowReveals'

test('the last scene is seen until the next one is painted, or has had its time', () => {
  const pictures = { awaited: 3, largestFirst: false, isBare: () => false }
  const canvas = { animate: () => {} } as unknown as HTMLCanvasElement
  const reveals = { lift: () => {}, presses: false }
  const change = new SceneChange(canvas, pictures as unknown as Pictures, reveals as unknown as WindowReveals)
  // Asks `holds` first, because only that call notices a new scene and sets or lifts the hold that
  // `isDone` reads.
  const seen = (now: number) => [!change.holds(now), change.isDone && !pictures.largestFirst]
  scenes.show('first', () => new Node('first'))
  // No picture is bare, so the patience is 1500 ms from the first `holds`: at 1400 the scene
  // waits, at 1600 it is shown with three pictures still awaited.
  expect([change.isDone, seen(0), seen(1400), seen(1600)]).toEqual([
    false,
    [false, false],
    [false, false],
    [true, true],
  ])
  scenes.show('second', () => new Node('second'))
  expect([change.isDone, seen(2000)]).toEqual([false, [false, false]])
  pictures.awaited = 0
  expect(seen(2100)).toEqual([true, true])
  // Whoever is asked for a few seconds does not wait for what lies behind the question.
  pictures.awaited = 3
  scenes.show('third', () => new Node('third'))
  expect(seen(3000)).toEqual([false, false])
  reveals.presses = true
  expect(seen(3100)).toEqual([true, true])
})
