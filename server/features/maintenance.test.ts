/*
 * Drives a running server through its console and a real client connection to check who counts as
 * playing once maintenance is announced, which requests are refused until it is called off, and
 * who gets his battle afterwards. Each test starts a server of its own and closes it at the end.
 * The order of console commands matters, because maintenance keeps the server closed for new
 * battles until reopen. The last test checks a neighbouring matter: a start that fails leaves the
 * data folder empty.
 */
import { mkdtempSync, readdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { cmsg, logicmsg } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { battleAt, placeOf } from './adventure/places'
import { activityOf } from './workshop/activity'

test('maintenance is announced, and counts who plays, also who just looks away or has lost the connection', async () => {
  const server = await startTestServer()
  expect(server.console('maintenance')).toContain('Nobody')
  const client = await TestClient.login(server.port)
  // The console can still begin a battle although the call above has closed the server; what is
  // refused are the requests of players.
  server.console('battle 3')
  await client.forget(cmsg.CNotifyChatMessage)
  expect(server.console('maintenance 十点维护')).toContain('battles: 1')
  expect((await client.next(cmsg.CNotifyChatMessage)).chat_message!.msg).toBe('十点维护')
  const { table } = battleOf(server.game.online[0]!)!
  // He is still connected, so only a wait of 120 seconds takes him off the count, while
  // hasWaited() without that limit is already true.
  table.setState(table.battle.roles[0]!, logicmsg.PlayerState.PLAYER_STATE_AFK)
  expect([table.hasWaited(), server.console('maintenance')]).toEqual([true, expect.stringContaining('battles: 1')])
  // No logout is sent: the server still awaits him, so the limit stays at 120 seconds and he goes
  // on counting.
  client.socket.close()
  await expect.poll(() => server.game.online.length).toBe(0)
  expect(server.console('maintenance')).toContain('battles: 1')
  await server.close()
})

test.each([
  ['counts while the computer plays on', logicmsg.PlayerState.PLAYER_STATE_TRUSTEESHIP, 'battles: 1'],
  ['that waits for him holds nobody up', logicmsg.PlayerState.PLAYER_STATE_NORMAL, 'Nobody'],
])('the battle of a player who has gone %s', async (_, state, said) => {
  const server = await startTestServer()
  const client = await TestClient.login(server.port)
  server.console('battle 3')
  await client.ask(logicmsg.CReqChangePlayerState, logicmsg.CRespChangePlayerState, { state })
  // After a logout he is no longer awaited and the limit is 0. A battle that waits for him stops
  // counting at once; one in which the computer plays for him does not wait and still counts.
  await client.ask(cmsg.CReqLogout, cmsg.CRespLogout)
  await expect.poll(() => server.game.online.length).toBe(0)
  expect(server.console('maintenance')).toContain(said)
  await server.close()
})

test('before maintenance no battle begins, the end of the last one is told, and it can be called off', async () => {
  const server = await startTestServer()
  const client = await TestClient.login(server.port)
  const begin = () => client.ask(cmsg.CReqStartMatch, cmsg.CRespStartMatch, { mode_id: 3 })
  server.console('battle 3')
  server.console('maintenance')
  // The spy must stand before the battle ends, since a tick prints the line and no command returns
  // it.
  const told = vi.spyOn(console, 'log')
  server.console('win')
  await expect.poll(() => told.mock.calls.flat()).toContainEqual(expect.stringContaining('Nobody'))
  told.mockRestore()
  expect((await begin()).error_code).toBe(errors.closing)
  server.console('reopen')
  expect((await begin()).error_code).toBe(0)
  // Whoever searches is about to play.
  expect(server.console('maintenance')).toContain('battles: 1')
  await server.close()
})

test('before maintenance no battle begins in any other way either, and whoever was about to play plays afterwards', async () => {
  const server = await startTestServer({ pace: 0.2 })
  const client = await TestClient.login(server.port)
  server.console('level 60')
  server.console('adventure 112')
  server.console('lose')
  const { map, stage } = placeOf(112)!
  const fight = { map_id: map.MapId, stage_id: stage.StageId, root_event_id: battleAt(stage)!.EventId }
  const { hero_infos } = await client.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)
  const trial = { design_id: hero_infos[0]!.design_id, mode_id: 3, activity_id: activityOf(server.game).Id }
  const getReady = () => client.ask(cmsg.CReqTableReady, cmsg.CRespTableReady, { is_ready: true })

  server.console('maintenance')
  // The requests reach for a battle in different ways, and each must fail with errors.closing, not
  // with another refusal.
  const answers = [
    await client.ask(cmsg.CReqBeginnerChallengeStart, cmsg.CRespBeginnerChallengeStart, { stage_id: 1 }),
    await client.ask(cmsg.CReqOGExpelStartBattle, cmsg.CRespOGExpelStartBattle, fight),
    await client.ask(cmsg.CReqWorkshopHeroTrial, cmsg.CRespWorkshopHeroTrial, trial),
    await client.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id: 1001 }),
  ]
  server.console('teaminvite')
  const { team_id } = await client.next(cmsg.CNotifyTeamInvite)
  await client.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  // The inviter leads this team and would search as soon as his guest is ready, so the refusal has
  // to come here.
  answers.push(await client.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true }))
  await client.ask(cmsg.CReqTableCreate, cmsg.CRespTableCreate, { game_mode: 31 })
  await client.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { fill_all_empty_seat: true })
  answers.push(await client.ask(cmsg.CReqTableStart, cmsg.CRespTableStart))
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  server.console('tableinvite')
  const { table_id } = await client.next(cmsg.CNotifyTableInvite)
  await client.ask(cmsg.CReqTableJoin, cmsg.CRespTableJoin, { table_id })
  answers.push(await getReady())
  expect(answers.map(each => each.error_code)).toEqual(answers.map(() => errors.closing))

  server.console('reopen')
  await client.forget(cmsg.CNotifyTableStart)
  await getReady()
  server.console('maintenance')
  // A fresh notice, heard after the announcement, shows that the table is still held back; only
  // then does the empty list below mean something.
  await client.forget(cmsg.CNotifyWaitHostStartGame)
  await client.next(cmsg.CNotifyWaitHostStartGame)
  expect(client.all(cmsg.CNotifyTableStart)).toEqual([])
  server.console('reopen')
  // The player does not say again that he is ready: the table has kept it and starts.
  await client.next(cmsg.CNotifyTableStart)
  await server.close()
})

test('a server that finds its port taken touches no accounts', async () => {
  const server = await startTestServer()
  const folder = mkdtempSync(join(tmpdir(), 'taken-'))
  const second = startTestServer({ port: server.port, dataFile: join(folder, 'accounts.mdb') })
  await expect(second).rejects.toThrow('EADDRINUSE')
  // The port is claimed before the data file is created, otherwise accounts.mdb would already lie
  // here.
  expect(readdirSync(folder)).toEqual([])
  await server.close()
})
