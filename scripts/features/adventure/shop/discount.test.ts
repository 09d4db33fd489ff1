/*
 * Compares prices without a discount, at half and at a fixed price; 15 at half is expected as 7.
 */
import { expect, test } from 'vitest'
import { discounted } from './discount'

const half = { itemId: 1, name: '', desc: '', isFixed: false, value: 50, keepsGoods: false }

test.each([
  [15, null, 15],
  [15, half, 7],
  [15, { ...half, isFixed: true, value: 1 }, 1],
])('a price of %i becomes %#', (price, discount, expected) => {
  expect(discounted(price, discount)).toBe(expected)
})
