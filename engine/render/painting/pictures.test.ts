import { beforeAll, expect, test } from 'vitest'
import { family } from '#engine/assets/pictures'
import { Node } from '#engine/nodes/node'
import type { View } from '#engine/render/drawing/view'
import { Button } from '#engine/ui/button'
import type { Atlas } from './atlas'
import type { Pixels } from './bake'
import type { PaintWorkers } from './paintWorkers'
import { Pictures } from './pictures'

beforeAll(() => {
  // The path itself gives the size, so a test sets a picture's area, and with it its turn, by its
  // name.
  family(/^test\/(\d+)$/, ([, size]) => ({ w: Number(size), h: Number(size), paint() {} }))
  family(/^test\/(\d+)x(\d+)$/, ([, w, h]) => ({ w: Number(w), h: Number(h), paint() {} }))
})

const viewOf = (own: object = {}) => ({ alpha: 1, parent: null, node: new Node('picture'), ...own }) as unknown as View

function tapped(): Node {
  const button = new Node('button')
  button.add(Button)
  return button
}

type Done = (picture: Pixels | null, lost: boolean) => void

/** Painters that take one picture at a time. */
function studio() {
  const orders: { path: string; done: Done }[] = []
  const workers = {
    gone: false,
    // Free only while no order is open; this makes the cache choose again after each picture, so
    // the sequence of orders shows its ranking.
    get free() {
      return orders.length === 0
    },
    paint: ({ path }: { path: string }, done: Done) => orders.push({ path, done }),
  }
  // `take` must return an object, since a filled slot is what marks a picture as painted.
  const pages = { take: () => ({}), copy() {}, give() {} }
  const shown: View[] = []
  const pictures = new Pictures(pages as unknown as Atlas, workers as unknown as PaintWorkers, view => shown.push(view))
  const show = (path: string, view: Partial<View> = {}) => {
    pictures.use(viewOf(view), path, '', 1, 1)
  }
  /** Ends what is painted, and answers what it was. */
  const finish = (lost = false) => {
    pictures.work()
    // The order is removed before `done` runs, so the stub is free again and `done` can hand out
    // the next picture itself. After a lost one it does not, and the next `finish` relies on
    // `work`.
    const order = orders.pop()
    order?.done(lost ? null : new Uint8ClampedArray(4), lost)
    return order?.path
  }
  return { pictures, show, finish, shown, orders }
}

test('what can be tapped is painted before tiles, those before large art, and what nobody sees comes last', () => {
  const { show, finish } = studio()
  show('test/900')
  show('test/40', { alpha: 0 })
  show('test/200')
  show('test/50')
  show('test/300', { node: tapped() })
  const painted = Array.from({ length: 6 }, () => finish())
  // The button's turn is 90000 - 4096 * 4096, below zero; the tiles follow by area, 2500, 40000
  // and 810000. The clear one has only 1600 pixels, but its veil adds twice 4096 * 4096.
  expect(painted).toEqual(['test/300', 'test/50', 'test/200', 'test/900', 'test/40', undefined])
})

test('what a window covers is painted after the window, its hidden lights last, and nobody waits for it', () => {
  const { pictures, show, finish } = studio()
  show('test/40', { masked: true, alpha: 0 })
  show('test/800', { masked: true })
  show('test/900')
  const painted = [pictures.awaited, finish(), pictures.awaited, finish(), finish()]
  // Veils count 0, 1 and 2 here. The second 0 is read while test/800 is already being painted:
  // masked users do not count as waiting.
  expect(painted).toEqual([1, 'test/900', 0, 'test/800', 'test/40'])
})

test('before a scene comes into sight its ground is painted after the buttons, and what will be hidden still last', () => {
  const { pictures, show, finish } = studio()
  pictures.largestFirst = true
  const hidden = { alpha: 0, parent: null } as unknown as View
  show('test/50')
  show('test/800', { parent: hidden })
  show('test/900')
  show('test/300', { node: tapped() })
  // Positive turns change sign, so 900 (-810000) precedes 50 (-2500), while the button's is
  // negative already and stays. The veil is added afterwards and keeps 800 last.
  expect([finish(), finish(), finish(), finish()]).toEqual(['test/300', 'test/900', 'test/50', 'test/800'])
})

test('a painter gets the next picture when he has one ready, however long a frame takes', () => {
  const { pictures, show, orders } = studio()
  show('test/50')
  show('test/60')
  pictures.work()
  // There is no second `work`: the answer alone must bring the next order, even when it holds no
  // picture.
  orders.pop()!.done(null, false)
  expect(orders.map(({ path }) => path)).toEqual(['test/60'])
})

test('until it is painted, a picture leaves the former one in sight, but does not bring it back', () => {
  const { pictures, finish } = studio()
  const view = viewOf({ held: null, isAppearing: false })
  const former = pictures.use(view, 'test/40', '', 1, 1)!
  finish()
  view.held = former
  const next = pictures.use(view, 'test/50', '', 1, 1)!
  pictures.useOtherSize(view, next, 1)
  expect(view.held).toBe(former)
  view.isAppearing = true
  // Now the former picture is left, and as test/50 has no painted size yet, nothing replaces it.
  pictures.useOtherSize(view, next, 1)
  expect(view.held).toBeNull()
})

test('in windows that differ by a pixel a picture that was kept fits the place that it gets', () => {
  const heights = [0.985, 1].map(scale => {
    const orders: { key: string; h: number }[] = []
    const workers = { free: true, paint: (order: { key: string; h: number }) => orders.push(order) }
    const pictures = new Pictures({} as Atlas, workers as unknown as PaintWorkers, () => {})
    pictures.use(viewOf(), 'test/40x200', '', scale, 1)
    pictures.work()
    return orders.map(({ key, h }) => `${key} ${h}`)
  })
  // At 0.985 the width is 39.4, rounded up to 40, and the height follows from that width: 200, not
  // 197. Both scales thus share one key and one size.
  expect(heights[0]).toEqual(heights[1])
})

test('a picture whose painter ended is painted by another one', () => {
  const { pictures, show, finish, shown } = studio()
  show('test/60')
  // A lost picture goes back into the queue: it is still awaited, and no view has been told.
  expect([finish(true), pictures.awaited, shown.length]).toEqual(['test/60', 1, 0])
  expect([finish(), pictures.awaited, shown.length]).toEqual(['test/60', 0, 1])
})

test('while a picture is painted in a new size, it can be shown in the old one', () => {
  const { pictures, show, finish } = studio()
  show('test/80')
  finish()
  const view = viewOf()
  const larger = pictures.use(view, 'test/80', '', 1, 2)!
  // Zoom 2 makes a separate entry 160 wide, still without a slot, so the search through the steps
  // falls back to the one of 80.
  expect([larger.slot, pictures.useOtherSize(view, larger, 1)?.w]).toEqual([null, 80])
  finish()
  expect(pictures.useOtherSize(view, larger, 1)?.w).toBe(160)
})

test('what a view shows grows with it at once, and stays as it is while another picture is painted', () => {
  const { pictures, show, finish } = studio()
  show('test/80')
  show('test/90')
  finish()
  finish()
  const view = viewOf()
  view.held = pictures.use(view, 'test/80', '', 1, 1)
  const larger = pictures.use(view, 'test/80', '', 1, 2)!
  expect(pictures.useOtherSize(view, larger, 1)).toBe(view.held)
  const lit = pictures.use(view, 'test/80', 'lit', 1, 1)!
  expect(pictures.useOtherSize(view, lit, 1)).toBe(view.held)
  const other = pictures.use(view, 'test/90', '', 1, 2)!
  // Null although test/90 is painted in the smaller size: a view that holds another path keeps
  // that one unless it is just appearing.
  expect(pictures.useOtherSize(view, other, 1)).toBeNull()
})
