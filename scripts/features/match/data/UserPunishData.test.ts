/*
 * Gives the punish data a table of four costs and several cancel counts, and checks the price of
 * the next cancel and the wait that is left.
 */
import { beforeEach, expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { newDevice } from '#test/player'

beforeEach(newDevice)

test('each cancelled match costs more than the one before', () => {
  const MatchCancelPunish = [10, 60, 300, 600].map((Time, i) => ({ CancelTimes: i + 1, Time }))
  GameCore.globalData = { ...GameCore.globalData, MatchCancelPunish }
  const { punishData } = UserDataMgr
  // The table ends at 4 cancels: counts 4 and 9 ask for rows 5 and 10, and both get the last row,
  // 600.
  const costs = [0, 1, 2, 3, 4, 9].map(cancelled => {
    punishData.updatePunishData(cancelled, GameCore.serverTimeStamp + 30)
    return punishData.getNextPunishTime()
  })
  expect(costs).toEqual([10, 60, 300, 600, 600, 600])
  expect(punishData.punishRemain).toBe(30)
})
