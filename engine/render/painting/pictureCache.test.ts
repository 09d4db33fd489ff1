/*
 * Checks with fake timers that a lookup gives up after 2000 ms when `caches.keys` never settles,
 * and that the next one returns null without any further time passing.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { PictureCache } from './pictureCache'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a cache that does not open keeps nobody waiting for pictures', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('self', { location: { origin: 'http://game' } })
  vi.stubGlobal('caches', { keys: () => new Promise(() => {}) })
  const cache = new PictureCache('1')
  const first = cache.find('a')
  await vi.advanceTimersByTimeAsync(2000)
  expect(await first).toBeNull()
  expect(await cache.find('b')).toBeNull()
})
