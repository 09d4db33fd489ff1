import { expect, test } from 'vitest'
import { FrameLimiter } from './frameLimiter'

test('slow graphics get a rest, but one long frame alone, or a page in the background, holds up nothing', () => {
  const limiter = new FrameLimiter({
    fenceSync: () => ({}),
    getSyncParameter: () => 1,
    deleteSync() {},
  } as never)
  /** Whether the next frame may come so soon after one that took so long. */
  const isReady = (frameMs: number, restMs: number) => {
    limiter.frameDrawn(0)
    limiter.ready(frameMs)
    return limiter.ready(frameMs + restMs)
  }
  expect([isReady(1200, 60), isReady(400, 190), isReady(400, 210)]).toEqual([true, false, true])
  expect(isReady(600_000, 210)).toBe(true)
})
