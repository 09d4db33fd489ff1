/*
 * Runs 4000 random takes and gives against one square, comparing each new place with all that are
 * still held, and finally empties it.
 */
import { expect, test } from 'vitest'
import { type Place, ShelfPacker } from './shelfPacker'

test('rectangles never overlap while others come and go, and room is used again', () => {
  const size = 256
  const shelves = new ShelfPacker(size)
  let seed = 7
  // The fixed seed makes every run repeat the same sequence; the products stay small enough to be
  // exact in a double.
  const random = (n: number) => (seed = (seed * 48271) % 2147483647) % n
  const held: (Place & { h: number })[] = []
  let refused = 0
  for (let i = 0; i < 4000; i++) {
    if (held.length > 0 && random(100) < 45) {
      shelves.give(held.splice(random(held.length), 1)[0]!)
      continue
    }
    const [w, h] = [8 + random(50), 8 + random(30)]
    const place = shelves.take(w, h)
    if (!place) {
      refused++
      for (const old of held.splice(0, held.length >> 1)) shelves.give(old)
      continue
    }
    expect(place.x + w).toBeLessThanOrEqual(size)
    expect(place.y + h).toBeLessThanOrEqual(size)
    // Strict comparisons let neighbours share an edge.
    const clash = held.find(o => o.x < place.x + w && place.x < o.x + o.w && o.y < place.y + h && place.y < o.y + o.h)
    expect(clash).toBeUndefined()
    held.push({ ...place, h })
  }
  expect(refused).toBeGreaterThan(0)
  for (const place of held) shelves.give(place)
  // The full square fits only if all the returned room has been joined again.
  expect(shelves.take(size, size)).not.toBeNull()
})
