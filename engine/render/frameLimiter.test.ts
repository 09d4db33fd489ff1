import { expect, test } from 'vitest'
import { FrameLimiter } from './frameLimiter'

test('slow graphics get a rest, but a page that was in the background is drawn again soon', () => {
  const limiter = new FrameLimiter({
    fenceSync: () => ({}),
    getSyncParameter: () => 1,
    deleteSync() {},
  } as never)
  limiter.frameDrawn(0)
  expect([limiter.ready(400), limiter.ready(590), limiter.ready(600)]).toEqual([false, false, true])
  limiter.frameDrawn(1000)
  expect([limiter.ready(600_000), limiter.ready(600_500)]).toEqual([false, true])
})
