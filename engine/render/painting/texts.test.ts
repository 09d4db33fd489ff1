/*
 * Checks where Texts puts texts on its canvas, what it copies to the pages, and when
 * InlinePictures lets a text count as whole. Nothing is really painted: atlas, document and
 * workers are fakes, and copies keeps the corners only.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { family } from '#engine/assets/pictures'
import type { View } from '#engine/render/drawing/view'
import type { Atlas, Slot } from './atlas'
import { InlinePictures } from './inlinePictures'
import type { PaintWorkers } from './paintWorkers'
import { Texts } from './texts'

afterEach(() => vi.unstubAllGlobals())

/** What is copied to the pages: from where on the canvas. */
function desk() {
  const copies: { x: number; y: number }[] = []
  const pages = {
    take: (width: number, height: number) => ({ texture: { width, height } }),
    copy: (_: Slot, __: unknown, x: number, y: number) => copies.push({ x, y }),
    give() {},
  }
  const g = new Proxy({}, { get: () => () => {} })
  // Has to come before Texts is made, whose constructor creates the canvas.
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => g }) })
  const texts = new Texts(pages as unknown as Atlas)
  const write = (key: string) => {
    const view = {} as View
    const text = texts.use(view, key, 300, 40, () => true)
    return () => text.leave(view)
  }
  return { texts, copies, write }
}

test('texts that go before anybody has seen them take no room from the next one', () => {
  const { texts, copies, write } = desk()
  // Each one leaves at once, which drops its copy but not the room it took, so flush must start
  // again at the corner even with nothing to copy.
  for (let i = 0; i < 200; i++) write(`seconds ${i}`)()
  texts.flush()
  write('the next one')
  texts.flush()
  expect(copies).toEqual([{ x: 0, y: 0 }])
})

test('a full canvas is copied before the next row begins', () => {
  const { texts, copies, write } = desk()
  // With a gutter of one pixel each takes 302 x 42: six in a row, twelve rows. The canvas is
  // copied by itself after 72 and 144 texts, and the last 56 wait for the flush.
  for (let i = 0; i < 200; i++) write(`row ${i}`)
  texts.flush()
  expect(copies).toHaveLength(200)
  expect(Math.max(...copies.map(({ y }) => y + 42))).toBeLessThanOrEqual(512)
})

test('a text is whole once the sign between its words has come, or cannot be painted', () => {
  family(/^test\/sign$/, () => ({ w: 20, h: 20, paint() {} }))
  let done: (picture: null, lost: boolean) => void = () => {}
  const workers = { paintDrawing: (_: unknown, told: typeof done) => void (done = told) }
  const inline = new InlinePictures(workers as unknown as PaintWorkers, () => {})
  const isWhole = () =>
    inline.draw({} as CanvasRenderingContext2D, { picture: 'test/sign', x: 0, y: 0, w: 20, h: 20 }, 1)
  expect([isWhole(), isWhole()]).toEqual([false, false])
  // Lost leaves the text unfinished; null without being lost means there is nothing to wait for.
  done(null, true)
  expect(isWhole()).toBe(false)
  done(null, false)
  expect(isWhole()).toBe(true)
})
