/*
 * Runs `HttpMgr` against a local HTTP server whose answers are chosen by path, and checks what
 * reaches the callbacks and what reached the server. The server is shared by the tests and notes
 * the type and body of each POST in `posted`. The last two tests need no server: they check form
 * encoding, value conversion and MD5.
 */
import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import { HttpMgr } from './HttpMgr'
import { hex_md5 } from './MD5'
import { PbValueUtil } from './PbValueUtil'

const posted: { type: string | undefined; body: string }[] = []
let server: Server
let address = ''

async function bodyOf(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = []
  for await (const part of request) parts.push(part as Buffer)
  return Buffer.concat(parts).toString()
}

const answers: Record<string, [number, string]> = {
  '/fine': [200, '{"AndroidVersion":"1.2.3.4"}'],
  '/empty': [204, ''],
  '/broken': [500, 'no'],
  '/text': [200, 'no JSON'],
}

beforeAll(async () => {
  server = createServer(async (request, response) => {
    // Leaves the request without an answer, so that only the client's timeout can end it.
    if (request.url === '/never') return
    if (request.method === 'POST') posted.push({ type: request.headers['content-type'], body: await bodyOf(request) })
    const [status, text] = answers[request.url!] ?? [200, '']
    response.writeHead(status).end(text)
  })
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterEach(() => vi.restoreAllMocks())
afterAll(() => {
  // `close` alone would wait for connections that are still open.
  server.closeAllConnections()
  server.close()
})

const get = (url: string) =>
  new Promise<unknown>(resolve => {
    let calls = 0
    HttpMgr.get(url, result => {
      expect(++calls).toBe(1)
      // Waits 20 ms after the first result, so that a second call in that time still meets the
      // count above.
      setTimeout(resolve, 20, result)
    })
  })

it.each([
  ['/fine', { AndroidVersion: '1.2.3.4' }],
  ['/empty', { code: 10003, message: '返回数据不存在' }],
  ['/text', { code: 10003, message: '数据处理出错' }],
  ['/broken', { code: 10001, message: '请求失败' }],
])('answers %s once', async (path, result) => {
  expect(await get(address + path)).toEqual(result)
})

it('answers once when nobody is there or the server never does', async () => {
  expect(await get('http://127.0.0.1:1/')).toMatchObject({ code: 10001 })
  // Replaced only after the first request, which therefore ran with the real signal. This one
  // aborts after 30 ms instead of 8 seconds, and its `aborted` flag is what turns the failure into
  // 10002.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => {
    const controller = new AbortController()
    setTimeout(() => controller.abort(), 30)
    return controller.signal
  })
  expect(await get(`${address}/never`)).toEqual({ code: 10002, message: '请求超时' })
})

it('posts reports as they were written, and says whether they were taken', async () => {
  const log = vi.spyOn(console, 'log').mockReturnValue()
  const post = (url: string, data: object) => new Promise(done => HttpMgr.post(url, done, data))
  const report = { desc: '100% & a+b=c;#1 "好"', token: 'secret' }
  expect(await post(`${address}/report`, report)).toBe(true)
  expect(await post(`${address}/broken`, {})).toBe(false)
  expect(await post('http://127.0.0.1:1/', {})).toBe(false)
  // The body arrives with `%`, `&` and `+` unescaped. The report is at index 0 because GET
  // requests are not noted and each post is awaited before the next.
  expect(posted[0]).toEqual({ type: 'application/x-www-form-urlencoded', body: `data=${JSON.stringify(report)}` })
  expect(JSON.stringify(log.mock.calls)).not.toContain('secret')
})

it('encodes forms', () => {
  // A space becomes `+`, `&` becomes `%26`, and the field that holds a function is left out.
  expect(HttpMgr.encodeFormData({ 'a b': '1&2', skip: () => {}, n: 5 })).toBe('a+b=1%262&n=5')
  expect(HttpMgr.encodeFormData()).toBe('')
})

it('reads values', () => {
  const { tonumber, tobool, toLong, isLongEqual } = PbValueUtil
  expect([tonumber(undefined), tonumber(5n), tonumber(7), tobool(null)]).toEqual([0, 5, 7, false])
  expect(isLongEqual(toLong(2n ** 60n + 1n), toLong(2n ** 60n + 1n))).toBe(true)
  // As a plain number 2^60 + 1 would round to 2^60, so the two differ only while they stay
  // bigints.
  expect(isLongEqual(toLong(2n ** 60n + 1n), toLong(2n ** 60n))).toBe(false)
  expect([isLongEqual(null, null), isLongEqual(undefined, 5n), isLongEqual(0n, 0n)]).toEqual([false, false, false])
  expect(hex_md5('雷霆')).toMatch(/^[0-9a-f]{32}$/)
  // The published MD5 test value for `abc`; the line above checks only the form of the result for
  // text outside ASCII.
  expect(hex_md5('abc')).toBe('900150983cd24fb0d6963f7d28e17f72')
})
