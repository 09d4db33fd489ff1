/*
 * Checks the arithmetic of the battle pass data without any window, on a small season of three
 * levels put in place of the real tables. Each test logs in through pass and reads the result from
 * the shared bpData.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, type gamedef, type Init } from '#schema/messages'
import { clock, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'

const passId = 9

afterAll(shipTables)

beforeAll(() => {
  // The totals 0, 100 and 300 make level 1 span 100 experience and level 2 span 200.
  putTable('user', {
    VipLevelConf: [],
    BattlePassSeasonConf: [
      { SeasonId: 1, LevelGroupId: 4, StartTime: '2025-03-15 10:00:00', EndTime: '2025-06-01 10:00:00' },
    ],
    BattlePassLevelConf: [0, 100, 300].map((TotalExp, i) => ({ Level: i + 1, GroupId: 4, TotalExp })),
  })
  putTable('item', { ItemConf: [{ Id: passId, ItemType: gameconf.ItemType.ITBattlePassAdvance }] })
  // The managers are set up after the tables are replaced, so that they serve these rows.
  UserConfMgr.init()
  ItemDataMgr.init()
})

beforeEach(async () => {
  await newDevice()
})

const { bpData } = UserDataMgr
const pass = (battle_pass: Init<gamedef.BattlePass>, ...items: number[]) =>
  logIn({ battle_pass: { season_id: 1, ...battle_pass }, items: items.map(item_id => ({ item_id, count: 1 })) })

// Level 2 starts at 100, so 150 gives 50 of 200. At level 1 the surplus of 180 is cut to 100.
// Level 3 shows the span before it, 300 - 100, whatever the experience.
test.each([
  ['fills within the level', 2, 150, { exp: 50, expTotal: 200 }],
  ['never more than full', 1, 180, { exp: 100, expTotal: 100 }],
  ['full at the highest level', 3, 0, { exp: 200, expTotal: 200 }],
])('the bar: %s', (_, level, exp, bar) => {
  pass({ level, exp })
  expect(bpData.getExpNextLevel()).toEqual(bar)
})

test('a reward waits while one of the reached levels is unclaimed, with the advance pass twice', () => {
  const rewards = { 1: { reward_time: 1 } }
  pass({ level: 1, rewards })
  expect(bpData.canReward).toBe(false)
  pass({ level: 2, rewards })
  expect(bpData.canReward).toBe(true)
  pass({ level: 1, rewards }, passId)
  expect(bpData.canReward).toBe(true)
  // No level is reached at 0, so even the advanced pass has nothing to give.
  pass({ level: 0 }, passId)
  expect(bpData.canReward).toBe(false)
})

// The season starts on Saturday 15 March at 10:00, so week 1 counts from Sunday 9 March at 10:00
// and ends after one day of play.
test('weeks count from the Sunday before the season', () => {
  pass({})
  const week = (time: string) => clock(time) && bpData.currentWeek
  // The season begins on a Saturday.
  expect(['2025-03-15 10:00', '2025-03-16 09:59', '2025-03-16 10:00', '2025-03-23 10:00'].map(week)).toEqual([
    1, 1, 2, 3,
  ])
  clock('2025-06-01 09:59')
  expect(bpData.currentTimeRemain).toBe(60)
  clock('2025-07-01 09:59')
  expect(bpData.currentTimeRemain).toBe(0)
})
