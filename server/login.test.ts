/*
 * Logs in by phone on a server started afresh for each test: the account's answer gives the
 * user_id that the login then needs.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gamedef } from '#schema/messages'
import { type RunningServer, startServer } from './index'
import { TestClient } from './testClient'

let server: RunningServer

beforeEach(async () => {
  // With port 0 the system picks a free one, so the client has to take it from server.port.
  server = await startServer({ port: 0, host: '127.0.0.1', quiet: true })
})
afterEach(() => server.close())

test('a phone login receives the whole first data, and its end before anything else', async () => {
  const client = await TestClient.connect(server.port)
  const auth = await client.ask(cmsg.CReqAccountAuth, cmsg.CRespAccountAuth, {
    account: '13912345678',
    login_type: gamedef.AccountLoginType.ALT_PHONE_SMS,
    token: '123456',
  })
  expect(auth).toMatchObject({ error_code: 0, real_name_status: true, need_bind_phone: false })
  expect(auth.user_id).toBeLessThan(420_000_000)
  const { user } = await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id: auth.user_id })
  expect(user).toMatchObject({ user_id: auth.user_id })
  expect(user!.complete_info_time).toBeGreaterThan(0)
  // Waiting for this answer gives the parts sent before it time to arrive, as all() is not
  // awaited.
  await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  const reconnect = await client.next(cmsg.CNotifyReconnectInfo)
  expect(reconnect.table_id).toBe(0)
  const parts = client.all(cmsg.CNotifyUserData)
  // Three parts must read false, false, true.
  expect(parts.map(part => part.is_finished)).toEqual(parts.map((_, i) => i === parts.length - 1))
})
