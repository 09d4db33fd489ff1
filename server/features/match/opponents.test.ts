/*
 * Checks whom equals offers a player as opponents: people near his level on the ladders, and
 * nobody whom he has just beaten. Both tests log one player in, write straight into his state and
 * then call equals again, which works from the state as it is at that moment.
 */
import { expect, test } from 'vitest'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import { starsOf } from '#server/ladders/ranks'
import { ladderOf } from '#server/ladders/seasons'
import { person, personOf } from '#server/people/people'
import { robot } from '#server/people/robots'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { equals } from './opponents'

/** The levels at which somebody who plays half an hour each evening has these ranks. */
const usualLevels = { 5: 13, 7: 17, 9: 21, 11: 25, 13: 30 }

test('on every ladder people meet others of about their own level, whatever their rank', async () => {
  // The clock stands still, so the careers of the townspeople are read at the same moment for
  // every rank.
  const server = await startTestServer({ clock: () => +new Date('2026-12-20T20:00') })
  await TestClient.login(server.port)
  const player = server.game.online[0]!
  for (const mode of [2, 6, 10].map(id => modeOf(id)!)) {
    for (const [rank, level] of Object.entries(usualLevels)) {
      // The distance in equals is reckoned from the stars and not from the rank, so both are set
      // together.
      Object.assign(ladderOf(player, mode.LadderType)!, { rank: Number(rank), star: starsOf(Number(rank)) })
      player.state.user.level = level
      const foes = equals(server.game, mode, [personOf(player)]).map(id => robot(id, server.game.now)!)
      // The mean of signed differences: at level 13, foes of 12, 15 and 18 give (-1 + 2 + 5) / 3 =
      // 2. An empty list would give NaN, which fails the check below.
      const ahead = foes.reduce((sum, foe) => sum + foe.level - level, 0) / foes.length
      expect(Math.abs(ahead), `${mode.Name}, rank ${rank}`).toBeLessThan(5)
    }
  }
  await server.close()
})

test('whom somebody has just beaten he does not meet again, and reads of the defeat in his profile', async () => {
  const { GRTWin, GRTLose } = gameconf.GameResultType
  const server = await startTestServer()
  const client = await TestClient.login(server.port)
  const player = server.game.online[0]!
  const duel = modeOf(3)!
  const foes = () => equals(server.game, duel, [personOf(player)])
  const [foe] = foes()
  // Read before the battle is written down, as the counts to compare with afterwards.
  const before = robot(foe!, server.game.now)!
  const fought = { mode_id: duel.ModeId, game_end_time: server.game.now }
  player.state.records = [new gamedef.UserGameRecord({ ...fought, game_id: 7n, result: GRTWin })]
  const user_detail = [{ user_id: foe, result: GRTLose, hero_id: 12 }]
  // The details stand under the same number as the game_id of the record, and hold the foe with
  // his own result, a defeat.
  player.state.recordDetails = { 7: new cmsg.CRespGameRecordDetailInfo.Record({ ...fought, user_detail }) }
  expect(foes()).not.toContain(foe)
  expect(person(player, foe!)).toMatchObject({ win: before.win, lose: before.lose + 1 })
  const { info } = await client.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: foe })
  expect(info!.game_records.at(-1)).toMatchObject({ game_id: 7n, hero_id: 12, result: GRTLose })
  await server.close()
})
