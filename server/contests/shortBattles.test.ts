/*
 * Runs the shortening of hit points for a player and a computer together, over modes, earlier
 * victories and ladder ranks.
 */
import { expect, test } from 'vitest'
import { gameconf } from '#schema/messages'
import { modeOf } from './modes'
import { shortened } from './shortBattles'

/** In seconds since 1970; the season of that year. */
const [inSeason, season_id] = [Date.UTC(2026, 5) / 1000, 3]
const [casual, ladder, arena, withTeacher] = [3, 2, 4, 14]

// Ranks 3 and 4 lie on both sides of the limit, and nine victories do not matter on a ladder.
test.each([
  ['the first battle', casual, 0, 1, true],
  ['the first of all, where the player keeps his life', withTeacher, 0, 1, true],
  ['the fourth', casual, 3, 1, false],
  ['one of the lowest ranks', ladder, 9, 3, true],
  ['one of a higher rank', ladder, 0, 4, false],
  ['the first of the arena', arena, 0, 1, false],
])('only first battles and those of the lowest ranks are short: %s', (_, mode, victories, rank, isShort) => {
  const records = Array(victories).fill({ result: gameconf.GameResultType.GRTWin })
  const player = { state: { records, ladders: [{ ladder_type: 1, season_id, rank }] }, server: { now: inSeason } }
  // The contestant without a player stands for the computer.
  const contestants = [{ player }, {}] as never[]
  // Full life yields an empty object, so the mere presence of hp tells that it was cut.
  const isShorter = contestants.map(one => 'hp' in shortened({ mode: modeOf(mode)!, contestants, table: {} }, one, 1))
  expect(isShorter).toEqual([isShort && mode !== withTeacher, isShort])
})
