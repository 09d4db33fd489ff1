/*
 * Attacks one running server with broken frames, floods, half-open sockets and nonsense, and
 * checks that others can play on. The server and a logged-in witness live through all tests, so
 * harm done by one test shows in the next. Most tests end with isWell(), in which the witness must
 * still get an answer at little cost in processor time.
 */
import { randomBytes } from 'node:crypto'
import { connect } from 'node:net'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { AESUtils } from '#network/AESUtils'
import { makeFrame } from '#network/frames'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, type Message, type MessageType } from '#schema/messages'
import type { RunningServer } from '#server/index'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { allTypes, filled } from '#test/sampleMessages'

let server: RunningServer
let witness: TestClient

beforeAll(async () => {
  server = await startTestServer()
  witness = await TestClient.login(server.port)
})
afterAll(() => server.close())

/**
 * Four bytes in the machine's own order: 64 * 1024 + 1 becomes 01 00 01 00 on a little-endian one.
 */
const size = (bytes: number) => Buffer.from(new Uint32Array([bytes]).buffer)
const heartBeats = (count: number) => {
  const aes = AESUtils.begin()
  return Buffer.concat(Array.from({ length: count }, () => makeFrame(aes, ProtoBufId.CMSG_CREQHEARTBEAT)))
}

/** Sends and waits for the server to hang up. */
async function hangsUp(...messages: (Buffer | Uint8Array | string)[]): Promise<void> {
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}`)
  await new Promise(done => socket.once('open', done))
  // An error event without a listener would be thrown and end the test, though a broken connection
  // is expected here.
  socket.on('error', () => {})
  // Listens before anything is sent, so a quick hang-up is not missed. If the server never hangs
  // up, the test runs into its time limit.
  const closed = new Promise(done => socket.once('close', done))
  for (const each of messages) socket.send(each)
  await closed
}

/** Somebody else still plays, and does not wait: the server has not worked for long, whatever else the machine does. */
async function isWell(): Promise<void> {
  const start = process.cpuUsage()
  expect((await witness.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)).server_time).toBeGreaterThan(0)
  // cpuUsage counts microseconds, so this allows one second of user time. The server runs in this
  // same process, so its work is included.
  expect(process.cpuUsage(start).user).toBeLessThan(1_000_000)
}

// None of these connections logs in, so the small allowance of bytes before a login holds for them
// as well. A reply in place of a request is readable, but Session throws on it and drops the
// connection like one with unreadable data.
test.each([
  ['random bytes', () => Array.from({ length: 50 }, () => randomBytes(500))],
  ['a giant length', () => [size(0xffffffff), randomBytes(8)]],
  ['a length just above the limit', () => [size(64 * 1024 + 1), randomBytes(8)]],
  ['text', () => ['hello']],
  ['a reply in place of a request', () => [makeFrame(AESUtils.begin(), ProtoBufId.CMSG_CRESPLOGIN)]],
  [
    'a body that is no message',
    () => [makeFrame(AESUtils.begin(), ProtoBufId.CMSG_CREQACCOUNTAUTH, randomBytes(90).fill(255))],
  ],
  ['a flood', () => [heartBeats(5000)]],
])('%s ends the connection, and only that one', async (_name, messages) => {
  await hangsUp(...messages())
  await isWell()
})

test('before the login nobody keeps the server busy with a message that never ends', async () => {
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}`)
  await new Promise(done => socket.once('open', done))
  socket.on('error', () => {})
  const closed = new Promise(done => socket.once('close', done))
  // Without fin the message stays unfinished and Session gets no message event. Only its count of
  // raw bytes can notice: the fourth piece brings 40,000 bytes, above the 32,768 allowed.
  for (let i = 0; i < 10; i++) socket.send(randomBytes(10_000), { fin: false })
  await closed
  await isWell()
})

test('well-formed requests full of nonsense make nothing fail', async () => {
  // Session reports a failed handler on console.error and answers with an error code, so the spy
  // is what makes such a failure visible here.
  const told = vi.spyOn(console, 'error')
  const client = await TestClient.login(server.port, '13900000007')
  const player = server.game.online.at(-1)!
  // A request that is locked for the player's level is refused before its handler runs, so the
  // level is raised first to reach more handlers.
  for (const line of ['level 60', 'guild']) server.console(line, player.id)
  // Left out in every round, because they concern the login or the account that all other requests
  // depend on.
  const last = ['CReqLogout', 'CReqCancelAccount', 'CReqChangeAccountPwd', 'CReqAccountAuth', 'CReqLogin']
  for (let round = 0; round < 5; round++) {
    for (const type of allTypes) {
      // The name .cmsg.CReqLogin loses its leading dot and becomes CMSG_CREQLOGIN, the key under
      // which ProtoBufId has the number.
      const name = type.fullName.slice(1).replace('.', '_').toUpperCase() as 'CMSG_CREQLOGIN'
      const known = ProtoBufId.GetProto(ProtoBufId[name])
      if (!type.name.startsWith('CReq') || last.includes(type.name) || !known) continue
      // Encoding with one schema and decoding with the other gives an instance of the class that
      // the client knows, so its constructor can serve as the type below.
      const request = known.decode(type.encode(type.fromObject(filled(type, round))).finish())
      client.send(request.constructor as unknown as MessageType<Message>, request)
    }
    // Requests of a connection are answered in order, so this answer means that the round is
    // through. It also keeps the rounds from piling up in the queue, which has a limit in bytes.
    await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  }
  expect(told.mock.calls).toEqual([])
  told.mockRestore()
})

test('only the page of the game may open a socket', async () => {
  const codeFor = (origin: string) =>
    new Promise(done => {
      const socket = new WebSocket(`ws://127.0.0.1:${server.port}`, { origin })
      // terminate() returns nothing, so an accepted origin yields undefined and a refused one its
      // HTTP status.
      socket.once('open', () => done(socket.terminate()))
      socket.once('unexpected-response', (_, { statusCode }) => done(statusCode))
    })
  expect(await Promise.all(['http://127.0.0.1:5173', 'file://', 'https://elsewhere.example'].map(codeFor))).toEqual([
    undefined,
    undefined,
    403,
  ])
})

test('whoever opens connection after connection without a login keeps neither players nor newcomers of his address out', async () => {
  const lines = []
  // All come from the same address, which may hold 1000 connections. Each one beyond that makes
  // the oldest without a login give way.
  for (let i = 0; i < 1100; i++) {
    const socket = new WebSocket(`ws://127.0.0.1:${server.port}`)
    await new Promise(done => socket.once('open', done))
    lines.push(socket)
  }
  await TestClient.login(server.port, '13900000008')
  await isWell()
  const open = lines.filter(each => each.readyState === each.OPEN)
  // The witness and the new player take places at the same address and are not dropped, so fewer
  // than 1000 remain for these.
  expect(open.length).toBeLessThan(1000)
  for (const each of open) each.terminate()
})

const askedFor = (host: string) =>
  `GET / HTTP/1.1\r\nHost: ${host}\r\nOrigin: http://elsewhere.example\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n\r\n`

test('a connection that was refused is gone, even if its other end never hangs up', async () => {
  // With allowHalfOpen this end stays open for writing after the server has ended its own.
  const raw = connect({ port: server.port, host: '127.0.0.1', allowHalfOpen: true })
  raw.write(askedFor('game.example'))
  // The end event comes only when all data has been read, hence resume().
  await new Promise(done => raw.once('end', done).resume())
  const talk = setInterval(() => raw.write('x'), 10)
  // Writing goes on until the system reports that the other side is gone. A server that merely
  // ended its half would accept the bytes, and no error would come.
  await expect(new Promise((_, failed) => raw.once('error', failed))).rejects.toThrow()
  clearInterval(talk)
})

test.each([
  ['a broken address', '['],
  ['a page that may not, and whose reader hangs up', 'game.example'],
])('a connection asked for by %s ends nothing', async (_name, host) => {
  for (let i = 0; i < 20; i++) {
    const raw = connect(server.port, '127.0.0.1').on('error', () => {})
    await new Promise(done => raw.once('connect', done))
    raw.write(askedFor(host))
    // Resets the connection right after the request, so the server may find it dead while it is
    // still answering. The moment differs from run to run, which is why it is tried repeatedly.
    raw.resetAndDestroy()
  }
  await isWell()
})

test('a flood that never reads its answers cannot pile them up', async () => {
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}`)
  await new Promise(done => socket.once('open', done))
  socket.on('error', () => {})
  // A paused socket reads nothing, so whatever the server answers stays unread.
  socket.pause()
  for (let i = 0; i < 50; i++) socket.send(heartBeats(100))
  await isWell()
  socket.terminate()
})

test('a clock that is set back locks nobody out', async () => {
  // isWell() also wants a server_time above zero, so a server that passed on the bare Date.now()
  // would fail here. The clock is restored even if the check fails.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(0)
  await isWell().finally(() => clock.mockRestore())
})

test('cut frames and half-open sockets wait without harm', async () => {
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}`)
  await new Promise(done => socket.once('open', done))
  // Each byte travels as a message of its own, so a frame has to be put together across messages.
  for (const byte of heartBeats(2).subarray(0, 13)) socket.send(Buffer.from([byte]))
  const raw = connect(server.port, '127.0.0.1')
  raw.on('error', () => {})
  // %zz is no valid percent escape, so decoding this path throws unless the server is prepared for
  // it.
  raw.write(Buffer.concat([Buffer.from('GET /%zz HTTP/1.1\r\n\r\n'), randomBytes(2000)]))
  await isWell()
  socket.terminate()
  raw.destroy()
})

test('a flood of passwords does not stop the game', async () => {
  let isOver = false
  const guesses = Array.from({ length: 60 }, async (_, i) => {
    const form = new URLSearchParams({ name: `Sisyphus${i}`, password: 'stone1' })
    await fetch(`http://127.0.0.1:${server.port}/page/register/index.html`, { method: 'POST', body: form })
  })
  const flood = Promise.all(guesses).then(() => {
    isOver = true
  })
  let answers = 0
  // The witness asks again only after each answer, so the count shows how often the server got
  // round to others while the 60 registrations were being worked on.
  for (; !isOver; answers++) await witness.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  expect(answers).toBeGreaterThan(100)
  await flood
  await isWell()
})
