/*
 * Checks the mode lookups against one small table and a session whose clock the tests set
 * themselves. Each test that depends on time calls setNow first, as the clock is shared and keeps
 * its last value from test to test. The times are mostly picked right at a border, to pin down
 * which end of a range still counts. The real session and tables are put back at the end.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { connectSession, session } from '#common/session'
import { gameconf } from '#schema/messages'
import { putTable, shipTables } from '#test/tables'
import { ModeDataMgr } from './ModeDataMgr'

afterAll(shipTables)

const { GRTRPS1v1, GRT1v1, GRT2v2, GRTBON1v1 } = gameconf.GameRuleType
/**
 * A copy, taken before connectSession replaces the entries, so that the afterAll below can restore
 * them.
 */
const before = { ...session }
let now = 0
/**
 * Slashes make Date read the text as local time. The result is in seconds, like session.now().
 */
const setNow = (text: string) => (now = +new Date(text.replaceAll('-', '/')) / 1000)
afterAll(() => connectSession(before))

/**
 * Stars needed for ranks 1 to 21; the index is the rank minus 1.
 */
const stars = [0, 2, 4, 6, 9, 12, 15, 18, 21, 24, 27, 30, 33, 37, 42, 47, 52, 57, 62, 67, 82]

beforeAll(() => {
  // Level 5 is one short of what mode 3 asks for.
  connectSession({ now: () => now, level: () => 5 })
  // Id and SeasonId differ on purpose, so that mixing them up shows.
  const season = (Id: number, SeasonId: number, year: number) => ({
    Id,
    SeasonId,
    LadderType: 1,
    StartTime: `${year}-01-01 00:00:00`,
    EndTime: `${year}-12-31 23:59:59`,
  })
  putTable('mode', {
    ModeConf: [
      { ModeId: 1, RuleType: GRTRPS1v1, ClientFilterType: 3, SpectateOption: [1, 2] },
      { ModeId: 2, RuleType: GRT1v1, ClientFilterType: 2, LadderType: 1 },
      { ModeId: 3, RuleType: GRT1v1, ClientFilterType: 2, LevelReq: 6, SpectateOption: [1] },
      { ModeId: 6, RuleType: GRT2v2, ClientFilterType: 1, LadderType: 2 },
      {
        ModeId: 8,
        RuleType: GRTBON1v1,
        ArenaType: 1,
        OpenTime: '2024-05-01 00:00:00',
        CloseTime: '2024-06-01 00:00:00',
      },
    ],
    LadderScoreConf: stars.map((TotalStar, i) => ({
      Rank: i + 1,
      MainRank: 1 + Math.floor(i / 4),
      TotalStar,
      NeedDeckCount: [{ LadderType: 1, Count: i < 6 ? 4 : i < 14 ? 5 : 6 }],
    })),
    LadderSeasonConf: [season(16, 12, 2024), season(17, 13, 2025)],
    LadderSeasonRewardConf: [{ Id: 1, SeasonId: 12, LadderType: 1, Rank: 3 }],
    ArenaConf: [{ ArenaType: 1, MaxWin: 12 }],
    CompetitionConf: [
      {
        Id: 1,
        StartTime: '2024-05-01 00:00:00',
        EndTime: '2024-06-01 00:00:00',
        PlayStartTime: '2024-05-10 00:00:00',
        PlayEndTime: '2024-05-20 00:00:00',
        PlayTimeSection: [
          { Start: '12:00:00', End: '14:00:00' },
          { Start: '19:00:00', End: '22:00:00' },
        ],
      },
    ],
    FactionBattleConf: [
      {
        Boss: [
          { GroupId: 1, HeroId: 7 },
          { GroupId: 1, HeroId: 8 },
        ],
      },
    ],
  })
  ModeDataMgr.init()
  // The boss groups are not part of init and need their own call.
  ModeDataMgr.setModeBossCard()
})

test('stars give the rank that they reach', () => {
  // Rank 2 needs 2 stars, so 1 star is still rank 1. Rank 20 begins at 67 and rank 21 at 82, hence
  // 81 stays at 20, and 500 stays at the last rank.
  const ranks = [0, 1, 2, 5, 66, 67, 81, 82, 500].map(count => ModeDataMgr.getLadderScoreByStar(count)?.Rank)
  expect(ranks).toEqual([1, 1, 2, 3, 19, 20, 20, 21, 21])
})

test('decks are allowed from the lowest rank on', () => {
  const need = ModeDataMgr.getNeedDeckCountData(1)!
  // Ranks 1 to 6 allow 4 decks, 7 to 14 allow 5, and from 15 on it is 6. Each count maps to the
  // first rank that has it.
  expect(Object.fromEntries(need.CountNeedRankMap)).toEqual({ 4: 1, 5: 7, 6: 15 })
  expect(need.maxDeckCount).toBe(6)
  expect([ModeDataMgr.getUnlockDeckCount(1, 7), ModeDataMgr.getUnlockDeckCount(2, 7)]).toEqual([5, 0])
})

test('a mode without dates is open and keeps the far dates', () => {
  setNow('2024-05-01 00:00:00')
  // Mode 8 opens at this very second and already counts as open; the level is left out of the
  // check here.
  expect([3, 8, 99].map(id => ModeDataMgr.modeIsOpen(id, false))).toEqual([true, true, false])
  expect(ModeDataMgr.modeIsOpen(3)).toBe(false)
  // The calls above wrote these dates into the row, which had none.
  expect(ModeDataMgr.getModeByid(3)).toMatchObject({
    OpenTime: '2000-01-01 01:01:01',
    CloseTime: '2999-01-01 00:01:01',
  })
  setNow('2024-04-30 23:59:59')
  expect(ModeDataMgr.modeIsOpen(8)).toBe(false)
})

test('kinds of modes', () => {
  // Mode 2 has the same filter and rule but belongs to a ladder, so it is passed over.
  expect(ModeDataMgr.get1v1NormalModeId()).toBe(3)
  expect([1, 2, 3, 6, 99].map(ModeDataMgr.isNormal)).toEqual([false, false, true, false, false])
  expect([1, 2, 3, 6, 99].map(ModeDataMgr.isLadder)).toEqual([false, true, false, true, false])
  // Mode 3 offers a single option, which leaves nothing to choose.
  expect([1, 3, 99].map(ModeDataMgr.modeCanSetSpectator)).toEqual([true, false, false])
  expect([8, 3].map(id => ModeDataMgr.getArenaDataByModeId(id)?.MaxWin)).toEqual([12, undefined])
  expect(ModeDataMgr.bossIdGroup.get(1)).toEqual([7, 8])
})

test('seasons: the running one, the next one, and the best rank of the running one', () => {
  // The last second of season 12 still belongs to it.
  setNow('2024-12-31 23:59:59')
  expect(ModeDataMgr.getCurrentLadderSeason(1)?.SeasonId).toBe(12)
  expect(ModeDataMgr.getNextLadderSeason(1)?.SeasonId).toBe(13)
  expect(ModeDataMgr.getCurrentLadderSeason(2)).toBeNull()
  expect(ModeDataMgr.getLadderReward(12, 1)).toHaveLength(1)
  expect(ModeDataMgr.getLadderReward(13, 1)).toEqual([])
  // The season_id is compared with SeasonId. Thus 16, which is only the Id of a season row, does
  // not count in spite of its rank 20, and neither does 13, which has not begun. The two lists
  // hold ranks 5 and 12 in both orders.
  const ladder = (season_id: number, rank: number) => ({ ladder_type: 1, season_id, rank })
  for (const ladder_info of [
    [ladder(12, 5), ladder(12, 12), ladder(13, 20)],
    [ladder(16, 20), ladder(12, 12), ladder(12, 5)],
  ]) {
    expect(ModeDataMgr.getUserHighLadderInfo({ ladder_info })?.rank).toBe(12)
  }
  expect(ModeDataMgr.getUserHighLadderInfo({})).toBeNull()
})

test('a tournament is played in its hours', () => {
  // One time on the day before play starts, then one inside the first hours, one between the two
  // sections, and one on the closing second of the evening section, which still counts.
  const canPlay = ['2024-05-09 13:00:00', '2024-05-10 13:00:00', '2024-05-10 15:00:00', '2024-05-10 22:00:00'].map(
    text => {
      setNow(text)
      return ModeDataMgr.competitionCanPlay(1)
    },
  )
  expect(canPlay).toEqual([false, true, false, true])
  expect([ModeDataMgr.competitionIsOpen(1), ModeDataMgr.competitionIsOpen(2)]).toEqual([true, false])
  // At PlayEndTime itself play is already over.
  setNow('2024-05-20 00:00:00')
  expect(ModeDataMgr.competitionPlayFinish(1)).toBe(true)
})
