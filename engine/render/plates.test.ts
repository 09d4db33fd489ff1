/*
 * Draws a small scene through the real tree, Pictures and Plates, and checks which words are seen
 * while pictures are late. The workers are fakes that keep each order until a test answers it.
 * Every call of seen is one frame: time passes, the tree draws and marks what is missing, and then
 * Plates hides words or brings them back. The ground is never painted, so 'below' shows throughout
 * that its words do not wait.
 */
import { Texture } from 'pixi.js'
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { family } from '#engine/assets/pictures'
import { node } from '#engine/nodes/build'
import { scenes } from '#engine/scenes'
import { Sprite, sprite } from '#engine/ui/sprite'
import type { Looks } from './drawing/looks'
import { PixiTree } from './drawing/pixiTree'
import type { View } from './drawing/view'
import { drawers } from './drawing/views'
import type { Atlas } from './painting/atlas'
import type { PaintWorkers } from './painting/paintWorkers'
import { Pictures } from './painting/pictures'
import { Plates } from './plates'
import { WindowReveals } from './windowReveals'

// What draws asks at once which browser this is.
vi.hoisted(() => vi.stubGlobal('navigator', { userAgent: '' }))

beforeAll(() => {
  family(/^test\/plate$/, () => ({ w: 40, h: 40, slice: [9, 9, 9, 9], paint() {} }))
  family(/^test\/ground$/, () => ({ w: 900, h: 900, paint() {} }))
})

type Done = (pixels: Uint8ClampedArray | null, lost: boolean) => void

/** A ground with a plate, and words in the plate, on it and beside it. */
function screen() {
  // Plates measures its patience in milliseconds of the clock, so the tests have to move the time
  // themselves.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const orders = new Map<string, Done>()
  const workers = { free: true, paint: ({ path }: { path: string }, done: Done) => orders.set(path, done) }
  const atlas = { take: () => ({ texture: Texture.EMPTY }), copy() {} } as unknown as Atlas
  const views = new Map<string, View>()
  const draw = (view: View) => {
    views.set(view.node.name, view)
    const picture = view.node.get(Sprite)
    if (picture) drawers.find(([type]) => type === Sprite)![1](view, picture, looks)
  }
  const pictures = new Pictures(atlas, workers as unknown as PaintWorkers, draw)
  const plates = new Plates()
  const reveals = new WindowReveals(pictures)
  // Made after draw, which uses it: nothing may be drawn before this line has run.
  const looks = { scale: 1, pictures, plates, reveals, draw, drawInTurn: draw, forget() {} } as unknown as Looks
  const tree = new PixiTree(looks)
  const plate = sprite('plate', { picture: 'test/plate', w: 200, h: 100, x: 300 }, node('in'))
  // The plate reaches 100 to either side of its middle at 300: 390 is 90 away and lies on it, 410
  // is 110 away and does not.
  const [on, beside] = [node('on', { x: 390, y: 40 }), node('beside', { x: 410 })]
  scenes.root.addChild(sprite('ground', { picture: 'test/ground' }, node('below', { x: 300 }), plate, on, beside).node)
  /** Which words are to be seen after so long. */
  const seen = (milliseconds = 0) => {
    vi.advanceTimersByTime(milliseconds)
    tree.update(~0)
    pictures.work()
    plates.work()
    const isSeen = (view: View | null): boolean =>
      !view?.node || (view.visible && view.alpha > 0.5 && isSeen(view.parent as View))
    const words = ['below', 'in', 'on', 'beside'].filter(name => isSeen(views.get(name)!))
    // Eyes and hides must agree: no word in sight may count as hidden.
    expect(words.filter(name => plates.hides(views.get(name)!.node))).toEqual([])
    return words.join(' ')
  }
  return {
    seen,
    plate: plate.node,
    // Works only after a frame that ordered the picture. With isLost no pixels come while `lost`
    // stays false, which means that it cannot be painted.
    paint: (path: string, isLost = false) => orders.get(path)!(isLost ? null : new Uint8ClampedArray(4), false),
  }
}

test('what lies on a plate comes with it, and a ground hides nothing', () => {
  const { seen, paint } = screen()
  expect([seen(), seen(3000)]).toEqual(['below beside', 'below beside'])
  paint('test/plate')
  expect(seen()).toBe('below in on beside')
})

test('words do not wait for ever, nor for a plate that has been hidden', () => {
  const { seen, plate } = screen()
  expect([seen(), seen(3000)]).toEqual(['below beside', 'below beside'])
  // Hiding the plate also sets its clock back. Shown again at 3000, it is waited for until after
  // 8000: at 6000 the words are still hidden, at 8100 they are there.
  plate.active = false
  expect(seen()).toBe('below on beside')
  plate.active = true
  expect([seen(), seen(3000), seen(2100)]).toEqual(['below beside', 'below beside', 'below in on beside'])
})

test('words do not wait for a plate that cannot be painted', () => {
  const { seen, paint } = screen()
  expect(seen()).toBe('below beside')
  paint('test/plate', true)
  expect(seen()).toBe('below in on beside')
})
