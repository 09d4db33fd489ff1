/*
 * Checks that a lifted node keeps its distance to the window's sides when the window grows
 * meanwhile.
 */
import { expect, test } from 'vitest'
import { Align, node } from '#engine'
import { LiftedNode } from './LiftedNode'

test('a button above an overlay goes with the foot of its window, and so does its place', () => {
  const save = node('save', { w: 300, h: 60 })
  const window = node('window', { w: 1600, h: 900 }, save)
  const overlay = node('overlay', { w: 1600, h: 900 })
  node('scene', {}, window, overlay)
  save.add(Align, { right: 100, bottom: 20 }).apply()
  const lifted = new LiftedNode(save, window, overlay, 0)
  // Grows after the lift. The foot moves from -450 to -550, and the button, 20 above it and 60
  // high, from -400 to -500.
  window.height = 1100
  lifted.follow()
  expect([save.y, lifted.place.y]).toEqual([-500, -500])
  lifted.putBack()
  // Put back, it takes the new position along and not the one it was lifted from.
  expect([save.parent, save.y]).toEqual([window, -500])
})
