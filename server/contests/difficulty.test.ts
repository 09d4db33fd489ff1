/*
 * Checks how well the computers play for made-up players, who consist only of the fields that
 * difficulty reads. Where victories pay, the standing alone may count; in casual battles the
 * record does.
 */
import { expect, test } from 'vitest'
import { gameconf } from '#schema/messages'
import { strengths } from '#server/battle/computer/player'
import { difficulty } from './difficulty'
import { modeOf } from './modes'

const { GRTWin, GRTLose } = gameconf.GameResultType
/** In seconds since 1970; the season of that year. */
const [inSeason, season_id] = [Date.UTC(2026, 5) / 1000, 3]
const [casual, lesson, arena, tournament] = [3, 13, 4, 12]
const ladders = [2, 6, 10]

/** For one player, who has won and lost so often, and has come so far where victories pay. */
function skill(mode_id: number, { victories = 0, defeats = 0, standing = 0 } = {}): number {
  const state = {
    user: { level: 6 },
    records: [...Array(victories).fill({ result: GRTWin }), ...Array(defeats).fill({ result: GRTLose })],
    ladders: [1, 2, 3].map(ladder_type => ({ ladder_type, season_id, rank: standing })),
    arena: { base_data: { win_count: standing } },
    competition: { win_count: standing },
  }
  // The time is needed because a ladder's rank belongs to a season.
  return difficulty(modeOf(mode_id)!, [{ state, server: { now: inSeason } } as never])
}

test('lessons are easy, and each victory brings better foes', () => {
  expect(skill(lesson, { victories: 10 })).toBe(strengths.mild)
  // At level 6 newness is 0.7, so a victory weighs 0.04 + 0.7 * 0.05 = 0.075, times its place in
  // the row. Three in a row add 0.45 to the -0.15 at the start; ten would go beyond
  // strengths.good, which caps them.
  const met = [0, 3, 10].map(victories => skill(casual, { victories }))
  expect(met).toEqual([...met].sort((a, b) => a - b))
  expect(met.at(-1)).toBe(strengths.good)
})

// The standings run past the last point of each slope, where the skill has to stay level.
test.each([
  ...ladders.map(mode => ['a ladder', mode, 1, 21] as const),
  ['the arena', arena, 0, 12] as const,
  ['the tournament', tournament, 0, 155] as const,
])(
  'in %s (mode %i) computers become better without a leap, until they play as well as they can',
  (_, mode, from, to) => {
    const met = Array.from({ length: to - from + 1 }, (_, i) => skill(mode, { standing: from + i }))
    const rises = met.slice(1).map((each, i) => each - met[i]!)
    expect(met[0]).toBeLessThan(0.25)
    expect(met.at(-1)).toBe(strengths.hard)
    expect(Math.min(...rises)).toBeGreaterThanOrEqual(0)
    // The steepest parts just reach this: on a ladder, ranks 13 to 15 go from 1 to 2, which is 0.5
    // a rank.
    expect(Math.max(...rises)).toBeLessThanOrEqual(0.5)
  },
)

test('whoever loses other battles on purpose meets no weaker foes where victories pay', () => {
  for (const mode of [...ladders, arena, tournament]) {
    const [honest, sly] = [0, 10].map(defeats => skill(mode, { standing: 5, victories: 10, defeats }))
    expect(sly).toBe(honest)
  }
})
