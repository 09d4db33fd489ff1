/*
 * Checks how strong the computer opponents are and when heroes start with fewer hit points.
 * `contest` builds just the fields that `skillFor` and `shortened` read, with one player and one
 * contestant without a player, who stands for a computer. The mode numbers must exist in the game
 * tables, since `modeOf` looks them up there.
 */
import { expect, test } from 'vitest'
import { gameconf } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import { strengths } from './computer/player'
import { shortened, skillFor } from './opponents'

const { GRTWin, GRTLose } = gameconf.GameResultType
/** In seconds since 1970; the season of that year. */
const [inSeason, season] = [Date.UTC(2026, 5) / 1000, 3]
const [casualMode, ladderMode, arenaMode, tournamentMode, lessonMode] = [3, 2, 4, 12, 13]

/** A contest of one player, who has won so often and has come so far. */
function contest(mode: number, { victories = 0, defeats = 0, rank = 1, arenaWins = 0 } = {}) {
  const state = {
    user: { level: 6 },
    records: [...Array(victories).fill({ result: GRTWin }), ...Array(defeats).fill({ result: GRTLose })],
    ladders: [{ ladder_type: 1, season_id: season, rank }],
  }
  const player = { state, server: { now: inSeason } }
  return { mode: modeOf(mode)!, contestants: [{ player, total_win_count: arenaWins }, { total_win_count: 0 }] } as never
}

test('lessons are easy, each victory brings better foes, and who has come far in the arena meets the best', () => {
  expect(skillFor(contest(lessonMode, { victories: 10 }))).toBe(strengths.mild)
  const casual = [0, 3, 10].map(victories => skillFor(contest(casualMode, { victories })))
  // Equal to its sorted copy, the list never falls as victories grow; equal neighbours are
  // allowed.
  expect(casual).toEqual([...casual].sort())
  expect(casual.at(-1)).toBe(strengths.good)
  // Three wins just reach `good`, and seven are the bound for `hard`.
  expect([3, 7].map(arenaWins => skillFor(contest(arenaMode, { arenaWins })))).toEqual([strengths.good, strengths.hard])
})

test('whoever loses other battles on purpose meets no weaker foes in the arena or the tournament', () => {
  for (const mode of [arenaMode, tournamentMode]) {
    // Judged by `adapted`, ten defeats after ten victories would lower the second figure, so equal
    // results show that the records are left out.
    const [honest, sly] = [0, 10].map(defeats => skillFor(contest(mode, { victories: 10, defeats })))
    expect(sly).toBe(honest)
  }
})

test('only the first battles and those of the lowest ranks are short, and never in the arena', () => {
  const isShort = (...told: Parameters<typeof contest>) => 'hp' in shortened(contest(...told), 1)
  expect([isShort(casualMode), isShort(casualMode, { victories: 3 })]).toEqual([true, false])
  // On the ladder the rank decides, not the number of battles: rank 1 stays short after nine
  // victories, while rank 4 lies just above the bound of 3.
  expect([isShort(ladderMode, { victories: 9 }), isShort(ladderMode, { rank: 4 })]).toEqual([true, false])
  expect(isShort(arenaMode)).toBe(false)
})
