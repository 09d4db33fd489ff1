/*
 * Checks the VIP data against a small made-up level table: perks, experience bar, rewards, red
 * dots and decorations. The tables are put in place before the managers read them, and each test
 * logs in with the VIP state it needs. Expected values follow from the rules in the table setup,
 * where index i describes level i + 1.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gamedef, type Init } from '#schema/messages'
import { logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'

const speaker = gamedef.UserCounterType.UCT_TODAY_FREE_SPEAKER_USED_TIMES
/**
 * Total experience at which each level begins: level 2 at 100, level 3 at 300, level 12 at 999999.
 */
const exp = [0, 100, 300, 600, 1000, 2000, 5000, 10000, 20000, 50000, 103000, 999999]

afterAll(shipTables)

beforeAll(() => {
  shipTables()
  putTable('user', {
    VipLevelConf: exp.map((TotalExp, i) => ({
      Level: i + 1,
      TotalExp,
      FreeSpeakerTimes: i === 1 || i === 2 ? 2 : 0,
      FreeRecruitSpiritTimes: i >= 2 ? 1 : 0,
      NtfWhenLogin: i >= 7,
      GiftQuestId: 500 + i + 1,
      Reward: [4777779, 4666669, 800001, 800006].map(Id => ({ Id, Count: 1 })),
      HideReward: i ? undefined : [800001, 800006, 0],
    })),
  })
  putTable('quest', { QuestConf: exp.map((_, i) => ({ QuestId: 500 + i + 1, QuestType: 9 })) })
  // Has to follow putTable, so that the managers are built from the rows above.
  UserConfMgr.init()
  QuestDataMgr.init()
})

beforeEach(async () => {
  await newDevice()
})

const { vipData } = UserDataMgr
/**
 * Sets active_time for each player with VIP; a test may still override it.
 */
const vip = (vip_info: Init<gamedef.VipInfo>) => logIn({ vip_info: { active_time: 1, ...vip_info } })

test('each level lists what it changes', () => {
  vip({ level: 1 })
  const column = (name: 'FreeSpeakerTimes' | 'FreeRecruitSpiritTimes' | 'NtfWhenLogin') =>
    vipData.vipConfigData.slice(0, 9).map(row => row[name])
  // A value equal to that of the level before is listed as 0. Levels 2 and 3 both grant 2 speaker
  // lines, so only level 2 shows them. The flag column does the same: false for level 1, true at
  // level 8 where it changes, and 0 elsewhere.
  expect(column('FreeSpeakerTimes')).toEqual([0, 2, 0, 0, 0, 0, 0, 0, 0])
  expect(column('FreeRecruitSpiritTimes')).toEqual([0, 0, 1, 0, 0, 0, 0, 0, 0])
  expect(column('NtfWhenLogin')).toEqual([false, 0, 0, 0, 0, 0, 0, true, 0])
})

test('rewards of the start are told apart from those of the level', () => {
  // HideReward of level 1 names two of its four items, so these leave getReward and appear in
  // getVIPActiveReward instead. The id 0 has no matching reward and comes back without a Count.
  // Level 2 hides nothing and keeps all four.
  expect(vipData.getReward(1).map(item => item.Id)).toEqual([4777779, 4666669])
  expect(vipData.getReward(2)).toHaveLength(4)
  expect(vipData.getVIPActiveReward(1)).toEqual([{ Id: 800001, Count: 1 }, { Id: 800006, Count: 1 }, { Id: 0 }])
})

// The bar counts from the start of the level. At level 2 with 150 it shows 150 - 100 = 50 of 300 -
// 100 = 200. The highest level has no next one, so it shows the last step, 999999 - 103000 =
// 896999, as full and ignores the 5.
test.each([
  ['without a level', 0, 0, [0, 100]],
  ['within a level', 2, 150, [50, 200]],
  ['at the highest level', 12, 5, [896999, 896999]],
])('the bar %s', (_, level, exp, bar) => {
  vip({ level, exp })
  expect([vipData.getCurExp(), vipData.getTotalExp()]).toEqual(bar)
})

test('a player without VIP has no perks', () => {
  logIn()
  expect([vipData.getCurrentVipConfig(), vipData.getVipFreeCount(), vipData.canRecruitSpiritFree()]).toEqual([
    undefined,
    0,
    false,
  ])
  expect([vipData.isVip(0), vipData.getIsFreeTumpet()]).toEqual([false, false])
})

test('free speaker lines are used up within a day', () => {
  vip({ level: 2 })
  // Level 2 grants two lines, so the third is no longer free.
  const free = [0, 1, 2].map(used => {
    UserDataMgr.instance.setUserCountData(String(speaker), used)
    return vipData.getIsFreeTumpet()
  })
  expect(free).toEqual([true, true, false])
})

test('red dots: unclaimed rewards up to the level, gifts of every level', () => {
  const dots = () =>
    [1, 2, 3, 9999].map(level => UserDataMgr.instance.userDataNeedwarning(WarningEvent.vipReward, level))
  const rewarded_quests = exp.map((_, i) => ({ quest_id: 500 + i + 1 }))
  // All twelve gift quests are claimed here, which leaves only the level rewards to light a dot.
  // Level 3 stays dark because the player is at level 2.
  logIn({ rewarded_quests, vip_info: { active_time: 1, level: 2 } })
  vipData.updateIsGetReward(1, 77)
  expect(dots()).toEqual([false, true, false, true])
  vipData.updateIsGetReward(2, 77)
  expect(dots()).toEqual([false, false, false, false])
  // Without VIP, and with only the twelfth gift unclaimed, just the dot asked for with 9999 is
  // lit.
  logIn({ rewarded_quests: rewarded_quests.slice(0, 11) })
  expect(dots()).toEqual([false, false, false, true])
})

test('a level without a decoration keeps the one below', () => {
  const level = (look?: { viplevel: number }) => look?.viplevel
  // Level 11 has no login card of its own and falls back to that of 8; below 8 there is none to
  // fall back to.
  expect([7, 8, 11, 12].map(at => level(vipData.getLoginCardItemInfo(at)))).toEqual([undefined, 8, 8, 12])
  expect([9, 10, 11, 12].map(at => level(vipData.getUserTipsBgByVipLevel(at)))).toEqual([undefined, 10, 10, 12])
  expect([8, 9, 12].map(at => level(vipData.getPostCardItemInfo(at)))).toEqual([undefined, 9, 9])
  // With false the fallback is off, so level 11 gets nothing.
  expect(vipData.getLoginCardItemInfo(11, false)).toBeUndefined()
})

test('a decoration is called the same as the item that stands for it', () => {
  const names = vipData.specialId.map(id => vipData.getSpecialItemInfo(id)?.name)
  // Guards the comparison below, which would also hold if every lookup gave undefined on both
  // sides.
  expect(names).toContain('神王专属名片')
  expect(names).toEqual(vipData.specialId.map(id => ItemDataMgr.getItemDataById(id)?.Name))
})
