import { mkdtempSync, readdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { cmsg, logicmsg } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/lines/errors'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

test('maintenance is announced, and counts who plays, also who just looks away or has lost the line', async () => {
  const server = await startTestServer()
  expect(server.console('maintenance')).toContain('Nobody')
  const client = await TestClient.login(server.port)
  server.console('battle 3')
  await client.forget(cmsg.CNotifyChatMessage)
  expect(server.console('maintenance 十点维护')).toContain('battles: 1')
  expect((await client.next(cmsg.CNotifyChatMessage)).chat_message!.msg).toBe('十点维护')
  const { table } = battleOf(server.game.online[0]!)!
  table.setState(table.battle.roles[0]!, logicmsg.PlayerState.PLAYER_STATE_AFK)
  expect([table.hasWaited(), server.console('maintenance')]).toEqual([true, expect.stringContaining('battles: 1')])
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

test('a server that finds its port taken touches no accounts', async () => {
  const server = await startTestServer()
  const folder = mkdtempSync(join(tmpdir(), 'taken-'))
  const second = startTestServer({ port: server.port, dataFile: join(folder, 'accounts.mdb') })
  await expect(second).rejects.toThrow('EADDRINUSE')
  expect(readdirSync(folder)).toEqual([])
  await server.close()
})
