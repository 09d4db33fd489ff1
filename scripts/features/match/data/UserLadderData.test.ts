/*
 * Tests the player's match data through UserDataMgr: ladder ranks, score protection, arena runs
 * and requests for other players' info. The mode table is replaced by a few rows once for the
 * whole file, while each test begins on a new device with the clock set inside season 5. Expected
 * values therefore depend on those rows and that time.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gamedef } from '#schema/messages'
import { clock, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'

afterAll(shipTables)

beforeAll(() => {
  // Season 5 is the one season of ladder 1. At rank 10 the team range allows 2 ranks below and 3
  // above.
  putTable('mode', {
    LadderSeasonConf: [
      { SeasonId: 5, LadderType: 1, StartTime: '2026-01-01 00:00:00', EndTime: '2026-02-01 00:00:00' },
    ],
    LadderScoreConf: [{ Rank: 10, MainRank: 1, TotalStar: 0, TeamRankRange: { Min: 2, Max: 3 } }],
    ModeConf: [{ ModeId: 4, ArenaType: 1 }],
  })
  ModeDataMgr.init()
})

beforeEach(async () => {
  await newDevice()
  // Must fall within season 5: without a current season, getMatchTeamRange finds no own rank and
  // answers false.
  clock('2026-01-05 12:00')
})

const season = (season_id: number, rank: number) => new gamedef.LadderData({ ladder_type: 1, season_id, rank })

test('a new rank waits until the match window has shown it, and leaves other seasons alone', () => {
  const { ladderData } = UserDataMgr
  // Seasons 4, 5 and 6 of ladder 1, in this order; undefined where no data is held.
  const ranks = () => [4, 5, 6].map(id => ladderData.getLadderData(id, 1)?.rank)
  logIn({ ladder_datas: [season(4, 20), season(5, 10)] })
  ladderData.updateLadderData(season(5, 11))
  // Replaces the waiting 11, so only the latest rank is still to be shown.
  ladderData.updateLadderData(season(5, 12))
  expect(ranks()).toEqual([20, 10, undefined])
  expect(ladderData.getNotifiedLadderData(1)?.rank).toBe(12)
  ladderData.setLadderData(1)
  // The second call finds nothing waiting and must leave the ranks as they are.
  ladderData.setLadderData(1)
  // Season 6 is not held yet, so its rank is stored at once instead of waiting.
  ladderData.updateLadderData(season(6, 1))
  expect(ranks()).toEqual([20, 12, 1])
})

test('a new season leaves nothing of the old one to be shown', () => {
  const { ladderData } = UserDataMgr
  logIn({ ladder_datas: [season(5, 10)] })
  ladderData.updateLadderData(season(5, 11))
  // The waiting 11 is first written into season 5, then season 6 is added, so the old rank is kept
  // though never shown.
  ladderData.updateLadderData(season(6, 1))
  expect([ladderData.getNotifiedLadderData(1), ladderData.getLadderData(5, 1)?.rank]).toEqual([undefined, 11])
})

test('teams need close ranks', () => {
  logIn({ ladder_datas: [season(5, 10)] })
  // With an own rank of 10 the limits are 10 - 2 = 8 and 10 + 3 = 13, both included; 7 and 14 lie
  // just outside.
  const close = [7, 8, 13, 14].map(Rank => UserDataMgr.ladderData.getMatchTeamRange({ Rank }, 1))
  expect(close).toEqual([false, true, true, false])
})

test('score protection: ladders not told keep theirs, nothing told ends all', () => {
  const { ladderData } = UserDataMgr
  ladderData.settingLadderData({ 1: true })
  ladderData.settingLadderData({ 2: true })
  expect([1, 2].map(type => ladderData.isUseProtect(type))).toEqual([true, true])
  ladderData.settingLadderData({})
  expect([1, 2].map(type => ladderData.isUseProtect(type))).toEqual([undefined, undefined])
})

test('an arena run is joined until its reward is taken', () => {
  logIn()
  // Tries the statuses 0 to 6 in turn; mode 4 leads to arena type 1 through the table. All seven
  // updates concern one type, so a single entry must remain.
  const joined = Array.from({ length: 7 }, (_, status) => {
    UserDataMgr.arenaData.updateArenaBasedata(new gamedef.ArenaBaseData({ arena_type: 1, status }))
    return UserDataMgr.arenaData.isjoin(4)
  })
  expect(joined).toEqual([false, true, true, true, true, true, false])
  expect(UserDataMgr.arenaData.data).toHaveLength(1)
})

test('another player is asked for once, and again five seconds after the answer', () => {
  logIn()
  const { userInfoData } = UserDataMgr
  // Moves the server's time forward before asking, and the steps add up over the test.
  const ask = (seconds = 0) => {
    GameCore.serverTimeStamp += seconds
    return userInfoData.reqCheckSimpleInfo(9)
  }
  // Even a minute later the second request is refused, because the first has no answer yet.
  expect([ask(), ask(60)]).toEqual([true, false])
  userInfoData.updateUserInfo(9, new gamedef.UserSimpleInfo({ nickname: '甲' }))
  // Exactly five seconds after the answer is still too early; the sixth second lets the request
  // through.
  expect([ask(5), ask(1)]).toEqual([false, true])
  expect(userInfoData.getUserInfo(9)?.nickname).toBe('甲')
})
