/*
 * Runs the game server from its sources as a separate process and ends it with signals while a
 * battle is on. Both cases share the same beginning: a hangup is survived, and a doubled SIGTERM
 * only announces the end. They differ in whether winning the battle or a further SIGTERM finishes
 * the process.
 */
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { cmsg } from '#schema/messages'
import { TestClient } from '#server/testClient'
import { startServerProcess } from '#test/serverProcess'

const { resolve: pathOf } = createRequire(import.meta.url)

test.each([
  ['lets the last battle be played', 'win\n'],
  ['ends at once when it is asked again', undefined],
])('a server that a service manager asks to end %s', async (_, line) => {
  const folder = mkdtempSync(join(tmpdir(), 'service-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const sources = ['--import', pathOf('tsx'), resolve('tools/serve.ts')]
  const { port, server } = await startServerProcess(sources, folder, process.env)
  const client = await TestClient.login(port)
  server.stdin!.write('battle 3\n')
  await client.next(cmsg.CNotifyTableStart)
  // The terminal closes where it was started with nohup.
  server.kill('SIGHUP')
  await client.forget(cmsg.CNotifyChatMessage)
  server.kill('SIGTERM')
  // The repeat comes within the three seconds in which signals count as one, so it must not end
  // the battle.
  server.kill('SIGTERM')
  await client.next(cmsg.CNotifyChatMessage)
  // Longer than those three seconds, so that the next SIGTERM counts as a new request.
  await new Promise(done => setTimeout(done, 3500))
  expect(server.exitCode).toBe(null)
  const ended = once(server, 'exit')
  if (line) server.stdin!.write(line)
  else server.kill('SIGTERM')
  // Code 0 and no signal mean that the server closed by itself and was not killed.
  expect(await ended).toEqual([0, null])
})
