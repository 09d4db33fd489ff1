/*
 * Tests profiles from outside, through clients that log in to a real test server, and now and then
 * reaches into the state of a player to set up what would take long to play for. Every test has
 * its own server and a first client, made in beforeEach, and the server is closed afterwards.
 * Several tests change the state directly and then wait for the message that the server sends on
 * its own, so they also check that its ticks notice the change.
 */
import { connect } from 'node:net'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { townspeople } from '#server/people/robots'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

const { FRIEND_GROUP_TYPE_MY_FRIEND } = gamedef.FriendGroupType
const borderId = 100_078
const resident = 200_230

let server: RunningServer
let client: TestClient

beforeEach(async () => {
  server = await startTestServer({ pace: 0.05, seed: 7 })
  client = await TestClient.login(server.port)
})
afterEach(() => server.close())

/**
 * The live player on the server, not a copy: what a test writes to his state is what the server
 * works with.
 */
const playerOf = (one: TestClient) => server.game.player(one.id)!

test('the records are what was played, for whoever looks', async () => {
  const { id } = playerOf(client)
  const played = []
  // Five modes, each played once. By i % 3 the first and the fourth battle are lost and the others
  // won, so both results occur.
  for (const [i, mode] of [3, 7, 8, 11, 5].entries()) {
    // Messages left over from the previous battle could otherwise be taken for those of the next
    // one.
    await client.forget(cmsg.CNotifyTableStart)
    await client.forget(cmsg.CNotifyUpdateGameRecord)
    await client.forget(cmsg.CNotifyTableLeave)
    server.console(`battle ${mode}`)
    await client.next(cmsg.CNotifyTableStart)
    server.console(i % 3 ? 'win' : 'lose')
    const { game_records } = await client.next(cmsg.CNotifyUpdateGameRecord)
    await client.next(cmsg.CNotifyTableLeave)
    played.push(...game_records.map(each => [each.mode_id, each.result, each.hero_id]))
  }
  // Somebody else asks, so the list has to come from the stored state and not from what the first
  // client was told.
  const other = await TestClient.login(server.port, '13900000002')
  const { info } = await other.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: id })
  expect(info!.game_records.map(each => [each.mode_id, each.result, each.hero_id])).toEqual(played)
  expect(played.map(([mode]) => mode)).toEqual([3, 7, 8, 11, 5])
  // The results are kept by rule and the modes may differ in theirs, so only the sum over all
  // rules must be 5.
  const counts = Object.values(info!.game_result_data!.rule_record)
  expect(counts.reduce((sum, each) => sum + each.total_count, 0)).toBe(5)
})

test('whoever has played for years has no more gods than there are', async () => {
  const { info } = await client.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: resident })
  const gods = rows('heroes', 'HeroCardConf').filter(({ HideInBook }) => !HideInBook)
  // The resident's level has to exceed the number of gods, or the next line wouldn't show that the
  // collection ends with the table.
  expect(info!.info!.level).toBeGreaterThan(gods.length)
  // Key 0 is the total over all rarities.
  expect(info!.hero_collection[0]).toBe(gods.length)
})

test('a newcomer wears what is his, whatever he asks for', async () => {
  const newcomer = await TestClient.login(server.port, '15000000001')
  const [horus, osiris, trumpet] = [900_024, 900_038, 10_011]
  const named = async (head_item_id: number, head_border_item_id: number) => {
    const { state } = playerOf(newcomer)
    // The request is refused once this time is set. Resetting it lets the same newcomer ask three
    // times, and his own nickname doesn't count as taken.
    state.user.complete_info_time = 0
    const wish = { nickname: '新月', gender: 1, avatar_data: { head_item_id, head_border_item_id } }
    await newcomer.ask(cmsg.CReqCompleteUserInfo, cmsg.CRespCompleteUserInfo, wish)
    return state.user.avatar_data
  }
  const usual = { head_item_id: 900_001, head_border_item_id: 100_077 }
  // Only the first head is accepted. The second wish has a head and a border that aren't his, the
  // third an item that is neither, and both fall back to the usual pair.
  expect(await named(horus, usual.head_border_item_id)).toEqual({ ...usual, head_item_id: horus })
  expect(await named(osiris, borderId)).toEqual(usual)
  expect(await named(trumpet, trumpet)).toEqual(usual)
})

test('a name that is refused says why', async () => {
  const newcomer = await TestClient.login(server.port, '15000000002')
  const taken = playerOf(client).state.user.nickname
  // In turn: the name of another account, the name of a robot, nine letters where fewer are
  // allowed, and a short name with a space in it. A refusal leaves the profile incomplete, so all
  // four can be sent at once.
  const refusals = [taken, townspeople()[0]!.nickname, 'Alexander', '新 月'].map(nickname =>
    newcomer.ask(cmsg.CReqCompleteUserInfo, cmsg.CRespCompleteUserInfo, { nickname }),
  )
  const codes = (await Promise.all(refusals)).map(({ error_code }) => error_code)
  const { nicknameTaken, nicknameTooLong, nameRefused } = errors
  expect(codes).toEqual([nicknameTaken, nicknameTaken, nicknameTooLong, nameRefused])
})

test('friends see what a player puts on, and that it is gone when it runs out', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const [own, friend] = [playerOf(client), playerOf(other)]
  // Both sides need the entry: the server goes through the player's own friends and then checks
  // that each has him too.
  own.state.friends[friend.id] = friend.state.friends[own.id] = FRIEND_GROUP_TYPE_MY_FRIEND
  // Three seconds of server time, enough to put the border on and short enough to see it expire.
  own.state.items[borderId] = new gamedef.Item({ item_id: borderId, count: 1, expire_time: server.game.now + 3 })
  await client.ask(cmsg.CReqUseItem, cmsg.CRespUseItem, { item_id: borderId, count: 1 })
  const border = async () => {
    const { datas } = await other.next(cmsg.CNotifyUpdateFriendUserInfo)
    return datas[0]!.user_base_info!.avatar_data!.head_border_item_id
  }
  expect(await border()).toBe(borderId)
  // The second message comes without any request, once the border has run out.
  expect(await border()).not.toBe(borderId)
})

test('titles come as soon as they are earned', async () => {
  const { state } = playerOf(client)
  const [builder, pioneer, wits] = [3, 4, 90_006]
  expect([builder in state.titles, pioneer in state.titles]).toEqual([false, false])
  // Negative keys add fifty cards without touching any that are stored under positive ones.
  for (let card_id = 1; card_id <= 50; card_id++) state.buildCards[-card_id] = new gamedef.BuildCard({ card_id })
  expect((await client.next(cmsg.CNotifyUpdateTitle)).title).toMatchObject([{ id: builder }])
  state.maps[1] = new gamedef.OGExpelMapInfo({ finish_info: { finish_times: 1 } })
  expect((await client.next(cmsg.CNotifyUpdateTitle)).title).toMatchObject([{ id: pioneer }])
  state.competition = new gamedef.CompetitionData({ win_count: 5 })
  expect((await client.next(cmsg.CNotifyUpdateTitle)).title).toMatchObject([{ id: wits }])
})

test('a report arrives unless the desk is closed', async () => {
  const report = () => fetch(`http://127.0.0.1:${server.port}/api/bug_report`, { method: 'POST', body: 'data={}' })
  expect((await report()).ok).toBe(true)
  // The console command closes the desk, so the same request now fails.
  server.console('reports')
  expect((await report()).ok).toBe(false)
})

test('reports that never end take little room, and none from others for long', async () => {
  // Announces 200000 bytes, of which 1000 follow, so the server keeps waiting for the rest.
  const start = 'POST /api/bug_report HTTP/1.1\r\nHost: localhost\r\nContent-Length: 200000\r\n\r\n'
  // A socket without an error handler would throw when the server cuts it off, and end the test
  // run.
  const lines = Array.from({ length: 60 }, () => connect(server.port, '127.0.0.1').on('error', () => {}))
  for (const line of lines) line.write(start + 'x'.repeat(1000))
  const status = async () =>
    (await fetch(`http://127.0.0.1:${server.port}/api/bug_report`, { method: 'POST', body: 'data={}' })).status
  // Polled, as the sixty connections arrive in their own time. Once they are gone, the desk has to
  // take reports again.
  await expect.poll(status).toBe(503)
  for (const line of lines) line.destroy()
  await expect.poll(status).toBe(200)
})

test('whoever comes back finds the level that his experience is worth by now', async () => {
  const { user } = playerOf(client).state
  // Three levels up, but only the experience is set. The level has to follow from it at the next
  // login.
  const wanted = rows('user', 'LevelConf').find(({ Level }) => Level === user.level + 3)!
  user.exp = wanted.TotalExp
  const back = await TestClient.login(server.port)
  expect(back.all(cmsg.CNotifyUserData)[0]!.user!.level).toBe(wanted.Level)
})
