/*
 * Checks when a recruit is free and whether the red dot agrees. The test is one story whose steps
 * build on each other: first the level rules of the table, then the server's counts, then a
 * refresh time that passes.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { WarningEvent } from '#common/enums'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { cmsg, gameconf } from '#schema/messages'
import { hearWarning, logIn, newDevice } from '#test/player'
import { putTable, shipTables } from '#test/tables'

const { RecruitCategoryType, RecruitType } = gameconf

afterAll(shipTables)
beforeEach(newDevice)

beforeAll(() => {
  // Hero asks for level 3 and skin for level 11, so that the player who logs in below meets the
  // first and not the second.
  putTable('recruit', {
    RecruitConf: [
      { Category: RecruitCategoryType.RCTHero, Params: [{ RecruitType: RecruitType.RTFree, LevelReq: 3 }] },
      { Category: RecruitCategoryType.RCTSkin, Params: [{ RecruitType: RecruitType.RTFree, LevelReq: 11 }] },
      { Category: RecruitCategoryType.RCTHeroSpirit, Params: [{ RecruitType: RecruitType.RTFree }] },
      { Category: RecruitCategoryType.RCTGold, EndTime: '2099-01-01', Params: [{ RecruitType: RecruitType.RTFree }] },
    ],
  })
})

test('free recruits: by level, then by what the server tells; the red dot follows', () => {
  const { instance: player, recruitData: store } = UserDataMgr
  const { RCTHero, RCTSkin, RCTGold } = RecruitCategoryType
  logIn()
  expect([RCTHero, RCTSkin, RCTGold].map(category => store.recruitIsFree(category))).toEqual([true, false, false])
  // A notice without entries uses nothing up, so the dot stays.
  store.updateRecruitFreeData(new cmsg.CNotifyRecruitFreeData())
  expect(player.userDataNeedwarning(WarningEvent.recruit)).toBe(true)
  // Listening starts only now, so the one warning counted below comes from the update that spends
  // the free recruit.
  const dots = hearWarning(WarningEvent.recruit)
  const used = { category: RCTHero, total_times: 1, used_times: 1 }
  store.updateRecruitFreeData(new cmsg.CNotifyRecruitFreeData({ datas: [used] }))
  expect(player.userDataNeedwarning(WarningEvent.recruit)).toBe(false)
  expect(dots).toHaveLength(1)
  // Nothing is used here, yet the recruit has to wait for its refresh time, one second ahead.
  // Moving the clock by 2 passes it without another notice.
  const later = { ...used, used_times: 0, next_refresh_time: GameCore.serverTimeStamp + 1 }
  store.updateRecruitFreeData(new cmsg.CNotifyRecruitFreeData({ datas: [later] }))
  expect(store.recruitIsFree(RCTHero)).toBe(false)
  GameCore.serverTimeStamp += 2
  expect(store.recruitIsFree(RCTHero)).toBe(true)
})
