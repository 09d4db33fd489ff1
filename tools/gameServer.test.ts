import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { createRequire } from 'node:module'
import { type AddressInfo, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { createInterface } from 'node:readline'
import { expect, onTestFinished, test } from 'vitest'
import { cmsg } from '#schema/messages'
import { TestClient } from '#server/testClient'

const { resolve: pathOf } = createRequire(import.meta.url)

/** As `npm run server` does. Accounts are written where it starts. */
async function startService() {
  const free = createServer().listen(0, '127.0.0.1')
  await once(free, 'listening')
  const { port } = free.address() as AddressInfo
  free.close()
  const cwd = mkdtempSync(join(tmpdir(), 'service-'))
  const server = spawn(process.execPath, ['--import', pathOf('tsx'), resolve('tools/serve.ts'), 'server'], {
    cwd,
    env: { ...process.env, PORT: String(port) },
    stdio: ['pipe', 'pipe', 'inherit'],
  })
  onTestFinished(() => {
    server.kill('SIGKILL')
    rmSync(cwd, { recursive: true })
  })
  for await (const line of createInterface({ input: server.stdout })) if (line.includes(String(port))) break
  return { port, server }
}

test.each([
  ['lets the last battle be played', 'win\n'],
  ['ends at once when it is asked again', undefined],
])('a server that a service manager asks to end %s', async (_, line) => {
  const { port, server } = await startService()
  const client = await TestClient.login(port)
  server.stdin.write('battle 3\n')
  await client.next(cmsg.CNotifyTableStart)
  await client.forget(cmsg.CNotifyChatMessage)
  server.kill('SIGTERM')
  server.kill('SIGTERM')
  await client.next(cmsg.CNotifyChatMessage)
  await new Promise(done => setTimeout(done, 3500))
  expect(server.exitCode).toBe(null)
  const ended = once(server, 'exit')
  if (line) server.stdin.write(line)
  else server.kill('SIGTERM')
  expect(await ended).toEqual([0, null])
})
