/*
 * Plays rooms through from outside: a fresh server is started for each test, two clients log in to
 * it, and the tests compare replies and notices with what a room has to tell. The variables
 * server, host and guest are shared and set anew before each test; a test that restarts the server
 * or cuts a connection puts the new one into the same variable, so that the helpers below go on
 * working. Requests mostly wait for their reply, while notices are picked out of what a client has
 * heard. Where a battle has to end or a friendship has to exist, the tests reach into the running
 * server instead of playing it out.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest'
import { cmsg, gameconf, gamedef, type Init, logicmsg, type MessageType } from '#schema/messages'
import { Store } from '#server/accounts/Store'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

const { TSSMTFix, TSSMTRandom } = gameconf.TableSettingSeatModeType
const { NOTIFY_TYPE_SEAT_TO_SPECTATE, NOTIFY_TYPE_SPECTATE_TO_SEAT } = cmsg.CNotifyTableInfo.NotifyType
const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_BLACKLIST } = gamedef.FriendGroupType
const { LEAVE_TABLE_OFFLINE, LEAVE_TABLE_REASON_HOST_KICK } = gamedef.LeaveTableReason
const room1v1 = 31
const room2v2 = 32

let server: RunningServer
let host: TestClient
let guest: TestClient

beforeEach(async () => {
  // The low pace lets waits such as the 30 seconds of a host run out within a test. The test about
  // the time a host has left starts its own server with a pace of 1.
  server = await startTestServer({ pace: 0.02, seed: 3 })
  host = await TestClient.login(server.port)
  // The number names the account: logging in with it again gives the same player, with the same
  // id, and that is how the tests below let the guest come back.
  guest = await TestClient.login(server.port, '13900000002')
})
afterEach(() => server.close())

/**
 * This is the state the server itself works with, so a test can plant friends in it without any
 * request. The player has to be known to the server already.
 */
const stateOf = (one: TestClient) => server.game.player(one.id)!.state
/**
 * The request is spread last, so a test may replace the mode: open({ game_mode: room2v2 }) gives
 * four seats instead of two.
 */
const open = (request: Init<cmsg.CReqTableCreate> = {}) =>
  host.ask(cmsg.CReqTableCreate, cmsg.CRespTableCreate, { game_mode: room1v1, ...request })
/**
 * It is always the guest who enters. Without a second argument he sends an empty password, which
 * opens a locked room only to somebody invited.
 */
const enter = (table_id: number, table_pwd = '') =>
  guest.ask(cmsg.CReqTableJoin, cmsg.CRespTableJoin, { table_id, table_pwd })
const ready = (is_ready: boolean) => guest.ask(cmsg.CReqTableReady, cmsg.CRespTableReady, { is_ready })
/**
 * Only the code is handed on, and 0 means that the battle began.
 */
const start = () => host.ask(cmsg.CReqTableStart, cmsg.CRespTableStart).then(reply => reply.error_code)

test('a room asks for its password, tells when it is full, and whether it can be watched', async () => {
  // The blank at the end is cut off when the room is made, so '1234' has to pass the password
  // check further down.
  const { table_id } = await open({ table_pwd: '1234 ', is_spectate_allowed: true })
  expect(await host.next(cmsg.CNotifyTableInfo)).toMatchObject({ table_id, host_user_id: host.id, join_type: 0 })
  expect((await enter(table_id, '1')).error_code).toBe(30020)
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat: 2 })
  const { user_info } = (await host.next(cmsg.CNotifyTableOtherJoin)).user_info!
  // The ids of computers lie above this bound, which tells them from the two players here.
  expect(user_info!.user_id).toBeGreaterThan(420_000_000)
  // Host and computer fill both seats, so even the right password gets no seat. The refusal still
  // names the room and says that it may be watched, unlike a bare error code.
  expect(await enter(table_id, '1234')).toMatchObject({ error_code: 40057, table_id, is_spectate_allowed: true })
})

test('whoever was invited needs no password until he is sent away or it changes', async () => {
  const { table_id } = await open({ table_pwd: '1234' })
  const { USER_ID } = cmsg.CReqTableSendInvite.InviteType
  const invite = () =>
    host.ask(cmsg.CReqTableSendInvite, cmsg.CRespTableSendInvite, { dest_user_id: guest.id, invite_type: USER_ID })
  const entered = async () => (await enter(table_id)).error_code
  // No password is sent in any of these entries, so each result depends on the invitation alone.
  expect(await entered()).toBe(errors.wrongTablePassword)
  await invite()
  expect(await entered()).toBe(0)
  // Sending the guest away also takes back the invitation. Without that he could walk in again at
  // once.
  await host.ask(cmsg.CReqTableKick, cmsg.CRespTableKick, { dest_user_id: guest.id })
  expect(await entered()).toBe(errors.wrongTablePassword)
  // The second invitation is made void by the new password, not by a kick: the guest is not in the
  // room at this moment.
  await invite()
  await host.ask(cmsg.CReqTableModifySetting, cmsg.CRespTableModifySetting, { pw: '4321' })
  expect(await entered()).toBe(errors.wrongTablePassword)
})

test('who goes from his team into a room leaves the team, and is heard in the room', async () => {
  const { table_id } = await open()
  // The team has to exist before the guest enters, since entering is what takes him out of it.
  await guest.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: 7 })
  await enter(table_id)
  expect((await guest.next(cmsg.CNotifyTeamLeave)).user_id).toBe(guest.id)
  const line = { channel: gameconf.ChatChannelType.ChatChannelTable, msg: '我来了' }
  // No reply is awaited here; that the host hears the line shows that the guest now speaks in the
  // room.
  guest.send(cmsg.CReqSendChatMessage, line)
  expect((await host.next(cmsg.CNotifyChatMessage)).chat_message).toMatchObject({ msg: '我来了' })
})

test.each([
  ['friends know', FRIEND_GROUP_TYPE_MY_FRIEND, true],
  ['who blocked somebody does not know', FRIEND_GROUP_TYPE_BLACKLIST, false],
])('%s in which room he plays', async (_who, group, isTold) => {
  const { table_id } = await open({ is_spectate_allowed: true })
  // The entry stands on the side of the guest only: he is the one who has the host as a friend, or
  // on his blacklist. It has to be there before the next login, which brings the list of friends.
  stateOf(guest).friends = { [host.id]: group }
  const again = await TestClient.login(server.port, '13900000002')
  const [friend] = (await again.next(cmsg.CNotifyFriendData)).datas
  // A room number of 0 stands for no room, so the blacklist case looks the same as a friend who
  // sits nowhere.
  expect(friend!.user_base_info!.table_id).toBe(isTold ? table_id : 0)
})

test('passwords cannot be tried without end, and nobody is flooded with invitations', async () => {
  const { table_id } = await open({ table_pwd: '1234' })
  // All forty go out before any reply is awaited, and none of the texts '0' to '39' is the
  // password.
  const tries = Array.from({ length: 40 }, (_, i) => enter(table_id, String(i)))
  const codes = (await Promise.all(tries)).map(each => each.error_code)
  // Ten tries at once are allowed, so the first ten are really compared with the password.
  expect(codes.slice(0, 10)).toEqual(Array(10).fill(30020))
  // The rest should meet the limit with 1008. Only more than 20 of the 30 are asked for, because
  // the allowance grows again while the requests come in.
  expect(codes.filter(code => code === 1008).length).toBeGreaterThan(20)
  const invitation = { dest_user_id: guest.id }
  // These are sent without waiting. The leave after them is awaited, so it stands behind all forty
  // on the same connection before the invitations are counted.
  for (let i = 0; i < 40; i++) host.send(cmsg.CReqTableSendInvite, invitation)
  await host.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  expect(guest.all(cmsg.CNotifyTableInvite).length).toBeLessThan(20)
})

test('the number of a room that is gone leads nowhere', async () => {
  const { table_id } = await open()
  await host.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  // The second room is what makes the test bite: if the number were given out again, the guest
  // would land in this room instead of getting 30000.
  await open()
  expect((await enter(table_id)).error_code).toBe(30000)
})

test('after a restart old invitations lead into nobody else’s room, and those of the house keep their numbers', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'rooms-'))
  // Vitest runs this after the afterEach hooks, so the server is closed before the folder with its
  // data goes.
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const dataFile = join(folder, 'accounts.mdb')
  // As an older server leaves it that nobody entered.
  await new Store(dataFile, [{ world: () => ({ rooms: { last: 1000 } }) }]).close()
  // The list begins with 1002 although the file counts only to 1000: the first room a player opens
  // has to get 1003, above the rooms of the house, and the one after the second restart 1004.
  const numbers = [1002]
  for (let i = 0; i < 2; i++) {
    // The old server has to be closed before the next one opens the same data file, which carries
    // the count of rooms over.
    await server.close()
    server = await startTestServer({ dataFile })
    host = await TestClient.login(server.port)
    const watch = { table_id: 1001 }
    expect((await host.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, watch)).error_code).toBe(0)
    // Whoever watches counts as busy and could not open a room, so the host stops watching first.
    await host.ask(cmsg.CReqTableSpectateLeave, cmsg.CRespTableSpectateLeave)
    numbers.push((await open()).table_id)
  }
  expect(numbers).toEqual([1002, 1003, 1004])
})

test('the host starts when everybody is ready, and the room is there again after the battle', async () => {
  const { table_id } = await open()
  await enter(table_id)
  // The guest sits but is not ready yet, and the code is the one for that, not for a missing right
  // to start.
  expect(await start()).toBe(30021)
  await ready(true)
  expect(await host.next(cmsg.CNotifyWaitHostStartGame)).toMatchObject({ wait_type: 0, wait_time: 30 })
  expect(await start()).toBe(0)
  expect(await guest.next(cmsg.CNotifyTableStart)).toMatchObject({ table_id, game_mode: room1v1 })
  // Notices about the room from before the battle are dropped, so that the next one awaited below
  // is the one that follows its end.
  await host.forget(cmsg.CNotifyTableInfo)
  // During a battle this request leaves the battle, and the guest hears of his own departure.
  await guest.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  expect((await guest.next(cmsg.CNotifyTableLeave)).leave_user_id).toBe(guest.id)
  const { table } = battleOf(server.game.player(host.id)!)!
  table.surrender(table.battle.roles[0]!)
  await host.next(cmsg.CNotifyGameOver)
  const { user_info } = await host.next(cmsg.CNotifyTableInfo)
  // Wins and losses are added up because it does not matter here who won: one battle played gives
  // 1 for either result.
  const known = user_info.map(({ user_info: one, is_ready }) => [one!.user_id, is_ready, one!.win + one!.lose])
  // The guest left during the battle and has no seat afterwards; the host is back, and not ready.
  expect(known).toEqual([[host.id, false, 1]])
})

test('whoever falls and leaves the battle waits in the room for the others, and is still its host', async () => {
  const { table_id } = await open({ game_mode: room2v2 })
  await enter(table_id)
  // Two players sit in a room of four, so this adds the two computers that are needed to start.
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { fill_all_empty_seat: true })
  await ready(true)
  await start()
  const { table } = battleOf(server.game.player(guest.id)!)!
  const roleOf = (one: TestClient) => table.battle.roles.find(each => each.user_id === one.id)!
  // The host has to fall before he leaves: the test is about somebody who waits for the others,
  // not about somebody who runs away.
  table.surrender(roleOf(host))
  await host.forget(cmsg.CNotifyTableInfo)
  await host.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  const back = await host.next(cmsg.CNotifyTableInfo)
  expect(back).toMatchObject({ table_id, host_user_id: host.id })
  const playing = back.user_info.filter(each => each.user_info!.is_playing)
  expect(playing.map(each => each.user_info!.user_id)).not.toContain(host.id)
  // Four began and the host is out, so the guest and two computers are still marked as playing.
  expect(playing).toHaveLength(3)
  // He is host again in the room, but its battle is still running, and a second one must not begin
  // on top of it.
  expect(await start()).toBe(errors.tableStarted)
  // The role of the host is passed over since it has surrendered already. With the others gone the
  // battle is over.
  for (const role of table.battle.roles) if (role.user_id !== host.id) table.surrender(role)
  const again = await host.next(cmsg.CNotifyTableInfo)
  // The end of the battle puts the waiting host back on his seat, which the notice reports as a
  // change from watching to sitting.
  expect(again).toMatchObject({ host_user_id: host.id, notify_type: NOTIFY_TYPE_SPECTATE_TO_SEAT })
  expect(again.user_info.filter(each => each.user_info!.is_playing)).toEqual([])
  expect(await host.heardOf(cmsg.CNotifyTableLeave)).toEqual([])
  // The host also gets a chat line saying that the battle he left early has ended. The pattern
  // takes victory or defeat, as the test does not fix the winner.
  const lines = host.all(cmsg.CNotifyChatMessage).map(({ chat_message }) => chat_message!.msg)
  expect(lines).toContainEqual(expect.stringMatching(/^您提前离开的.+已经结束：(胜利|失败)$/))
})

test('a seat whose connection is cut is not ready, and all see why', async () => {
  const { table_id } = await open()
  await enter(table_id)
  await ready(true)
  // The notice that the guest became ready is thrown away here; otherwise the next one read could
  // be that one, with is_ready true.
  host.heard.length = 0
  // The socket is destroyed without a closing handshake, as when a line breaks.
  guest.socket.terminate()
  expect((await host.next(cmsg.CNotifyTableReady)).info).toMatchObject([{ user_id: guest.id, is_ready: false }])
  expect((await host.next(cmsg.CNotifyTableUserBaseInfo)).info).toMatchObject({ user_id: guest.id, is_away: true })
  // The seat was kept, so the same player coming back only turns is_away off; he does not have to
  // join again.
  guest = await TestClient.login(server.port, '13900000002')
  expect((await host.next(cmsg.CNotifyTableUserBaseInfo)).info).toMatchObject({ user_id: guest.id, is_away: false })
})

// Each row gives the words for the title, what happens while the guest is away, and the reason he
// has to hear. In the first nothing happens, and his time simply runs out.
test.each([
  ['too long', () => {}, LEAVE_TABLE_OFFLINE],
  [
    'while the host threw him out',
    () => host.ask(cmsg.CReqTableKick, cmsg.CRespTableKick, { dest_user_id: guest.id }),
    LEAVE_TABLE_REASON_HOST_KICK,
  ],
])('whoever was away from his room %s hears why he is in none any more', async (_, meanwhile, why) => {
  await enter((await open()).table_id)
  guest.socket.terminate()
  // The server has to have noticed the loss of the connection before the host acts, or the guest
  // would be thrown out while still present.
  await host.next(cmsg.CNotifyTableUserBaseInfo)
  await meanwhile()
  await host.next(cmsg.CNotifyTableLeave)
  // The guest comes back twice: the first login brings the reason, the second brings nothing,
  // because it is told once and then forgotten.
  for (const heard of [[{ leave_user_id: guest.id, why }], []]) {
    guest = await TestClient.login(server.port, '13900000002')
    expect(await guest.heardOf(cmsg.CNotifyTableLeave)).toMatchObject(heard)
  }
})

test('whoever watched and was away too long hears why he is in no room any more', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  guest.socket.terminate()
  // The host hears that a spectator left, whereas the guest himself is told with the notice for
  // leaving a table.
  await host.next(cmsg.CNotifyTableSpectatorLeave)
  guest = await TestClient.login(server.port, '13900000002')
  const heard = await guest.heardOf(cmsg.CNotifyTableLeave)
  expect(heard).toMatchObject([{ leave_user_id: guest.id, why: LEAVE_TABLE_OFFLINE }])
})

test('nobody changes a room while it plays', async () => {
  const { table_id } = await open({ game_mode: room2v2 })
  await enter(table_id)
  // With host and guest seated, two computers make the four that the mode needs.
  for (const seat of [3, 4]) await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat })
  await ready(true)
  expect(await start()).toBe(0)
  // The start must have reached the guest before his list is emptied, or its notices would be
  // counted against the requests below.
  await guest.next(cmsg.CNotifyTableStart)
  const dest_user_id = guest.id
  guest.heard.length = 0
  // The requests go out one after another, five by the host and the last by the guest. They would
  // be wrong or needless in part even in a waiting room, yet the running battle is answered first.
  const answers = [
    await host.ask(cmsg.CReqTableChangeSeat, cmsg.CRespTableChangeSeat, { dest_seat: 2 }),
    await host.ask(cmsg.CReqTableChangeSeatStatus, cmsg.CRespTableChangeSeatStatus, { seat_pos: 3, is_close: true }),
    await host.ask(cmsg.CReqTableModifySetting, cmsg.CRespTableModifySetting, { pw: '1', seat_mode: TSSMTFix }),
    await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { fill_all_empty_seat: true }),
    await host.ask(cmsg.CReqTableKick, cmsg.CRespTableKick, { dest_user_id }),
    await ready(false),
  ]
  expect(answers.map(each => each.error_code)).toEqual(Array(answers.length).fill(errors.tableStarted))
  // Whatever the server sent to the guest earlier arrives before the reply to this request, so the
  // check for silence below does not merely come too early.
  await guest.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  const told = guest.heard.map(each => (each.constructor as MessageType).typeName)
  expect(told.filter(name => name.startsWith('CNotifyTable'))).toEqual([])
})

test('a host who keeps the others waiting loses the room to them', async () => {
  const { table_id } = await open()
  await enter(table_id)
  // From this moment the host is expected to start. He does nothing, and once the wait is over the
  // room passes to the guest.
  await ready(true)
  const why = gamedef.LeaveTableReason.LEAVE_TABLE_REASON_KICK_HOST
  expect(await host.next(cmsg.CNotifyTableLeave)).toMatchObject({ leave_user_id: host.id, why })
  expect((await guest.next(cmsg.CNotifyTableHost)).host_user_id).toBe(guest.id)
})

test('a host who lost the connection sees how much time he has left', async () => {
  await server.close()
  // At the usual pace of the tests the wait could be over before the host has logged in again.
  server = await startTestServer({ pace: 1 })
  host = await TestClient.login(server.port)
  guest = await TestClient.login(server.port, '13900000002')
  await enter((await open()).table_id)
  await ready(true)
  await host.next(cmsg.CNotifyWaitHostStartGame)
  host.socket.terminate()
  host = await TestClient.login(server.port)
  const { wait_type, wait_time } = await host.next(cmsg.CNotifyWaitHostStartGame)
  // Only a rest above zero is asked for, as the exact one depends on how long the new login took.
  expect([wait_type, wait_time > 0]).toEqual([0, true])
})

test('everybody takes another seat, also where they stay as they sit; only the host closes one', async () => {
  const { table_id } = await open({ game_mode: room2v2, seat_mode: TSSMTRandom })
  await enter(table_id)
  const move = (dest_seat: number) => guest.ask(cmsg.CReqTableChangeSeat, cmsg.CRespTableChangeSeat, { dest_seat })
  const close = (one: TestClient, seat_pos: number) =>
    one.ask(cmsg.CReqTableChangeSeatStatus, cmsg.CRespTableChangeSeatStatus, { seat_pos, is_close: true })
  // The first code refuses because the guest is not the host, before the seat itself is looked at.
  expect((await close(guest, 4)).error_code).toBe(30003)
  expect((await close(host, 4)).error_code).toBe(0)
  // The closed seat 4 is no longer among the free ones, so moving there is a bad request, while
  // seat 3 is open.
  expect((await move(4)).error_code).toBe(1010)
  expect((await move(3)).error_code).toBe(0)
  expect(await host.next(cmsg.CNotifyTableChangeSeat)).toMatchObject({ user_id: guest.id, to_seat: 3 })
  // The mode in which seats stay fixed is about the start of a battle; the move to seat 2
  // afterwards shows that it does not nail anybody down in the room.
  await host.ask(cmsg.CReqTableModifySetting, cmsg.CRespTableModifySetting, { seat_mode: TSSMTFix })
  expect((await guest.next(cmsg.CNotifyTableSetting)).setting).toMatchObject({ seat_mode: TSSMTFix })
  expect((await move(2)).error_code).toBe(0)
})

test('a player goes from the seat to the spectators and back, and watches the battle of the others', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await enter(table_id)
  await guest.forget(cmsg.CNotifyTableInfo)
  // With is_switch the request is meant for somebody who sits in this room; without it a seated
  // player would be refused as busy.
  const watch = { table_id, is_switch: true }
  expect((await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, watch)).error_code).toBe(0)
  expect((await host.next(cmsg.CNotifyTableSpectatorEnter)).spectator!.user_id).toBe(guest.id)
  expect((await guest.next(cmsg.CNotifyTableInfo)).notify_type).toBe(NOTIFY_TYPE_SEAT_TO_SPECTATE)
  await enter(table_id)
  // Sitting down ends the watching, and the guest hears that with its own reason before the notice
  // about the seat.
  expect((await guest.next(cmsg.CNotifyTableSpectatorLeave)).reason).toBe(6)
  expect((await guest.next(cmsg.CNotifyTableInfo)).notify_type).toBe(NOTIFY_TYPE_SPECTATE_TO_SEAT)

  // He goes back among the spectators, which frees the seat for the computer that the host adds
  // next.
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, watch)
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { fill_all_empty_seat: true })
  expect(await start()).toBe(0)
  // The guest named nobody to watch, and the host is given to him rather than the computer.
  expect((await guest.next(cmsg.CNotifyTableSpectateTarget)).user_id).toBe(host.id)
  await guest.next(cmsg.CNotifyTableGameDataRecoverFinished)
  // A spectator who loses the line in the middle of the battle is put back among the spectators at
  // the next login and gets the whole battle sent again.
  guest.socket.terminate()
  guest = await TestClient.login(server.port, '13900000002')
  expect((await guest.next(cmsg.CNotifyTableSpectatorEnter)).spectator!.user_id).toBe(guest.id)
  await guest.next(cmsg.CNotifyTableGameDataRecoverFinished)
  await guest.ask(cmsg.CReqTableSpectateLeave, cmsg.CRespTableSpectateLeave)
  expect((await guest.next(cmsg.CNotifyTableSpectatorLeave)).user_id).toBe(guest.id)
})

test('whoever has fallen and waits in the room may watch the others after all', async () => {
  const { table_id } = await open({ game_mode: room2v2, is_spectate_allowed: true })
  await enter(table_id)
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { fill_all_empty_seat: true })
  await ready(true)
  await start()
  const { table } = battleOf(server.game.player(guest.id)!)!
  const watch = () => guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id, is_switch: true })
  // Refused while his role is alive. The text is shown by the test runner if this check fails.
  expect((await watch()).error_code, 'who still fights stays at the table').toBe(errors.badRequest)
  table.surrender(table.battle.roles.find(each => each.user_id === guest.id)!)
  // Leaving the battle after the fall brings him back to his seat in the room, and only from there
  // can he switch.
  await guest.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  await guest.forget(cmsg.CNotifyTableGameDataRecoverFinished)
  expect((await watch()).error_code).toBe(0)
  await guest.next(cmsg.CNotifyTableGameDataRecoverFinished)
})

test('a friend invites into a room and starts when the player is ready', async () => {
  // The console command stands in for a friend whom the server plays; without a mode it opens a
  // room of mode 31.
  server.console('tableinvite', guest.id)
  const { table_id, inviter_info } = await guest.next(cmsg.CNotifyTableInvite)
  expect((await enter(table_id)).error_code).toBe(0)
  expect((await guest.next(cmsg.CNotifyTableInfo)).host_user_id).toBe(inviter_info!.user_id)
  await ready(true)
  // Nobody sends a request to start: the host is played by the server and begins once the guest is
  // ready.
  await guest.next(cmsg.CNotifyTableStart)
})

test('a friend keeps his room for the player who watches, until that one leaves', async () => {
  server.console('tableinvite', guest.id)
  const { table_id, inviter_info } = await guest.next(cmsg.CNotifyTableInvite)
  await enter(table_id)
  const watch = { table_id, is_switch: true }
  expect((await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, watch)).error_code).toBe(0)
  // The way back to the seat works, so the room lived on while no real player sat in it.
  expect((await enter(table_id)).error_code).toBe(0)
  await guest.forget(cmsg.CNotifyTableInfo)
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, watch)
  expect((await guest.next(cmsg.CNotifyTableInfo)).host_user_id).toBe(inviter_info!.user_id)
  await guest.ask(cmsg.CReqTableSpectateLeave, cmsg.CRespTableSpectateLeave)
  // When the guest neither sits nor watches, the friend has nobody left to wait for, and the room
  // is gone.
  expect((await enter(table_id)).error_code).toBe(errors.noTable)
})

test('computers play for whoever watches; a hidden hand stays hidden', async () => {
  const lasting = { table_id: 1001 }
  // Computers hold the seats of this room, so it can be watched but not joined.
  expect((await enter(lasting.table_id)).error_code).toBe(40057)
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, lasting)
  expect((await guest.next(cmsg.CNotifyTableInfo)).table_id).toBe(1001)
  // The host did not have to do anything: a spectator coming in is enough to set the computers
  // playing.
  const { spectate_type } = await guest.next(cmsg.CNotifyTableSpectateTarget)
  expect(spectate_type).toBe(gamedef.SpectateType.SPECTATE_TYPE_DEST_USER)
  expect((await guest.next(logicmsg.CNotifyRoles)).role).toHaveLength(2)
  expect((await guest.ask(cmsg.CReqTableSpectateLeave, cmsg.CRespTableSpectateLeave)).error_code).toBe(0)

  const { table_id } = await open({ is_spectate_allowed: true })
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat: 2 })
  await start()
  // The host has to pick a hero, here simply the first he owns, or the battle would not get to a
  // turn with cards in hand.
  await host.ask(logicmsg.CReqSelectHero, logicmsg.CRespSelectHero, {
    hero_id: Object.keys(stateOf(host).heroes).map(Number)[0],
  })
  await host.next(logicmsg.CNotifyTurn)
  await guest.forget(logicmsg.CNotifyCardZoneInfo)
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  await guest.next(cmsg.CNotifyTableGameDataRecoverFinished)
  // The hand is read on the server, to have something to compare with what the spectator was
  // shown.
  const { table } = battleOf(server.game.player(host.id)!)!
  const { hand } = table.battle.roles.find(each => each.user_id === host.id)!
  const shown = guest.all(logicmsg.CNotifyCardZoneInfo).find(each => each.zone_id === hand.id)!
  // The number of cards is right, but the list of them is empty: a spectator may know how many,
  // not which.
  expect([shown.count, shown.cards]).toEqual([hand.cards.length, []])

  /** The share of the hand that whoever watches already is shown then. */
  const seen = async (is_hand_card_spectate_allowed: boolean) => {
    // Both kinds of notice are dropped before the setting changes, so what is read afterwards
    // belongs to the new showing.
    await guest.forget(logicmsg.CNotifyCardZoneInfo)
    await guest.forget(cmsg.CNotifyTableGameDataRecoverFinished)
    // The mark is a set of bits, one for each setting, and says which field of the request is
    // meant. This is needed for false, which looks the same as a field left out.
    const change_mark = 1 << cmsg.CReqChangeSetting.Mark.MARK_IS_HAND_CARD_SPECTATE_ALLOWED
    host.send(cmsg.CReqChangeSetting, { change_mark, is_hand_card_spectate_allowed })
    await guest.next(cmsg.CNotifyTableGameDataRecoverFinished)
    const { cards, count } = guest.all(logicmsg.CNotifyCardZoneInfo).find(each => each.zone_id === hand.id)!
    // This gives 1 when each card is shown and 0 when none is. An empty hand would give NaN and
    // fail the test.
    return cards.length / count
  }
  expect([await seen(true), await seen(false)]).toEqual([1, 0])
})

test('a spectator who becomes a judge sees every hand at once, and no host sends him away', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat: 2 })
  await start()
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  // The first target was given to an ordinary spectator; the one awaited next has to come from the
  // appointment.
  await guest.forget(cmsg.CNotifyTableSpectateTarget)
  server.console('judge', guest.id)
  const { SPECTATE_TYPE_ALL } = gamedef.SpectateType
  expect((await guest.next(cmsg.CNotifyTableSpectateTarget)).spectate_type).toBe(SPECTATE_TYPE_ALL)
  expect((await host.next(cmsg.CNotifyTableSpectatorsList)).spectators).toMatchObject([{ is_judge: true }])
  // The reply is not looked at. What counts is that the guest hears nothing of having to leave.
  await host.ask(cmsg.CReqTableKickSpectator, cmsg.CRespTableKickSpectator, { user_id: guest.id })
  expect(await guest.heardOf(cmsg.CNotifyTableSpectatorLeave)).toEqual([])
})

test('whoever watches sees how the battle ends, also when its last player has run away', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat: 2 })
  await start()
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  const { table } = battleOf(server.game.player(host.id)!)!
  // The host is the only real player in the battle, which nevertheless has to go on for the guest
  // who watches.
  await host.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  expect(await guest.heardOf(cmsg.CNotifyTableSpectatorLeave)).toEqual([])
  table.surrender(table.battle.roles[0]!)
  expect((await guest.next(cmsg.CNotifyGameOver)).results).toHaveLength(2)
  // The line names the winner, a computer, as the host gave up his place.
  expect((await guest.next(cmsg.CNotifyChatMessage)).chat_message!.msg).toMatch(/^电脑-.+获胜$/)
  // Only after result and line is the spectator let go, and then the room closes, since nobody is
  // left in it.
  expect((await guest.next(cmsg.CNotifyTableSpectatorLeave)).user_id).toBe(guest.id)
  expect((await enter(table_id)).error_code).toBe(errors.noTable)
})

test('of two friends at one table the one who was asked for is watched', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await enter(table_id)
  const watcher = await TestClient.login(server.port, '13900000003')
  // Both are friends of the watcher, so friendship alone cannot decide whom he sees; the wish in
  // the request has to.
  for (const one of [host, guest]) stateOf(watcher).friends[one.id] = FRIEND_GROUP_TYPE_MY_FRIEND
  const dest_user_id = guest.id
  // The wish is given while the room still waits, so it must be remembered until the battle
  // starts.
  await watcher.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id, dest_user_id })
  await ready(true)
  await start()
  expect((await watcher.next(cmsg.CNotifyTableSpectateTarget)).user_id).toBe(dest_user_id)
})

test('who forbids spectators is watched by nobody any more', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await guest.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  await host.ask(cmsg.CReqTableModifySetting, cmsg.CRespTableModifySetting, { is_spectate_allowed: false })
  const { LEAVE_SPECTATE_REASON_HOST_KICK } = gamedef.LeaveSpectateReason
  // The spectator hears the same reason as if the host had sent him away by hand.
  expect((await guest.next(cmsg.CNotifyTableSpectatorLeave)).reason).toBe(LEAVE_SPECTATE_REASON_HOST_KICK)
})

test('whoever watches knows everybody who began the battle, and who sits where', async () => {
  const { table_id } = await open({ game_mode: room2v2, is_spectate_allowed: true })
  await enter(table_id)
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { fill_all_empty_seat: true })
  await ready(true)
  await start()
  // The guest is gone before the watcher comes, yet he must still be in the list, because the
  // battle goes by the players it began with.
  await guest.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  const watcher = await TestClient.login(server.port, '13900000003')
  await watcher.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  await watcher.next(cmsg.CNotifyTableGameDataRecoverFinished)
  const { user_info } = watcher.all(cmsg.CNotifyTableInfo).at(-1)!
  const { roles } = battleOf(server.game.player(host.id)!)!.table.battle
  const places = roles.map(({ seat, user_id }) => [seat, user_id])
  // Seats and ids are compared in the order of the roles, so a player at the wrong place fails as
  // well as a missing one.
  expect(user_info.map(each => [each.seat, each.user_info!.user_id])).toEqual(places)
})

test('a broken connection keeps the seat, and whoever returns to it, or to its battle, sees who watches', async () => {
  const { table_id } = await open({ is_spectate_allowed: true })
  await enter(table_id)
  const watcher = await TestClient.login(server.port, '13900000003')
  await watcher.ask(cmsg.CReqTableSpectate, cmsg.CRespTableSpectate, { table_id })
  const comeBack = async () => {
    guest.socket.terminate()
    guest = await TestClient.login(server.port, '13900000002')
  }
  const seen = async () => {
    expect((await guest.next(cmsg.CNotifyTableInfo)).table_id).toBe(table_id)
    const { spectators } = await guest.next(cmsg.CNotifyTableSpectatorsList)
    return spectators.map(each => each.user_id)
  }
  // Earlier notices are dropped, so the empty list below speaks of the broken connection alone.
  await host.forget(cmsg.CNotifyTableLeave)
  await comeBack()
  expect(await seen()).toEqual([watcher.id])
  expect(await host.heardOf(cmsg.CNotifyTableLeave)).toEqual([])
  await ready(true)
  await start()
  await comeBack()
  // In a battle the login alone does not show the room; it comes back together with the battle,
  // once the client asks for that.
  await guest.ask(cmsg.CReqReconnect, cmsg.CRespReconnect, { reconnect: true })
  expect(await seen()).toEqual([watcher.id])
})

test('who logs out in the battle of a room may come back to both', async () => {
  const { table_id } = await open()
  await host.ask(cmsg.CReqTableEnterRobot, cmsg.CRespTableEnterRobot, { seat: 2 })
  await start()
  // The player is fetched before he logs out, because his session is needed for that and his id
  // for the command at the end.
  const player = server.game.player(host.id)!
  server.game.left(player.session!, true)
  host = await TestClient.login(server.port)
  await host.ask(cmsg.CReqReconnect, cmsg.CRespReconnect, { reconnect: true })
  await host.forget(cmsg.CNotifyTableInfo)
  // Ending the battle by command brings the host back to his room, with the same number and still
  // as its host.
  server.console('win', player.id)
  expect(await host.next(cmsg.CNotifyTableInfo)).toMatchObject({ table_id, host_user_id: player.id })
})
