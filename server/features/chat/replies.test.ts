/*
 * Checks by counting that an answer in the world channel gets rarer the more people hear the line.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { cmsg, gameconf } from '#schema/messages'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { reply } from './replies'

test('the server’s people answer whoever is alone, and let many talk among themselves', async () => {
  const server = await startTestServer()
  onTestFinished(() => server.close())
  const { id } = await TestClient.login(server.port)
  const player = server.game.player(id)!
  const line = new cmsg.CReqSendChatMessage({ channel: gameconf.ChatChannelType.ChatChannelWorld, msg: '大家好' })
  const answers = (hearers: number) => {
    // Counts the planned answers without ever running them.
    const later = vi.spyOn(server.game, 'later').mockReturnValue(() => {})
    for (let i = 0; i < 200; i++) reply(player, line, Array(hearers).fill(player))
    const { length } = later.mock.calls
    later.mockRestore()
    return length
  }
  // Of 200 lines, 40 in a hundred make about 80 answers for one hearer; 50 hearers leave about 2.
  // Both bounds lie far off, so chance hardly matters.
  expect(answers(1)).toBeGreaterThan(40)
  expect(answers(50)).toBeLessThan(20)
})
