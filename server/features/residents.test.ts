/*
 * Checks, against a server whose clock the test moves by hand, how the played residents approach
 * real players. One test covers invitations to an idle friend, the other chat remarks and the
 * blacklist.
 */
import { expect, test } from 'vitest'
import { daySeconds } from '#common/time/seconds'
import { cmsg, gamedef } from '#schema/messages'
import { robots } from '#server/people/robots'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

test('friends invite whoever has been idle for minutes, not whoever has just come back', async () => {
  let now = +new Date('2026-03-02T20:00:00') / 1000
  const server = await startTestServer({ clock: () => now * 1000 })
  const invitations = async (client: TestClient) => {
    // The heartbeat that follows is a round trip, giving the client time to receive what the visit
    // sent before the invitations are counted.
    server.game.visit(server.game.online[0]!)
    await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
    return client.all(cmsg.CNotifyTableInvite).length + client.all(cmsg.CNotifyTeamInvite).length
  }
  const first = await TestClient.login(server.port)
  const { state } = server.game.online[0]!
  state.user.level = 10
  // With a guild already set, guild invitations drop out and just table and team invitations
  // remain to be counted.
  state.guildId = 1
  for (const { user_id } of robots()) {
    state.friends[user_id] = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND
  }
  expect(await invitations(first)).toBe(0)
  // Exactly the pause of 300 seconds, at which an idle player is first invited.
  now += 300
  expect(await invitations(first)).toBe(1)
  first.socket.close()
  await expect.poll(() => server.game.online).toHaveLength(0)
  now += daySeconds
  expect(await invitations(await TestClient.login(server.port))).toBe(0)
  await server.close()
})

test('whoever has blocked everybody hears no remark, not even one without a name, and the others still do', async () => {
  let now = +new Date('2026-03-02T20:00:00')
  const server = await startTestServer({ clock: () => now, pace: 0.05 })
  const hermit = await TestClient.login(server.port)
  const { state } = server.game.online[0]!
  for (const { user_id } of robots()) state.friends[user_id] = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_BLACKLIST
  const other = await TestClient.login(server.port, '13900000002')
  await expect
    .poll(() => {
      // Each poll moves the clock 50 seconds, more than the 45 between two remarks.
      now += 50_000
      return other.all(cmsg.CNotifyChatMessage)
    })
    .not.toEqual([])
  const { chat_message } = await other.next(cmsg.CNotifyChatMessage)
  expect(chat_message!.sender?.nickname).toBeTruthy()
  other.socket.close()
  await expect.poll(() => server.game.online).toHaveLength(1)
  // Enough for a remark and a call for a team to fall due while the hermit is the only one online.
  now += 200_000
  await new Promise(done => setTimeout(done, 200))
  expect(await hermit.heardOf(cmsg.CNotifyChatMessage)).toEqual([])
  await server.close()
})
