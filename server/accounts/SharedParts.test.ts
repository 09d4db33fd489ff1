/*
 * Makes random changes, writes the keys they name into a map that plays the database, and checks
 * that parts read back from it equal those in memory.
 */
import { expect, test } from 'vitest'
import { SharedParts } from './SharedParts'

/** So many changes, after each of which the server may be killed. */
const changeCount = 500
const some = (count: number) => Math.floor(Math.random() * count)

test('what players share comes back after a kill as it was, whether an entry, a place or a whole part changed last', () => {
  const file = new Map<string, unknown>()
  const changed = new Set<string>()
  const restart = () => {
    const parts = new SharedParts(key => changed.add(key))
    // `read` needs a part before its entries: 'workshop' sorts before 'workshop/designs/2', whose
    // newer value then replaces the one inside the part.
    for (const [key, value] of [...file].sort(([a], [b]) => (a < b ? -1 : 1))) parts.read(key, structuredClone(value))
    parts.add('workshop', { designs: {} })
    return parts
  }
  const save = (parts: SharedParts) => {
    for (const key of changed) {
      // Nothing for an entry that is gone or that is now written with a larger place around it:
      // its old record would otherwise come back at a restart.
      const value = parts.get(key)
      if (value === undefined) file.delete(key)
      else file.set(key, structuredClone(value))
    }
    changed.clear()
  }
  let parts = restart()
  for (let step = 0; step < changeCount; step++) {
    const id = some(4)
    const designs = parts.touch('workshop', 'designs') as Record<number, { step: number }>
    if (some(2)) designs[id] = { step }
    else delete designs[id]
    if (some(2)) save(parts)
    if (designs[id]) (parts.touch('workshop', 'designs', id) as { step: number }).step = -step
    if (some(3) === 0) (parts.touch('workshop') as { last?: number }).last = step
    save(parts)
    const before = structuredClone(parts.all)
    if (some(2)) parts = restart()
    expect(parts.all).toEqual(before)
  }
})
