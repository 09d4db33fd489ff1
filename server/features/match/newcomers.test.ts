/*
 * Simulates whole battles of a new player and checks how many of them seat 1 wins. Each test logs
 * a player in, setupOf turns him and a foe into the two seats of a battle, and the simulation
 * names the winners. The second test plays its matches one after another on a single player, whose
 * level and records change between them, so their order matters.
 */
import { expect, test } from 'vitest'
import type { ModeConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { strengths } from '#server/battle/computer/player'
import { createGame, type Setup } from '#server/battle/createGame'
import type { Role } from '#server/battle/state/Role'
import type { Contestant } from '#server/contests/Contest'
import { difficulty } from '#server/contests/difficulty'
import { modeOf } from '#server/contests/modes'
import { computerPicks, picksOf } from '#server/contests/picks'
import { shortened } from '#server/contests/shortBattles'
import type { Player } from '#server/Player'
import { type Person, personOf } from '#server/people/people'
import { robot, teacher } from '#server/people/robots'
import { Random } from '#server/Random'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { playOut, playOutAsNewcomer } from '#test/battles/simulate'
import { equals } from './opponents'

const { GRTWin, GRTLose } = gameconf.GameResultType
const [duel, lesson, firstMatch] = [3, 13, 14]
/**
 * For each skill thirty runs of ten matches are played, 300 battles, and every run starts after
 * five won lessons.
 */
const [people, matches, lessons] = [30, 10, 5]

/** A match of the player, who plays so well, against somebody. */
function setupOf(mode: ModeConfRow, player: Player, foe: Person, random: Random, skill: number): Setup {
  const contestants: Contestant[] = [
    { seat: 1, user: personOf(player), player, total_win_count: 0, ...picksOf(player, mode) },
    { seat: 2, user: foe, total_win_count: 0, ...computerPicks(random, mode, foe.level) },
  ]
  // Only seat 1 has a player, so he gets the skill that the test asks for, and the foe gets what
  // difficulty works out for this mode and player.
  const seats = contestants.map(one => ({
    user_id: one.user.user_id,
    heroes: one.heroes,
    decks: one.decks,
    trained: (hero: number) => shortened({ mode, contestants, table: {} }, one, hero),
    skill: one.player ? skill : difficulty(mode, [player]),
  }))
  return { mode: mode.ModeId, seats, seed: random.between(1, 2 ** 31) }
}

const isFirst = ({ seat }: Role) => seat === 1

test('hardly anybody loses his first match, not even who lets every blow pass', async () => {
  const server = await startTestServer({ seed: 7 })
  const client = await TestClient.login(server.port, '13612345678')
  await client.ask(cmsg.CReqSaveGuideStep, cmsg.CRespSaveGuideStep, { step: 99 })
  const player = server.game.player(client.id)!
  const random = new Random(1)
  const times = 150
  const battles = Array.from({ length: times }, () =>
    playOutAsNewcomer(setupOf(modeOf(firstMatch)!, player, teacher(), random, strengths.good)),
  )
  await server.close()
  // Out of 150 battles at least 133 must be won: 132 / 150 is just 0.88, which does not pass.
  expect(battles.filter(({ winners }) => winners!.some(isFirst)).length / times).toBeGreaterThan(0.88)
})

test('whoever comes from the lessons wins more than half of his first matches, whoever is good meets resistance', async () => {
  const server = await startTestServer({ seed: 7 })
  const player = server.game.player((await TestClient.login(server.port)).id)!
  const { state } = player
  const mode = modeOf(duel)!
  const random = new Random(1)
  const note = (mode_id: number, isWon: boolean) => {
    state.records = [...state.records, new gamedef.UserGameRecord({ mode_id, result: isWon ? GRTWin : GRTLose })]
  }

  function match(skill: number) {
    const foe = robot(random.anyOf(equals(server.game, mode, [personOf(player)])), server.game.now)!
    const isWon = playOut(createGame(setupOf(mode, player, foe, random, skill))).winners!.some(isFirst)
    // Noted before the next foe is chosen, so that the choice is made with this result already
    // among the records.
    note(duel, isWon)
    return { isWon, ahead: foe.level - state.user.level }
  }

  const begin = (skill: number) =>
    Array.from({ length: people }, () => {
      // All runs share one player, so the records of the run before have to go first.
      state.records = []
      for (let i = 0; i < lessons; i++) note(lesson, true)
      return Array.from({ length: matches }, (_, i) => {
        // Over the ten matches the level goes 6, 6, 6, 7, 7, 7, 8, 8, 8, 9.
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
  // Each match becomes one digit, so a run of 1100011111 counts as one with three defeats in a
  // row. Fewer than 15 of the 30 runs may have that.
  const losers = learners.filter(all => /000/.test(all.map(({ isWon }) => Number(isWon)).join('')))
  expect(losers.length / people).toBeLessThan(0.5)
  expect(learners.flat().reduce((sum, { ahead }) => sum + ahead, 0) / people / matches).toBeLessThan(4)
  // Only the last five matches of each run count, 150 in all, when the records already hold five
  // results at this skill.
  expect(won(masters.flatMap(all => all.slice(matches / 2)))).toBeLessThan(0.8)
})
