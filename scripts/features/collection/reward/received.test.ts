/*
 * Checks the order that received gives to a thing that comes both new and replaced.
 */
import { expect, test } from 'vitest'
import { received } from './received'

test('of two of one kind the new one comes first, wherever they lie', () => {
  const pack = (Id: number) => ({ Id, Count: 1 })
  // The shuffle is random, so a single pass could succeed by luck; thirty make that unlikely.
  for (let i = 0; i < 30; i++) {
    const all = received([pack(1), pack(2), pack(3)], [{ source_item: pack(2), new_items: [pack(9)] }])
    expect(all.filter(({ item }) => item.Id === 2).map(({ turnedInto }) => turnedInto?.Id)).toEqual([undefined, 9])
    expect(all).toHaveLength(4)
  }
})
