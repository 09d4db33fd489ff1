/*
 * Runs PaintWorkers against fake workers and a fake clock. Each test orders work, lets the workers
 * answer, fail or stay silent by hand, and moves the time on to see who is replaced and what the
 * callers hear. The number of processors is stubbed because the pool's size is derived from it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Answer, Order } from './painter'
import { PaintWorkers } from './paintWorkers'

class FakeWorker {
  onmessage!: (event: { data: Answer }) => void
  onerror!: (event: { message: string; preventDefault(): void }) => void
  readonly orders: Order[] = []
  ended = false
  postMessage = (order: Order) => this.orders.push(order)
  terminate = () => {
    this.ended = true
  }
  fail = () => this.onerror({ message: 'did not load', preventDefault() {} })
}

// Two processors make a pool of a single worker, so `started[0]` gets every order until it is
// replaced.
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { hardwareConcurrency: 2 })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

/**
 * `started` also keeps the workers that have ended, in the order of their start; `ends` collects
 * what each finished order reported.
 */
function hire(loadArt?: () => Promise<unknown>) {
  const started: FakeWorker[] = []
  const painters = new PaintWorkers(() => {
    started.push(new FakeWorker())
    return started.at(-1) as unknown as Worker
  }, loadArt)
  const ends: [picture: unknown, lost: boolean][] = []
  const order = (key: string, w = 1, h = 1) =>
    painters.paint({ key, path: key, mood: '', w, h }, (picture, lost) => ends.push([picture, lost]))
  return { painters, started, ends, order }
}

test('a painter that gives up is replaced, and its pictures are ordered again', () => {
  const { painters, started, ends, order } = hire()
  order('a')
  started[0]!.onmessage({ data: { gaveUp: 'offline' } })
  // The caller hears of the loss at once, but the replacement comes only after 500 ms, so nobody
  // is free yet.
  expect([ends, started[0]!.ended, painters.free]).toEqual([[[null, true]], true, false])
  vi.advanceTimersByTime(1000)
  expect([started.length, painters.free]).toEqual([2, true])
})

test('a painter may be slow to come and to paint, and is given up once he gives no sign of life', () => {
  const { started, ends, order } = hire()
  order('a')
  // That is 24 looks of 5 s, below the 36 allowed before the first sign of life. From then on 12
  // are allowed, and each pause of 30 s uses 6.
  vi.advanceTimersByTime(120_000)
  for (let i = 0; i < 10; i++) {
    started[0]!.onmessage({ data: 'still here' })
    vi.advanceTimersByTime(30_000)
  }
  expect([ends, started[0]!.ended]).toEqual([[], false])
  vi.advanceTimersByTime(60_000)
  expect([ends, started[0]!.ended]).toEqual([[[null, true]], true])
})

test('whoever orders what is painted already gets it with the first one', () => {
  const { started, ends, order } = hire()
  order('a')
  order('a')
  const product = new Uint8ClampedArray(4)
  // The second order for the same key is not posted; its callback is hung onto the first one's, so
  // one answer serves both.
  for (const { key } of started[0]!.orders as { key: string }[]) started[0]!.onmessage({ data: { key, product } })
  expect(ends).toEqual([
    [product, false],
    [product, false],
  ])
})

// Each picture counts 1,440,000 pixels. With one job the limit is that of a piece of music,
// 15,000,000; with two it falls to 150,000.
test('the next picture lies ready behind a large one, and no third', () => {
  const { painters, order } = hire()
  const roomAfter = ['a', 'b'].map(key => {
    order(key, 1600, 900)
    return painters.free
  })
  expect(roomAfter).toEqual([true, false])
})

// Four processors make three workers. Music is shared among all but the first, which stays idle
// and so gets the picture.
test('while music is made, a painter is left for pictures', () => {
  vi.stubGlobal('navigator', { hardwareConcurrency: 4 })
  const { painters, started, order } = hire()
  for (const part of ['a', 'b', 'c', 'd']) void painters.synthesize(part, 1)
  order('picture')
  const makesMusic = ({ orders }: FakeWorker) => orders.some(one => typeof one === 'object' && 'sound' in one)
  expect(started.filter(makesMusic).length).toBe(2)
  expect(started.find(worker => !makesMusic(worker))!.orders).toMatchObject([{ path: 'picture' }])
})

test('painters that end now and then are always replaced, and many at once are after a while', () => {
  vi.stubGlobal('navigator', { hardwareConcurrency: 4 })
  const { started } = hire()
  const working = () => started.filter(({ ended }) => !ended)
  // Five minutes between losses exceed the three after which earlier ones are forgotten, so each
  // counts as the first and is replaced after 500 ms.
  for (let i = 0; i < 10; i++) {
    working()[0]!.fail()
    vi.advanceTimersByTime(300_000)
    expect(working().length).toBe(3)
  }
  // The first six are replaced within the 5 s, after 500 to 3000 ms. The seventh and eighth have
  // to wait three minutes, which leaves one of three at work.
  for (let i = 0; i < 8; i++) {
    working()[0]!.fail()
    vi.advanceTimersByTime(5000)
  }
  expect(working().length).toBe(1)
  vi.advanceTimersByTime(300_000)
  expect(working().length).toBe(3)
})

test('where none can start, the page loads what painting takes', async () => {
  const loadArt = vi.fn(async () => {})
  const { painters, started } = hire(loadArt)
  // Six replacements fail like the first worker; the seventh loss leaves the pool empty, and only
  // then is the art loaded.
  for (let i = 0; i < 10 && !painters.gone; i++) {
    if (!started.at(-1)!.ended) started.at(-1)!.fail()
    await vi.advanceTimersByTimeAsync(5000)
  }
  expect([painters.gone, loadArt.mock.calls.length]).toEqual([true, 1])
})
