/*
 * Measures how a challenge stage goes for one kind of player by playing it with the seeds from 1
 * to `times` and gathering wins and lengths.
 */
import type { BeginnerChallengeStageConfRow } from '#common/tables/rows'
import { strengths } from '#server/battle/computer/player'
import { createGame } from '#server/battle/createGame'
import { challengeMode, fightersOf } from '#server/features/challenge'
import { Random } from '#server/Random'
import { playOut, playOutAsNewcomer } from '#test/battles/simulate'

type Pupil = 'new' | 'mild' | 'good'

/** How many of a hundred times such a player wins a lesson, and how many rounds the middle one of them lasts. */
export function lessonRate(stage: BeginnerChallengeStageConfRow, pupil: Pupil, times: number): [number, number] {
  const isNew = pupil === 'new'
  const rounds: number[] = []
  let won = 0
  for (let seed = 1; seed <= times; seed++) {
    const seats = fightersOf(stage, new Random(seed)).map((fighter, i) => {
      // Only the first seat takes the pupil's strength; a newcomer and the other seats use the
      // mild one.
      return { user_id: i + 1, fighter, begins: i === 0, skill: i || isNew ? strengths.mild : strengths[pupil] }
    })
    const setup = { mode: challengeMode, seats, seed }
    const { winners, battle } = isNew ? playOutAsNewcomer(setup) : playOut(createGame(setup))
    if (winners!.some(({ seat }) => seat === 1)) won++
    rounds.push(battle.round)
  }
  // Of ten sorted lengths this takes index 5, the upper of the middle two. `times` must be at
  // least 1.
  return [(won / times) * 100, rounds.sort((a, b) => a - b)[times >> 1]!]
}
