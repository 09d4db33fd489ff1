/*
 * Connects several clients to a real server and moves the clock that performance.now shows, to see
 * which connections the server gives up. Two clients stop reading, one only reads, one keeps
 * asking, and one never logs in. The replies are counted as they are encoded, and the clock is put
 * back even when an expectation fails.
 */
import { expect, test, vi } from 'vitest'
import { cmsg } from '#schema/messages'
import { townspeople } from '#server/people/robots'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

// By itself: its clock runs for every server of the process.
test('a connection that does not read what it asked for is asked no more and closed, and so is a silent one', async () => {
  const game = await startTestServer({ pace: 0.01 })
  const deaf = await TestClient.login(game.port)
  const [deafPlayer] = game.game.online
  const silent = await TestClient.login(game.port, '13900000003')
  const silentPlayer = game.game.online.at(-1)!
  const hidden = await TestClient.login(game.port, '13900000004')
  const reader = await TestClient.login(game.port, '13900000002')
  const { user_id } = townspeople()[100]!
  const ask = (client: TestClient, times: number) => {
    for (let i = 0; i < times; i++) client.send(cmsg.CReqUserDetailInfo, { user_id })
  }
  const stranger = await TestClient.connect(game.port)
  const encoded = vi.spyOn(cmsg.CRespUserDetailInfo, 'encode')
  // Bound before the spy is set, or the moved clock would call itself.
  const real = performance.now.bind(performance)
  const clock = vi.spyOn(performance, 'now')
  let skipped = 0
  try {
    deaf.socket.pause()
    silent.socket.pause()
    ask(deaf, 1500)
    ask(reader, 100)
    await expect.poll(() => reader.all(cmsg.CRespUserDetailInfo).length).toBe(100)
    // The reader alone accounts for 100, so fewer than 900 of the 1500 replies for the deaf client
    // were even encoded.
    expect(encoded.mock.calls.length).toBeLessThan(1000)

    // The reader and the one who only shouts show that they are there, while time flies.
    const isClosed = ({ socket }: TestClient) => socket.readyState === socket.CLOSED
    clock.mockImplementation(() => real() + skipped)
    const pass = async () => {
      // Each poll skips 16 seconds more, in milliseconds. The cap of 200 seconds keeps the
      // stranger's time from running out before his own check, which then adds 300 seconds.
      skipped = Math.min(skipped + 16_000, 200_000)
      deaf.send(cmsg.CReqHeartBeat)
      await reader.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
      return [deafPlayer!.isOnline, silentPlayer.isOnline, isClosed(reader)]
    }
    await expect.poll(pass).toEqual([false, false, false])
    expect(isClosed(hidden), 'a page in the background says nothing, but its browser answers').toBe(false)

    // Whoever never says who he is goes in the end, however much he talks.
    expect(isClosed(stranger)).toBe(false)
    skipped += 300_000
    stranger.send(cmsg.CReqHeartBeat)
    await expect.poll(() => isClosed(stranger)).toBe(true)
  } finally {
    clock.mockRestore()
    encoded.mockRestore()
    await game.close()
  }
})
