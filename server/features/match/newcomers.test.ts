import { expect, test } from 'vitest'
import { gameconf, gamedef } from '#schema/messages'
import { strengths } from '#server/battle/computer/player'
import { createGame } from '#server/battle/createGame'
import { shortened } from '#server/battle/shortBattles'
import { playOut } from '#server/battle/simulate'
import { Chance } from '#server/Chance'
import type { Contestant } from '#server/contests/Contest'
import { difficulty } from '#server/contests/difficulty'
import { modeOf } from '#server/contests/modes'
import { personOf } from '#server/people/people'
import { computerPicks, picksOf } from '#server/people/picks'
import { robot } from '#server/people/robots'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { equals } from './opponents'

const { GRTWin, GRTLose } = gameconf.GameResultType
const [duel, lesson] = [3, 13]
const [people, matches, lessons] = [30, 10, 5]

test('whoever comes from the lessons wins more than half of his first matches, whoever is good meets resistance', async () => {
  const server = await startTestServer({ seed: 7 })
  const player = server.game.player((await TestClient.login(server.port)).id)!
  const { state } = player
  const mode = modeOf(duel)!
  const chance = new Chance(1)
  const note = (mode_id: number, isWon: boolean) => {
    state.records = [...state.records, new gamedef.UserGameRecord({ mode_id, result: isWon ? GRTWin : GRTLose })]
  }

  function match(skill: number) {
    const foe = robot(chance.anyOf(equals(server.game, mode, [personOf(player)])), server.game.now)!
    const contestants: Contestant[] = [
      { seat: 1, user: personOf(player), player, total_win_count: 0, ...picksOf(player, mode) },
      { seat: 2, user: foe, total_win_count: 0, ...computerPicks(chance, mode, foe.level) },
    ]
    const contest = { mode, contestants, table: {} }
    const seats = contestants.map(({ user: { user_id }, heroes, decks, ...one }) => {
      const trained = (hero: number) => shortened(contest, hero)
      return { user_id, heroes, decks, trained, skill: one.player ? skill : difficulty(mode, [player]) }
    })
    const game = playOut(createGame({ mode: duel, seats, seed: chance.between(1, 2 ** 31) }))
    const isWon = game.winners!.some(({ seat }) => seat === 1)
    note(duel, isWon)
    return { isWon, ahead: foe.level - state.user.level }
  }

  const begin = (skill: number) =>
    Array.from({ length: people }, () => {
      state.records = []
      for (let i = 0; i < lessons; i++) note(lesson, true)
      return Array.from({ length: matches }, (_, i) => {
        state.user.level = 6 + Math.floor(i / 3)
        return match(skill)
      })
    })
  const won = (all: readonly { isWon: boolean }[]) => all.filter(({ isWon }) => isWon).length / all.length
  const learners = begin(strengths.mild)
  const masters = begin(strengths.good)
  await server.close()

  expect(won(learners.flat())).toBeGreaterThan(0.5)
  expect(won(learners.map(([first]) => first!))).toBeGreaterThan(0.35)
  const losers = learners.filter(all => /000/.test(all.map(({ isWon }) => Number(isWon)).join('')))
  expect(losers.length / people).toBeLessThan(0.5)
  expect(learners.flat().reduce((sum, { ahead }) => sum + ahead, 0) / people / matches).toBeLessThan(4)
  expect(won(masters.flatMap(all => all.slice(matches / 2)))).toBeLessThan(0.8)
})
