/*
 * Checks levels, VIP rows, battle pass, features and payment bands against a small user table. The
 * rows go in before init, which builds the maps the tests read. The battle pass levels are
 * deliberately out of order, and one feature lacks its level, so that sorting and defaults show.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { putTable, shipTables } from '#test/tables'
import { UserConfMgr } from './UserConfMgr'

afterAll(shipTables)

beforeAll(() => {
  putTable('user', {
    LevelConf: [0, 100, 200, 300, 500, 700].map((TotalExp, i) => ({ Level: i + 1, TotalExp })),
    VipLevelConf: Array.from({ length: 12 }, (_, i) => ({ Level: i + 1, TotalExp: i * 10 })),
    BattlePassSeasonConf: [
      { SeasonId: 1, LevelGroupId: 1, StartTime: '2024-01-01 00:00:00', EndTime: '2024-02-01 00:00:00' },
    ],
    BattlePassLevelConf: [3, 1, 2].map(Level => ({ Level, GroupId: 1, TotalExp: Level * 100 })),
    LevelFunctionOpen: [{ BtnId: 15, LevelOpen: 20 }, { BtnId: 12 }],
  })
  UserConfMgr.init()
})

test('levels by experience', () => {
  // Level 2 begins at exactly 100, so 99 is still level 1; 5000 lies beyond the last row and gives
  // 6, the number of rows.
  expect([-5, 0, 99, 100, 200, 5000].map(UserConfMgr.getLevelByExp)).toEqual([1, 1, 1, 2, 3, 6])
  // Level 1 ends where level 2 begins, at 100; the last level has no successor and gives its own
  // 700.
  expect([1, 6].map(UserConfMgr.getLevelUpTotalExp)).toEqual([100, 700])
})

test('experience within a level is never more than the level holds; the last level is full', () => {
  expect(UserConfMgr.getExpNextLevel(5, 650)).toEqual({ exp: 150, expTotal: 200 })
  // 900 - 500 would be 400, but level 5 holds 700 - 500 = 200.
  expect(UserConfMgr.getExpNextLevel(5, 900)).toEqual({ exp: 200, expTotal: 200 })
  // Level 6 has no next level to measure, so it borrows the 200 between levels 5 and 6.
  expect(UserConfMgr.getExpNextLevel(6, 900)).toEqual({ exp: 200, expTotal: 200 })
  expect([UserConfMgr.getCurrentExp(650, 5), UserConfMgr.getCurrentExp(900, 6)]).toEqual([150, 200])
})

test('VIP levels beyond the last count as the last; there is no level 0', () => {
  expect(UserConfMgr.getVipConfigData(15).Level).toBe(12)
  expect(() => UserConfMgr.getVipConfigData(0)).toThrow('不正确的vip等级')
})

test('levels of a battle pass', () => {
  expect(UserConfMgr.getSeasonLevelDatas(1)?.map(row => row.Level)).toEqual([1, 2, 3])
  // The expected value is local midnight, so the season's text must be read as local time too.
  expect(UserConfMgr.getBpSeasonData(1)?.startTs).toBe(+new Date(2024, 0, 1) / 1000)
  // Season 2 has no row, which gives 0 here and null below.
  expect([UserConfMgr.getSeasonMaxLevel(1), UserConfMgr.getSeasonMaxLevel(2)]).toEqual([3, 0])
  expect(UserConfMgr.getSeasonLevelDatas(2)).toBeNull()
})

test('features and their levels', () => {
  expect([15, 12, 99].map(UserConfMgr.getFunctionOpenLevel)).toEqual([20, 0, 0])
  expect(UserConfMgr.getFuncIds()).toEqual([15, 12])
})

test('what minors may pay depends on their age', () => {
  const limits = [11, 12, 15, 16, 17, 18].map(age => UserConfMgr.getAddcitonData(age)?.PayLimit)
  expect(limits).toEqual([undefined, 5000, 5000, 10_000, 10_000, undefined])
})
