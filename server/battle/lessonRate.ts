import type { BeginnerChallengeStageConfRow } from '#common/tables/rows'
import { Chance } from '#server/Chance'
import { challengeMode, fightersOf } from '#server/features/challenge'
import { play, playAnything, strengths } from './computer/player'
import { createGame } from './createGame'

/** Somebody new does any useful thing, and lets every blow pass. */
type Pupil = 'new' | 'mild' | 'good'

/** How many of a hundred times such a player wins a lesson, and how many rounds the middle one of them lasts. */
export function lessonRate(stage: BeginnerChallengeStageConfRow, pupil: Pupil, times: number): [number, number] {
  const isNew = pupil === 'new'
  const rounds: number[] = []
  let won = 0
  for (let seed = 1; seed <= times; seed++) {
    const seats = fightersOf(stage, new Chance(seed)).map((fighter, i) => {
      return { user_id: i + 1, fighter, begins: i === 0, skill: i || isNew ? strengths.mild : strengths[pupil] }
    })
    const game = createGame({
      mode: challengeMode,
      seats,
      seed,
      play: (battle, role) => (isNew && role.seat === 1 ? playAnything : play)(battle, role),
    })
    game.start()
    while (!game.winners) {
      const [role] = game.waiting
      const isStruck = role!.seat === 1 && !!game.ask!.lacks
      if (!isNew || !isStruck || !game.answer(role!, null)) game.decide(role!)
    }
    if (game.winners.some(({ seat }) => seat === 1)) won++
    rounds.push(game.battle.round)
  }
  return [(won / times) * 100, rounds.sort((a, b) => a - b)[times >> 1]!]
}
