/*
 * Checks two things the player store inherits: free draws from FreeRecruits and purchase limits
 * from Purchases. Small recruit tables replace the real ones, and each test begins with a new
 * device and a set clock. Time is moved by adding to GameCore.serverTimeStamp, so nothing has to
 * wait.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { cmsg, gameconf } from '#schema/messages'
import { clock, hear, hearWarning, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'
import { UserDataMgr } from './UserDataMgr'

const { RecruitCategoryType, RecruitType } = gameconf

afterAll(shipTables)

beforeAll(() => {
  putTable('recruit', {
    RecruitConf: [
      { Category: RecruitCategoryType.RCTHero, Params: [{ RecruitType: RecruitType.RTFree, LevelReq: 3 }] },
      { Category: RecruitCategoryType.RCTSkin, Params: [{ RecruitType: RecruitType.RTFree, LevelReq: 11 }] },
      { Category: RecruitCategoryType.RCTHeroSpirit, Params: [{ RecruitType: RecruitType.RTFree }] },
      { Category: RecruitCategoryType.RCTGold, EndTime: '2099-01-01', Params: [{ RecruitType: RecruitType.RTFree }] },
    ],
  })
})

beforeEach(async () => {
  await newDevice()
  clock('2026-01-05 12:00')
})

test('free recruits: by level, then by what the server tells; the red dot follows', () => {
  const store = UserDataMgr.instance
  const { RCTHero, RCTSkin, RCTGold } = RecruitCategoryType
  logIn()
  // The hero pool asks for level 3 and the skin pool for 11, so the logged-in player must stand
  // between them.
  expect([RCTHero, RCTSkin, RCTGold].map(category => store.recruitIsFree(category))).toEqual([true, false, false])
  // Even an empty message makes the store count its free pools again.
  store.updateRecruitFreeData(new cmsg.CNotifyRecruitFreeData())
  expect(UserDataMgr.instance.userDataNeedwarning(WarningEvent.recruit)).toBe(true)
  const dots = hearWarning(WarningEvent.recruit)
  const used = { category: RCTHero, total_times: 1, used_times: 1 }
  store.updateRecruitFreeData(new cmsg.CNotifyRecruitFreeData({ datas: [used] }))
  expect(UserDataMgr.instance.userDataNeedwarning(WarningEvent.recruit)).toBe(false)
  // The count fell from 1 to 0, which is one change and so one warning.
  expect(dots).toHaveLength(1)
  // A draw is left, but it becomes free only when the time is past next_refresh_time: now + 1
  // fails at first and passes after 2 are added.
  const later = { ...used, used_times: 0, next_refresh_time: GameCore.serverTimeStamp + 1 }
  store.updateRecruitFreeData(new cmsg.CNotifyRecruitFreeData({ datas: [later] }))
  expect(store.recruitIsFree(RCTHero)).toBe(false)
  GameCore.serverTimeStamp += 2
  expect(store.recruitIsFree(RCTHero)).toBe(true)
})

test('what was bought counts until the limit starts anew', () => {
  const now = GameCore.serverTimeStamp
  const limit = (shop_item_id: number, end_time: number) => ({ data: { shop_item_id, buy_count: 3 }, end_time })
  // End time 0 means no end; the second limit still runs for 5, and the third is over before it
  // arrives.
  logIn({ shop_item_limits: [limit(1, 0), limit(2, now + 5), limit(3, now - 5)] })
  const store = UserDataMgr.instance
  const counts = () => [1, 2, 3].map(id => store.getBuyCount(id))
  expect(counts()).toEqual([3, 3, 0])
  GameCore.serverTimeStamp += 6
  expect(counts()).toEqual([3, 0, 0])
  const changes = hear(GameCore.UPDATE_SHOP_LIMIT_DATA)
  store.shopLimitDataTick()
  // The first tick drops item 2 and tells of it; the second finds nothing to drop and stays
  // silent.
  store.shopLimitDataTick()
  expect(changes).toHaveLength(1)
})
