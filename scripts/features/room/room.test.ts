/*
 * Plays the room from the client's side: each test starts a lobby, feeds it server messages, taps
 * the windows and checks what is shown and what was sent. `begin` sets up a fresh world and
 * server, `info` puts the player into a room, and `sent` picks the requests of one type. Time
 * moves only through `world.advance`, so countdowns and delays can be checked to the second. The
 * managers are shared by all tests, which is why `begin` clears them.
 */
import { expect, test } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { LinkToType } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { joinTable } from '#core/invitations'
import { TableDataMgr } from '#core/TableDataMgr'
import { Button, hex, input, Label, Sprite, Toggle } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { drawEachNews, startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import type { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { questLinkto } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'
import { TableBaseView } from './seats/TableBaseView'

const single = 31
const teams = 32
const { TSSMTFix, TSSMTRandom } = gameconf.TableSettingSeatModeType
const { LEAVE_TABLE_REASON_SPECTATE } = gamedef.LeaveTableReason
const { LEAVE_SPECTATE_REASON_SIT_DOWN, LEAVE_SPECTATE_REASON_HOST_KICK } = gamedef.LeaveSpectateReason
const { NOTIFY_TYPE_SEAT_TO_SPECTATE, NOTIFY_TYPE_SPECTATE_TO_SEAT } = cmsg.CNotifyTableInfo.NotifyType

const self = 7
const other = 8
/**
 * An id that `UserDataMgr.isRobot` has to recognise: the menu test expects no info entry for it.
 */
const robot = 420_000_001
const room = 55
/**
 * Eight cards make a complete deck here. `full.slice(1)` leaves seven, which the tests use as an
 * incomplete one.
 */
const full = Array.from({ length: 8 }, (_, i) => 1000 + i)

let world: World
let server: GameSocket

async function begin(cards = full, touch = false): Promise<void> {
  clock('2026-01-05 12:00:00')
  const begun = await startLobby(
    { user: { level: 30, guide_step: 9999 }, deck_data: { decks: [{ id: 1, hero_id: 0, cards }] } },
    { touch },
  )
  // Windows and table data live in shared instances and would otherwise carry over from the test
  // before.
  WinMgr.clear()
  TableDataMgr.instance.clear()
  ;({ world, server } = begun)
  drawEachNews(begun)
}

const user = (user_id: number, seat: number, is_ready = false) => {
  return { seat, is_ready, user_info: { user_id, nickname: `玩家${user_id}`, gender: 1 } }
}
/**
 * Gives a new array on each call, so a result taken earlier does not grow with later requests.
 */
const sent = <T>(type: new () => T) => server.sent.map(({ message }) => message).filter(each => each instanceof type)
/**
 * Tells the client of a room with the player as host unless `more` says otherwise. The spread is
 * shallow: a `setting` in `more` replaces the whole default, password included. The 0.4 seconds
 * afterwards give the window time to open.
 */
const info = (more: Init<cmsg.CNotifyTableInfo>) => {
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, {
    table_id: room,
    game_mode: single,
    host_user_id: self,
    setting: { pw: 'ab', seat_mode: TSSMTRandom, is_spectate_allowed: true },
    ...more,
  })
  world.advance(0.4)
}
const isOn = (path: string) => world.need(path).need(Button).interactable

// One button serves both roles. For the host it stays disabled while he is alone and while the
// guest is not ready, then sends the start. Once the other becomes host, the same button reads as
// the guest's and sends his readiness.
test('the host starts as soon as all are there and ready; a guest gets ready', async () => {
  await begin()
  info({ user_info: [user(self, 1)] })
  expect(world.texts('tableWin')).toContain(`ID:${room}`)
  expect(isOn('tableWin/start')).toBe(false)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN, { table_id: room, user_info: user(other, 2) })
  expect(isOn('tableWin/start')).toBe(false)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEREADY, { info: [{ user_id: other, is_ready: true }] })
  world.tap('tableWin/start')
  expect(sent(cmsg.CReqTableStart)).toHaveLength(1)
  server.tell(ProtoBufId.CMSG_CRESPTABLESTART, { error_code: 1 })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEHOST, { host_user_id: other })
  expect(world.texts('tableWin/start')).toEqual([words_ch.prepare])
  world.advance(0.5)
  world.tap('tableWin/start')
  expect(sent(cmsg.CReqTableReady)).toMatchObject([{ is_ready: true }])
})

// The news names room 56 while the player sits in 55, so the count has to stay at 1.
test('who joins another room takes no seat in this one', async () => {
  await begin()
  info({ user_info: [user(self, 1)] })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN, { table_id: room + 1, user_info: user(other, 2) })
  expect(TableDataMgr.instance.getUserCount()).toBe(1)
})

// Calls the view directly, without server messages, to check each handler alone.
test('a view of seats takes one piece of news at a time', async () => {
  await begin()
  info({ user_info: [user(self, 1)] })
  const view = world.need('tableWin').getDeep(TableBaseView)!
  const [first, second] = view.itemPlayer
  const guest = new cmsg.CNotifyTableOtherJoin({ table_id: room + 1, user_info: user(other, 2, true) })
  view.onTableInfoJoin(guest)
  expect(second!.data).toBeNull()
  // Changes the same message to the right room, so the table id is the only difference between the
  // ignored call and the one that counts.
  view.onTableInfoJoin(Object.assign(guest, { table_id: room }))
  expect([second!.data, second!.isReady]).toEqual([guest.user_info, true])
  view.onTableLeave(2)
  view.onUpdateLock(2, true)
  expect([second!.data, second!.isLock]).toEqual([null, true])
  // The second wait replaces the first: the label starts at 2s, not at 9s.
  view.onWait(9)
  view.onWait(2)
  // Each text is read before the clock moves, so the four values belong to seconds 0, 1, 2 and 3.
  // The label still says 0s at second 2 and is empty one second later.
  const seconds = Array.from({ length: 4 }, () => {
    const { text } = first!.cooldownLabel
    world.advance(1)
    return text
  })
  expect(seconds).toEqual(['2s', '1s', '0s', ''])
})

/**
 * Imitates a reconnect: the table data is gone before the event is emitted. Whether the room lives
 * on depends on whether `info` is called afterwards.
 */
const loseLine = () => {
  TableDataMgr.instance.clear()
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
}

// Room news after the reconnect keeps the room and the settings window above it. Seat 2 then shows
// the player who came in meanwhile, so the window was kept but its content was renewed.
test('after a lost line the room is where it was, below what was opened over it', async () => {
  await begin()
  info({ user_info: [user(self, 1)] })
  WinMgr.showWin(WinMgr.TALBESETTING)
  loseLine()
  info({ user_info: [user(self, 1), user(other, 2)] })
  world.advance(2)
  expect(WinMgr.lastPopupName).toBe(WinMgr.TALBESETTING)
  WinMgr.closeWin()
  expect(world.texts('tableWin/seat2')).toContain(`玩家${other}`)
  world.tap('tableWin/close')
  world.tap('confirmWin/ok')
  world.advance(0.5)
  // A single leave request shows that the reconnect did not leave a second handler behind on the
  // window.
  expect(sent(cmsg.CReqTableLeave)).toHaveLength(1)
  expect(WinMgr.hasPopup).toBe(false)
})

// No room news follows the reconnect. Within two seconds the windows have to close by themselves,
// without a leave request, since the client no longer has a room to leave.
test('who was away too long finds the room closed, and reads why', async () => {
  await begin()
  info({ user_info: [user(self, 1)] })
  WinMgr.showWin(WinMgr.TALBESETTING)
  loseLine()
  world.advance(2)
  expect([WinMgr.hasPopup, sent(cmsg.CReqTableLeave)]).toEqual([false, []])
  expect(world.texts()).toContain(words_ch.table_lost)
})

// After a lost line both the missing room news and the server's message could report the loss.
// Comparing the whole list of texts proves that it is told once. After a reload there was no room
// window at all, and the text still has to appear.
test.each(['reloaded the page', 'lost the line'])('whoever %s and is back too late reads it once', async what => {
  await begin()
  if (what === 'lost the line') {
    info({ user_info: [user(self, 1)] })
    loseLine()
  }
  const why = gamedef.LeaveTableReason.LEAVE_TABLE_OFFLINE
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { leave_user_id: self, why })
  world.advance(2)
  expect([WinMgr.hasPopup, world.texts('actionInfo')]).toEqual([false, [words_ch.table_lost]])
})

// The server's call to start arrives while the room window is closed, so it has to be kept until
// the window opens again. Here `room` is that window, not the room number used elsewhere.
test('a host who reloads the page is still asked to start, and sees his seconds', async () => {
  await begin()
  info({ user_info: [user(self, 1), user(other, 2, true)] })
  const room = WinMgr.getWin(WinMgr.TABLE)!
  WinMgr.closeWin(room.node)
  server.tell(ProtoBufId.CMSG_CNOTIFYWAITHOSTSTARTGAME, { wait_type: 0, wait_time: 20 })
  WinMgr.showWin(WinMgr.TABLE, WinMgr.Hide)
  world.advance(0.5)
  expect(WinMgr.isPopWin('confirmWin')).toBe(true)
  expect(world.texts('tableWin/seat1').some(text => /^\d+s$/.test(text))).toBe(true)
})

// The server still counts the player as ready, but his deck has only seven cards. The client takes
// the readiness back by itself, and the button stays disabled.
test('a guest whose deck is not complete any more is not ready either', async () => {
  await begin(full.slice(1))
  info({ host_user_id: other, user_info: [user(other, 1), user(self, 2, true)] })
  expect(sent(cmsg.CReqTableReady)).toMatchObject([{ is_ready: false }])
  expect(isOn('tableWin/start')).toBe(false)
  expect(world.texts('tableWin/start')).toEqual([words_ch.prepare])
})

// The room opens with seven cards and a disabled button. The deck news alone has to enable it,
// without any new message about the room.
test('whoever completes his deck from within a room can start, however late the server tells of it', async () => {
  await begin(full.slice(1))
  info({ host_user_id: other, user_info: [user(other, 1), user(self, 2)] })
  expect(isOn('tableWin/start')).toBe(false)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEDECK, { decks: [{ id: 1, hero_id: 0, cards: full }] })
  world.advance(0.1)
  expect(isOn('tableWin/start')).toBe(true)
})

// The reminder comes between four and six seconds after the room news. In the second row only the
// player is seated, so one seat of the two is free and no reminder may come.
test.each([
  ['the last one who is not ready is reminded once', [user(other, 1), user(self, 2)], 1],
  ['a room with a free seat waits for more than him', [user(self, 2)], 0],
])('%s', async (_, user_info, reminders) => {
  await begin()
  info({ host_user_id: other, user_info })
  world.advance(4)
  expect(WinMgr.isPopWin('confirmWin')).toBe(false)
  world.advance(2)
  expect(world.texts().filter(text => text === words_ch.table_full)).toHaveLength(reminders)
  if (!reminders) return
  world.tap('confirmWin/cancel')
  // News about the other player must not start the reminder again after it was cancelled; seven
  // more seconds would be enough for it to show.
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEREADY, { info: [{ user_id: other, is_ready: true }] })
  world.advance(7)
  expect(WinMgr.isPopWin('confirmWin')).toBe(false)
})

// The guest leaves after two seconds, before the reminder is due. Six seconds after the start it
// still must not have appeared.
test('nobody is reminded once a seat is free again', async () => {
  await begin()
  info({ host_user_id: other, user_info: [user(other, 1), user(self, 2)] })
  world.advance(2)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { table_id: room, leave_user_id: other })
  world.advance(4)
  expect(WinMgr.isPopWin('confirmWin')).toBe(false)
})

// The second wait message restarts the seconds at 3 but does not bring the cancelled question
// back. Five readings one second apart give 3s to 0s and then no match, because the label is
// empty.
test('the host is asked to start once, and his seconds run down to an empty label', async () => {
  await begin()
  info({ user_info: [user(self, 1), user(other, 2, true)] })
  const wait = () => server.tell(ProtoBufId.CMSG_CNOTIFYWAITHOSTSTARTGAME, { wait_type: 0, wait_time: 3 })
  wait()
  world.advance(0.4)
  world.tap('confirmWin/cancel')
  wait()
  expect(WinMgr.isPopWin('confirmWin')).toBe(false)
  const seen = Array.from({ length: 5 }, () => {
    const shown = world.texts('tableWin/seat1').find(text => /^\d+s$/.test(text))
    world.advance(1)
    return shown
  })
  expect(seen).toEqual(['3s', '2s', '1s', '0s', undefined])
})

// Unlike a repeated wait message, a change of readiness in between makes the question new: it goes
// when the guest is no longer ready and comes back with the next countdown.
test('a guest who takes his readiness back ends the countdown and the question, which comes again with it', async () => {
  await begin()
  info({ user_info: [user(self, 1), user(other, 2, true)] })
  const ready = (is_ready: boolean) => {
    server.tell(ProtoBufId.CMSG_CNOTIFYTABLEREADY, { info: [{ user_id: other, is_ready }] })
    if (is_ready) server.tell(ProtoBufId.CMSG_CNOTIFYWAITHOSTSTARTGAME, { wait_type: 0, wait_time: 30 })
    world.advance(0.5)
    return [WinMgr.isPopWin('confirmWin'), world.texts('tableWin/seat1').some(text => /^\d+s$/.test(text))]
  }
  expect([ready(true), ready(false), ready(true)]).toEqual([
    [true, true],
    [false, false],
    [true, true],
  ])
  // The guest leaves while the question is open. Both it and the seconds have to go, which leaves
  // the room itself as the topmost window.
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { table_id: room, leave_user_id: other })
  world.advance(0.5)
  expect([WinMgr.lastPopupName, world.texts('tableWin/seat1').some(text => /^\d+s$/.test(text))]).toEqual([
    WinMgr.TABLE,
    false,
  ])
})

// Seats

const menuOf = (seat: number) => {
  world.tap(`tableWin/seat${seat}`)
  const menu = world.need(`tableWin/seat${seat}`).find('tableMeunViewMobie')!
  const texts = menu.shown ? world.texts(`tableWin/seat${seat}/tableMeunViewMobie`) : []
  GameCore.emit(GameCore.TABLEMENUCHANGE, 0)
  return texts
}

// Each row lists the menus for a seated person, a robot, a closed seat and an open one, in that
// order.
test.each([
  ['the host', self, [['踢出', '信息'], ['踢出'], ['打开'], ['邀请', '换位', '电脑', '关闭']]],
  ['a guest', other, [['信息'], [], [], ['换位']]],
])('%s finds what he may do with a seat', async (_, host_user_id, menus) => {
  await begin()
  const seats = [1, 2, 3, 4, 5, 6, 7, 8].map(seat => ({ seat, is_close: seat === 4 }))
  const user_info = [user(self, 1), user(other, 2), user(robot, 3, true)]
  info({ game_mode: 34, host_user_id, user_info, seat_info: seats })
  // For a guest the first two places trade their answers: seat1 offers info and seat2, where the
  // player himself is, offers nothing, although `user_info` numbers them the other way round. The
  // first menu of his row is therefore checked on seat1 below.
  expect([2, 3, 4, 5].map(menuOf)).toEqual(host_user_id === other ? [[], ...menus.slice(1)] : menus)
  expect(menuOf(1)).toEqual(host_user_id === self ? [] : ['信息'])
})

// The same seat goes through four states while its menu is in use: a person seen by a guest, the
// same person seen by the new host, an empty seat and a closed one. Each tap has to bring the
// entries of the present state, not those shown before.
test('an open menu does not outlive what it offers', async () => {
  await begin()
  const host = 9
  info({ game_mode: teams, host_user_id: host, user_info: [user(self, 1), user(other, 2), user(host, 3)] })
  const offered = () => {
    world.tap('tableWin/seat2')
    return world.texts('tableWin/seat2/tableMeunViewMobie')
  }
  const leaves = (leave_user_id: number) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { table_id: room, leave_user_id })
  expect(offered()).toEqual(['信息'])
  leaves(host)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEHOST, { host_user_id: self })
  expect(offered()).toEqual(['踢出', '信息'])
  leaves(other)
  expect(offered()).toEqual(['邀请', '换位', '电脑', '关闭'])
  // The room news carried no `seat_info`, so this message has to work for a seat without any
  // earlier status.
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESEATSTATUS, { seat_pos: 2, is_close: true })
  expect(offered(), 'the server had told nothing of this seat').toEqual(['打开'])
  world.tap('tableWin/seat1')
  expect(world.find('tableMeunViewMobie'), 'his own seat has no menu').toBeNull()
})

// Two ways for an offer to run out. First closing the seat replaces move by open; then sitting
// down elsewhere replaces the spectator's entry by move. Both change the texts that `keepTo`
// compares. Here `room` is a set of fields for `info`, not the room number.
test('the menu of an empty seat goes when the seat is closed, and when the player sits down on another', async () => {
  await begin()
  const seats = (closed = 0) => [1, 2, 3, 4].map(seat => ({ seat, is_close: seat === closed }))
  const room = { game_mode: teams, host_user_id: other, seat_info: seats() }
  const menu = () => {
    world.advance(0.1)
    return world.find('tableWin/seat4/tableMeunViewMobie')
  }
  info({ ...room, user_info: [user(other, 1), user(self, 2)] })
  world.tap('tableWin/seat4')
  expect(menu()).not.toBeNull()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESEATSTATUS, { seat_pos: 4, is_close: true })
  expect(menu()).toBeNull()

  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: self, nickname: '我' } })
  info({ ...room, user_info: [user(other, 1)], notify_type: NOTIFY_TYPE_SEAT_TO_SPECTATE })
  world.tap('tableWin/seat4')
  expect(menu()).not.toBeNull()
  const left = { table_id: TableDataMgr.instance.tableId, user_id: self, reason: LEAVE_SPECTATE_REASON_SIT_DOWN }
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, left)
  // The seated player is no spectator any more, so seat 4 would now offer him a move, and the menu
  // for sitting down has to go.
  info({ ...room, user_info: [user(other, 1), user(self, 2)], notify_type: NOTIFY_TYPE_SPECTATE_TO_SEAT })
  expect(menu()).toBeNull()
})

// The number belongs to the seat, not to who sits there: seat 2 keeps it after its player has
// left. Random seating takes the numbers away, and a mode with teams shows none even with fixed
// seats.
test('every seat shows its number while seats are fixed, except between teams', async () => {
  await begin()
  const fixed = { seat_mode: TSSMTFix }
  const numbers = () => [1, 2].map(seat => world.find(`tableWin/seat${seat}/number`)?.need(Sprite).picture)
  info({ setting: fixed, user_info: [user(self, 1), user(other, 2)] })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { table_id: room, leave_user_id: other })
  expect(numbers()).toEqual(['battle/hero/seat_1', 'battle/hero/seat_2'])
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESETTING, { setting: { seat_mode: TSSMTRandom } })
  expect(numbers()).toEqual([undefined, undefined])
  WinMgr.clear()
  info({ game_mode: teams, setting: fixed, user_info: [user(self, 1)] })
  expect(numbers()).toEqual([undefined, undefined])
})

// The other player is the host here, so a colour that followed the host would mark the wrong name.
test('a golden name is the player himself, whoever is the host', async () => {
  await begin()
  info({ host_user_id: other, user_info: [user(other, 1), user(self, 2)] })
  const golden = hex(GameStyles.hex_text_nicknameself)
  const names = [1, 2].map(seat => world.need(`tableWin/seat${seat}/nickname`).need(Label).color)
  expect(names.map(color => color === golden)).toEqual([false, true])
})

// The password changes from 'ab' to 'new' while the room is open. A request still carrying 'ab'
// would undo that, since the settings are sent together.
test('fixing the seats keeps the password of the room', async () => {
  await begin()
  info({ game_mode: teams, user_info: [user(self, 1)] })
  const setting = { pw: 'new', seat_mode: TSSMTRandom, is_spectate_allowed: true }
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESETTING, { setting })
  world.tap('tableWin/switch')
  const changed = { pw: 'new', seat_mode: TSSMTFix, is_spectate_allowed: true }
  expect(sent(cmsg.CReqTableModifySetting)).toMatchObject([changed])
  // Reads a toggle, unlike the helper of the same name for buttons. It turns on with the tap,
  // before any answer, and has to turn back on an error.
  const isOn = () => world.need('tableWin/switch').need(Toggle).checked
  expect(isOn()).toBe(true)
  server.tell(ProtoBufId.CMSG_CRESPTABLEMODIFYSETTING, { error_code: 1001 })
  expect(isOn(), 'the server has refused it').toBe(false)
})

// Spectators

test('a player goes to the spectators and back without leaving the room', async () => {
  await begin()
  info({ host_user_id: other, user_info: [user(other, 1), user(self, 2)] })
  const goes = { table_id: room, leave_user_id: self, why: LEAVE_TABLE_REASON_SPECTATE }
  world.tap('tableWin/spectatorEnterView')
  world.tap('tableWin/watch')
  expect(sent(cmsg.CReqTableSpectate)).toMatchObject([{ table_id: room, table_pwd: 'ab', is_switch: true }])
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, goes)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: self, nickname: '我' } })
  info({ host_user_id: other, user_info: [user(other, 1)], notify_type: NOTIFY_TYPE_SEAT_TO_SPECTATE })
  expect(world.texts('tableWin/seat2')).toContain('空位')
  expect([world.find('tableWin/start'), world.find('tableWin/watch')]).toEqual([null, null])

  expect(menuOf(2)).toEqual(['坐下'])
  world.tap('tableWin/seat2')
  // A lone entry goes to place 3 of the phone menu, and that button is named entry4.
  world.tap('tableWin/seat2/entry4')
  expect(sent(cmsg.CReqTableJoin)).toMatchObject([{ table_id: room, table_pwd: 'ab' }])
  // The same answer opens a question for somebody outside the room, as the refusals below show.
  // Who already watches gets only the message.
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { error_code: 40057, table_id: room, is_spectate_allowed: true })
  expect([world.find('confirmWin'), world.texts()], 'who watches is not asked whether he wants to').toEqual([
    null,
    expect.arrayContaining(['操作失败，当前没有空闲座位.']),
  ])
  const left = { table_id: room, user_id: self, reason: LEAVE_SPECTATE_REASON_SIT_DOWN }
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, left)
  info({
    host_user_id: other,
    user_info: [user(other, 1), user(self, 2)],
    notify_type: NOTIFY_TYPE_SPECTATE_TO_SEAT,
  })
  expect(world.texts('tableWin/start')).toEqual([words_ch.prepare])
  expect(world.texts('tableWin/spectatorEnterView')).toContain('0')
})

// The readiness from the time on the seat must not count any more: closing sends the spectator's
// leave at once, with no question in between.
test('a player who was ready and now watches goes without a question', async () => {
  await begin()
  info({ host_user_id: other, user_info: [user(other, 1), user(self, 2, true)] })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: self } })
  info({ host_user_id: other, user_info: [user(other, 1)], notify_type: NOTIFY_TYPE_SEAT_TO_SPECTATE })
  world.tap('tableWin/close')
  world.advance(0.4)
  expect(sent(cmsg.CReqTableSpectateLeave)).toHaveLength(1)
})

// The reason decides the text, and the room closes without a tap by the player.
test('a spectator who is sent away sees the room close, and reads why', async () => {
  await begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: self } })
  info({ host_user_id: other, user_info: [user(other, 1)] })
  const reason = LEAVE_SPECTATE_REASON_HOST_KICK
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, { table_id: room, user_id: self, reason })
  world.advance(0.4)
  expect(world.find('tableWin')).toBeNull()
  expect(world.texts()).toContain(words_ch.table_kick)
})

// Following the link asks first. After the answer the request has to be the spectator's leave; the
// one for seated players must not be sent.
test('a spectator who follows a link watches no more', async () => {
  await begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: self } })
  info({ host_user_id: other, user_info: [user(other, 1)] })
  questLinkto([LinkToType.recruit])
  world.advance(0.4)
  world.tap('confirmWin/ok')
  expect(sent(cmsg.CReqTableSpectateLeave)).toHaveLength(1)
  expect(sent(cmsg.CReqTableLeave)).toEqual([])
})

// Opening, changing and finding rooms

test('a room is opened as chosen, and the choice is kept for the next one', async () => {
  await begin()
  WinMgr.showWin(WinMgr.CREATE_TABLE)
  world.advance(0.4)
  expect(isOn('createTableWin/confirm')).toBe(false)
  expect(world.texts('createTableWin/condition')).toEqual(['请先选择一种玩法'])
  world.tap('createTableWin/roomModeItem')
  world.tap('createTableWin/fixed')
  world.tap('createTableWin/unwatched')
  world.type('createTableWin/password', ' pw ')
  // Taken before the tap on confirm, so the empty list proves that choosing alone sends nothing.
  const opened = sent(cmsg.CReqTableCreate)
  world.tap('createTableWin/confirm')
  expect(opened).toEqual([])
  expect(sent(cmsg.CReqTableCreate)).toMatchObject([
    { table_pwd: ' pw ', seat_mode: TSSMTFix, is_spectate_allowed: true },
  ])
  const kept = [LocalDataMgr.isLockSeat, LocalDataMgr.isSpectate].map(key => LocalDataMgr.getStorageValue(key))
  expect(kept).toEqual([TSSMTFix, 1])
})

// A mode is chosen here, so the empty deck is the only thing left that can keep the button
// disabled.
test('without a complete deck no room can be opened', async () => {
  await begin([])
  WinMgr.showWin(WinMgr.CREATE_TABLE)
  world.advance(0.4)
  world.tap('createTableWin/roomModeItem')
  expect(world.texts('createTableWin')).toContain(words_ch.createTable_deck_error)
  expect(isOn('createTableWin/confirm')).toBe(false)
})

// The room's password is 'ab'. Typing the same again, or with a blank behind it, counts as no
// change; only 'x' enables the button.
test('settings are sent once something is different', async () => {
  await begin()
  info({ user_info: [user(self, 1)] })
  world.tap('tableWin/settings')
  world.advance(0.4)
  const states = ['ab', 'ab ', 'x'].map(text => {
    world.type('tableSettingWin/password', text)
    return isOn('tableSettingWin/confirm')
  })
  expect(states).toEqual([false, false, true])
  world.tap('tableSettingWin/confirm')
  expect(sent(cmsg.CReqTableModifySetting)).toMatchObject([{ pw: 'x', seat_mode: TSSMTRandom }])
})

/**
 * The nickname is made of things that could be mistaken for instructions: a colour tag, a
 * placeholder in braces and `$&`, which stands for the match in a JavaScript replacement.
 */
const invitation = {
  table_id: 9,
  mode_id: single,
  inviter_info: { nickname: '<color=#ff0000>{2}$&</color>', gender: 1 },
}

test('an invitation names who asks as he wrote it, and goes after ten seconds', async () => {
  await begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, invitation)
  world.advance(0.4)
  // Tag and `$&` come out as written, and only the braces are turned into full-width ones, so no
  // later filling in of placeholders can take them for its own.
  expect(world.texts('tableInviteWin').join()).toContain('<color=#ff0000>｛2｝$&</color> 邀请你加入游戏')
  expect(world.texts('tableInviteWin/reject')).toEqual(['拒绝(10)'])
  // Reading at 0.4, 9.4 and 10.4 seconds gives 10, then 1, then no window.
  world.advance(9)
  expect(world.texts('tableInviteWin/reject')).toEqual(['拒绝(1)'])
  world.advance(1)
  expect(world.find('tableInviteWin')).toBeNull()
})

// Accepting an invitation marks that one message as read. The count falls from 1 to 0 at first;
// with another message of the same friend waiting, it falls from 2 to 1.
test('an invitation that was followed no longer waits to be read, other words of the friend do', async () => {
  await begin()
  const social = SocialDataMgr.instance
  const unread = () => social.getUnReadPrivateNum(other, false)
  const inviter_info = { ...invitation.inviter_info, user_id: other }
  social.clearUnRead(other)
  const follow = () => {
    server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, { ...invitation, inviter_info })
    world.advance(0.4)
    const before = unread()
    world.tap('tableInviteWin/accept')
    server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { table_id: 9 })
    world.advance(1)
    return [before, unread()]
  }
  expect(follow()).toEqual([1, 0])
  const chat_message = { channel: gameconf.ChatChannelType.ChatChannelPrivate, sender: inviter_info }
  server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, { chat_message })
  expect(follow()).toEqual([2, 1])
})

// A tap just before the invitation begins the row. The taps 0.25 and 0.5 seconds after it are
// ignored, and the one at 0.75 accepts.
test('an invitation takes no tap of a row that began before it came', async () => {
  await begin()
  input.down(0, 0)
  input.up(0, 0)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, invitation)
  for (let i = 0; i < 2; i++) {
    world.advance(0.25)
    world.tap('tableInviteWin/accept')
  }
  expect(sent(cmsg.CReqTableJoin)).toEqual([])
  world.advance(0.25)
  world.tap('tableInviteWin/accept')
  expect(sent(cmsg.CReqTableJoin)).toHaveLength(1)
})

// The join is refused, yet the window must not stay open with an invitation that leads nowhere.
test('an invitation into a room that is gone by then goes, too', async () => {
  await begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, invitation)
  world.advance(0.4)
  world.tap('tableInviteWin/accept')
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { error_code: 30000 })
  world.advance(0.5)
  expect(world.find('tableInviteWin')).toBeNull()
})

/**
 * Leaves the player as a spectator of one room with an invitation to room 9 on the screen, not yet
 * answered.
 */
const watch = async () => {
  await begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: self } })
  info({ host_user_id: other, user_info: [user(other, 1)] })
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, invitation)
  world.advance(0.4)
}
const watchesNoMore = { table_id: room, user_id: self }

// Accepting does not join at once: the request waits until the server confirms that watching has
// ended. Eleven seconds pass first, longer than the invitation's ten, so the acceptance has to
// outlast the countdown.
test('a spectator who accepts goes from one room into the other', async () => {
  await watch()
  world.tap('tableInviteWin/accept')
  world.advance(11)
  expect(sent(cmsg.CReqTableJoin)).toEqual([])
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, watchesNoMore)
  expect(sent(cmsg.CReqTableJoin)).toMatchObject([{ table_id: 9 }])
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { table_id: 9 })
  info({ table_id: 9, host_user_id: other, user_info: [user(other, 1), user(self, 2)] })
  world.advance(1)
  expect(world.texts('tableWin')).toContain('ID:9')
  expect(sent(cmsg.CReqTableLeave)).toEqual([])
})

// The reconnect comes before the spectator has left, so the waiting join must be dropped.
// Otherwise it could still act on the room news that follows and end the caching meant for a
// battle.
test('what a spectator accepted is forgotten with a lost connection', async () => {
  await watch()
  world.tap('tableInviteWin/accept')
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  info({ host_user_id: other, user_info: [user(other, 1)] })
  WebSocketMgr.instance.isCaching = true
  world.advance(0.1)
  expect(WebSocketMgr.instance.isCaching, 'the next battle waits for its scene').toBe(true)
  // The socket manager is shared, so the flag is put back for the tests after this one.
  WebSocketMgr.instance.isCaching = false
})

// The counterpart to the accepted case: the same news of leaving, but with no tap on accept, must
// send no join.
test('a spectator who is sent away has accepted nothing', async () => {
  await watch()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, watchesNoMore)
  expect(sent(cmsg.CReqTableJoin)).toEqual([])
})

/**
 * Each row pairs an answer to a join with the window it leads to and texts found there. 'root' is
 * no window: the tests then search all texts on the screen.
 */
const refusals: [what: string, answer: Init<cmsg.CRespTableJoin>, window: string, texts: string[]][] = [
  [
    'a password leads to the search of that room',
    { error_code: 40055, table_id: 9 },
    'tableSearchWin',
    ['9', '加入房间'],
  ],
  [
    'a full room can be watched',
    { error_code: 40057, is_spectate_allowed: true },
    'confirmWin',
    [words_ch.table_fulljoin],
  ],
  ['unless nobody may', { error_code: 40056 }, 'root', [words_ch.join_but_not_allow]],
]

// The first request goes out with an empty password, because an invitation brings none; only the
// refusal leads to a window that can ask for one.
test.each(refusals)('%s', async (_, reply, window, texts) => {
  await begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, invitation)
  world.advance(0.4)
  world.tap('tableInviteWin/accept')
  expect(sent(cmsg.CReqTableJoin)).toMatchObject([{ table_id: 9, table_pwd: '' }])
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, reply)
  world.advance(0.4)
  expect(world.texts(window === 'root' ? undefined : window)).toEqual(expect.arrayContaining(texts))
})

// Joins through `joinTable` without any invitation window, on a touch device, and expects the same
// outcome for each refusal.
test.each(refusals)('%s, also after a tap on a line in the lobby of a phone', async (_, reply, window, texts) => {
  await begin(full, true)
  joinTable(9, single)
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, reply)
  world.advance(0.4)
  expect(world.texts(window === 'root' ? undefined : window)).toEqual(expect.arrayContaining(texts))
})

// Mode 9999 is not in the client's tables, so the join stops before a request is sent and a text
// explains it.
test('whoever is invited to a mode that came after his page reads that a restart brings it', async () => {
  await begin(full, true)
  joinTable(9, 9999)
  world.advance(0.4)
  expect(sent(cmsg.CReqTableJoin)).toEqual([])
  expect(world.texts()).toContain(words_ch.battle_modeerror)
})

// The name completes the id of the answer, so KICK gives CMSG_CRESPTABLEKICK. One error code has
// to be explained alike for all seven requests.
test.each(['READY', 'START', 'KICK', 'CHANGESEAT', 'CHANGESEATSTATUS', 'ENTERROBOT', 'MODIFYSETTING'] as const)(
  'whoever is back before the others have played to the end reads why nothing comes of %s',
  async name => {
    await begin()
    info({ user_info: [user(self, 1), user(other, 2)] })
    server.tell(ProtoBufId[`CMSG_CRESPTABLE${name}`], { error_code: 40056 })
    expect(world.texts()).toContain('操作失败，当前位置已开始或者解散中。')
  },
)

// The search opens with room 9 already given, so only the password is typed. Finding the window's
// title next to the error text shows that it has stayed open.
test('a wrong password is told, and the window stays for the right one', async () => {
  await begin()
  WinMgr.showTableSearch(9)
  world.advance(0.4)
  world.type('tableSearchWin/password', '123')
  world.tap('tableSearchWin/join')
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { error_code: 30020, table_id: 9 })
  world.advance(0.1)
  expect(world.texts()).toEqual(expect.arrayContaining(['房间密码不对', '加入房间']))
})
