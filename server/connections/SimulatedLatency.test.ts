/*
 * Checks against a running server that simulated latency delays an answer, and that a later one
 * cannot overtake it once the delay is switched off.
 */
import { afterEach, expect, test } from 'vitest'
import { cmsg } from '#schema/messages'
import type { RunningServer } from '#server/index'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

let server: RunningServer
afterEach(() => server.close())

test('what players are told comes as late as the console says, and in order when the connection is fast again', async () => {
  server = await startTestServer()
  const client = await TestClient.login(server.port)
  const since = performance.now()
  server.console('slow 0.3')
  await client.forget(cmsg.CRespServerTime)
  client.send(cmsg.CReqServerTime)
  // Only 100 of the 300 ms have passed when the delay ends, so the first answer is still on its
  // way and the heartbeat's has to queue behind it.
  await new Promise(resolve => setTimeout(resolve, 100))
  server.console('slow')
  await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  expect(client.all(cmsg.CRespServerTime)).toHaveLength(1)
  expect(performance.now() - since).toBeGreaterThan(290)
})
