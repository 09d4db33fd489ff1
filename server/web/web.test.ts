/*
 * Asks one real server, shared by the tests here, over HTTP and checks headers and status codes.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { RunningServer } from '#server/index'
import { startTestServer } from '#server/testServer'

let server: RunningServer
beforeAll(async () => {
  server = await startTestServer()
})
afterAll(() => server.close())

/**
 * Any body makes it a POST, even an empty one.
 */
const ask = (path: string, body?: string) =>
  fetch(`http://127.0.0.1:${server.port}${path}`, { method: body === undefined ? 'GET' : 'POST', body })

test('other websites can read what the game fetches from its page, and neither payments nor registrations', async () => {
  const readers = async (path: string, body?: string) =>
    (await ask(path, body)).headers.get('Access-Control-Allow-Origin')
  expect([await readers('/gameinfo/statu.json'), await readers('/api/bug_report', 'data={}')]).toEqual(['*', '*'])
  // `null` means that the header is absent, for the page as well as for its form.
  for (const path of ['/wechat_pay/index.html', '/page/register/index.html']) {
    expect([await readers(path), await readers(path, 'name=a')]).toEqual([null, null])
  }
})

test('whoever sends too much is told so', async () => {
  // Far above both limits, 4 KiB for forms and 256 KiB for reports.
  const much = 'x'.repeat(8_000_000)
  for (const path of ['/page/register/index.html', '/wechat_pay/index.html', '/api/bug_report']) {
    expect((await ask(path, much)).status).toBe(413)
  }
})
