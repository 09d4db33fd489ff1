/*
 * Walks one good through its day, second by second around the limits, and checks visibility, sale,
 * time to the opening and price together. The row and the times it caches are shared by the cases.
 */
import { expect, test } from 'vitest'
import type { ShopItemConfRow } from '#common/tables/rows'
import { clock } from '#test/players/player'
import { ShopDataMgr } from './ShopDataMgr'

const day = (time: string) => `2026-01-05 ${time}`
/**
 * The sale and the special price leave out both their limits: at 10:00:00 nothing sells yet, and
 * at 12:00:00 the price is 300 again. Showing includes its limits, 09:00:00 and 13:00:00.
 */
const row = {
  Price: 300,
  SpecialPrice: 100,
  SpecialPriceStartTime: day('11:00:00'),
  SpecialPriceEndTime: day('12:00:00'),
  ShowStartTime: day('09:00:00'),
  SellStartTime: day('10:00:00'),
  SellEndTime: day('13:00:00'),
} as ShopItemConfRow

test.each([
  { time: '08:59:59', shown: false, sells: false, opens: 3601, price: 300 },
  { time: '09:00:00', shown: true, sells: false, opens: 3600, price: 300 },
  { time: '10:00:00', shown: true, sells: false, opens: 0, price: 300 },
  { time: '11:00:01', shown: true, sells: true, opens: 0, price: 100 },
  { time: '12:00:00', shown: true, sells: true, opens: 0, price: 300 },
  { time: '13:00:00', shown: true, sells: false, opens: 0, price: 300 },
  { time: '13:00:01', shown: false, sells: false, opens: 0, price: 300 },
])('at $time a good costs $price', ({ time, shown, sells, opens, price }) => {
  clock(day(time))
  expect(ShopDataMgr.canShow(row)).toBe(shown)
  expect(ShopDataMgr.canSell(row)).toBe(sells)
  expect(ShopDataMgr.leftTimeOpen(row)).toBe(opens)
  expect(ShopDataMgr.getCurrentPrice(row)).toBe(price)
  // The copy also carries the end already cached in seconds, but canSell looks at the text first.
  expect(ShopDataMgr.canSell({ ...row, SellEndTime: undefined }), 'without an end').toBe(true)
})
