import { mkdtempSync, readdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { cmsg } from '#schema/messages'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

test('maintenance is announced, and counts who plays, also behind a line that just broke', async () => {
  const server = await startTestServer()
  expect(server.console('maintenance')).toContain('没有人')
  const client = await TestClient.login(server.port)
  server.console('battle 3')
  client.forget(cmsg.CNotifyChatMessage)
  expect(server.console('maintenance 十点维护')).toContain('1 人')
  expect((await client.next(cmsg.CNotifyChatMessage)).chat_message!.msg).toBe('十点维护')
  client.socket.close()
  await expect.poll(() => server.game.online.length).toBe(0)
  expect(server.console('maintenance')).toContain('1 人')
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
