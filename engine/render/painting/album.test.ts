/*
 * Checks that Album gives up on a cache whose keys never arrive: after two seconds of fake time
 * the first search yields null, and the next one needs no further time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { Album } from './album'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a cache that does not open keeps nobody waiting for pictures', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('self', { location: { origin: 'http://game' } })
  vi.stubGlobal('caches', { keys: () => new Promise(() => {}) })
  const album = new Album('1')
  const first = album.find('a')
  await vi.advanceTimersByTimeAsync(2000)
  expect(await first).toBeNull()
  expect(await album.find('b')).toBeNull()
})
