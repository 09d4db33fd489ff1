/*
 * Plays films without a browser player: the tests step the loop by hand or put a plain object in
 * place of the overlay, then compare the list of events told with what they expect. The overlay
 * and the served films are shared, so both are put back after a test.
 */
import { afterEach, expect, test } from 'vitest'
import { assets } from '#engine/assets/assets'
import { loop } from '#engine/loop'
import { at, clip } from '#engine/motion/clips'
import { rig } from '#engine/motion/skeleton'
import { Node } from '#engine/nodes/node'
import { scenes } from '#engine/scenes'
import { useOverlay } from './overlay'
import { type Video, video } from './video'

afterEach(() => {
  useOverlay(null)
  assets.serve({ films: {} })
})

test('a skeleton of its path stands in for a film that is not shipped, until it ends or is stopped', () => {
  rig(/^test\/painted$/, () => ({ root: new Node('story'), clips: { animation: clip(at(1, () => {})) } }))
  const film = video('film', { path: 'resruntime/test/painted', w: 1600, h: 1200 })
  scenes.root.addChild(film.node)
  const told: string[] = []
  for (const event of ['ready', 'clicked', 'completed']) film.node.on(event, () => told.push(event))
  const pass = (steps: number) => {
    for (let i = 0; i < steps; i++) loop.step()
  }
  film.play()
  const scaleIn = (w: number, h: number) => {
    Object.assign(film.node, { width: w, height: h })
    return film.node.find('painted')?.scale
  }
  // With a design of 1600 x 900, 1600 x 1200 gives min(1, max(0.8, 1.33)) = 1, and 2200 x 900
  // gives min(1.375, max(1.1, 1)) = 1.1.
  expect([scaleIn(1600, 1200), scaleIn(2000, 900), scaleIn(2200, 900)]).toEqual([1, 1, 1.1])
  // The clip ends at 1 second: 50 steps fall short of it, 20 more pass it.
  pass(50)
  film.node.emit('touch-end')
  expect(told).toEqual(['ready', 'clicked'])
  pass(20)
  expect(told).toEqual(['ready', 'clicked', 'completed'])
  film.play()
  film.stop()
  pass(70)
  // The second 'ready' was told before `stop`, since `begin` does nothing once it is not playing.
  expect(told).toEqual(['ready', 'clicked', 'completed', 'ready'])
  // Hiding a film that has stopped destroys what was painted; one still playing would keep it.
  film.node.active = false
  expect(film.node.find('painted')).toBeNull()
})

test('only a film that is shipped is asked for; one that nobody painted is over at once', () => {
  const told: string[] = []
  useOverlay({ open: film => told.push(`shows ${(film as Video).address}`), close() {}, write() {} })
  assets.serve({ films: { 'test/story': '/story.mp4' } })
  const film = video('film', { path: 'test/none' })
  film.node.on('completed', () => told.push('completed'))
  film.play()
  film.path = 'test/story'
  // This `open` reports no end, so `playing` stays true, while the film before had neither address
  // nor rig and completed within `play`.
  film.play()
  expect([told, film.playing]).toEqual([['completed', 'shows /story.mp4'], true])
})
