/*
 * Checks that a purchase limit counts only until its end time and that listeners hear of the end
 * once.
 */
import { beforeEach, expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { clock, hear, logIn, newDevice } from '#test/player'

beforeEach(async () => {
  await newDevice()
  clock('2026-01-05 12:00')
})

test('what was bought counts until the limit starts anew', () => {
  const now = GameCore.serverTimeStamp
  const limit = (shop_item_id: number, end_time: number) => ({ data: { shop_item_id, buy_count: 3 }, end_time })
  // Limit 1 has end 0 and never runs out, 2 runs out during the test, and 3 is over before login.
  logIn({ shop_item_limits: [limit(1, 0), limit(2, now + 5), limit(3, now - 5)] })
  const counts = () => [1, 2, 3].map(id => UserDataMgr.shopData.getBuyCount(id))
  expect(counts()).toEqual([3, 3, 0])
  GameCore.serverTimeStamp += 6
  expect(counts()).toEqual([3, 0, 0])
  const changes = hear(GameCore.UPDATE_SHOP_LIMIT_DATA)
  // The first tick drops limit 2 and emits; the second finds nothing to drop.
  UserDataMgr.shopData.shopLimitDataTick()
  UserDataMgr.shopData.shopLimitDataTick()
  expect(changes).toHaveLength(1)
})
