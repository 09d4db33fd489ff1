/*
 * Plays server messages into the client through a test socket and checks what comes of them:
 * changed stores, events heard by the views and requests sent back. Each test starts on a new
 * device with the same player logged in at the same fixed time. Stores and GameCore are shared by
 * the tests, so a test sets the values it depends on itself and some put them back at the end.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { app, node, scenes } from '#engine'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { hearServer } from '#test/battles/scenes'
import type { GameSocket } from '#test/players/gameSocket'
import { clock, hear, logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameDataListner } from './GameDataListner'
import { listenerMethods } from './listenerMethods'

/**
 * The player at this client. The user ids 5, 20 and 99 below are other people.
 */
const me = 7
let socket: GameSocket

beforeAll(() => {
  shipTables()
})

beforeEach(async () => {
  scenes.reset()
  socket = await newDevice()
  hearServer()
  clock('2026-01-05 12:00')
  TableDataMgr.instance.clear()
  logIn({ user: { user_id: me } })
  // Comes last, so that scenes loaded during the preparation do not count; clearing forgets the
  // calls and leaves the mock in place.
  vi.mocked(GameCore.loadScene).mockClear()
})

/**
 * Compares the end of the name, so a prefix does not matter, and keeps the order of sending.
 */
const sent = (name: string) => socket.sent.filter(one => one.name.endsWith(name)).map(one => one.message)
/**
 * IsReconnect is a getter, hence the spy on 'get'. Passing false pins it to false; it does not
 * bring the real getter back.
 */
const reconnecting = (on = true) => vi.spyOn(WebSocketMgr.instance, 'IsReconnect', 'get').mockReturnValue(on)

test('a refused account moves the clock and leaves the device alone', () => {
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Account, 'mine')
  // The answer names another account on purpose: had it been stored, 'mine' would be gone.
  socket.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { error_code: 3001, server_time: 5000, input_account: 'other' })
  expect(GameCore.serverTimeStamp).toBe(5000)
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)).toBe('mine')
  expect(WebSocketMgr.instance.Closed).toBe(true)
})

test('a lost connection goes on by itself: account, login, clock', () => {
  reconnecting()
  // Only the server's side is played here. The login request and, after it, the one for the time
  // have to come from the client itself.
  socket.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { user_id: me, server_time: 5000 })
  expect(sent('CReqLogin')).toMatchObject([{ user_id: me }])
  socket.tell(ProtoBufId.CMSG_CRESPLOGIN, { user: { user_id: me, level: 20 } })
  expect(sent('CReqServerTime')).toHaveLength(1)
  expect(GameCore.myUserData.level).toBe(20)
})

test('whoever comes back to the page gets the right time at once: many ticks did not come', () => {
  // On 'show' a heartbeat goes out only for a player who is logged in and a socket that is
  // connected.
  GameCore.isLogin = true
  for (const event of ['hide', 'show']) app.emit(event)
  expect(sent('CReqHeartBeat')).not.toEqual([])
  socket.tell(ProtoBufId.CMSG_CRESPHEARTBEAT, { server_time: 9000 })
  expect(GameCore.serverTimeStamp).toBe(9000)
})

test('a device that has lost its network asks at once whether the line still stands', () => {
  WebSocketMgr.instance.ReqHeartBeat()
  // The first heartbeat is answered, so nothing is pending when the network event comes; a second
  // request proves that the client asks again all the same.
  socket.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
  app.emit('network')
  expect(sent('CReqHeartBeat').length).toBeGreaterThan(1)
})

test.each([
  [4052, 4052],
  [3003, 0],
])('login error %i is remembered as %i', (error_code, kept) => {
  // The code outlives a test: it is zeroed first so that an expected 0 means not stored, and again
  // at the end for the tests that follow.
  GameCore.LoginOutCode = 0
  socket.tell(ProtoBufId.CMSG_CRESPLOGIN, { error_code })
  expect([GameCore.LoginOutCode, WebSocketMgr.instance.Closed]).toEqual([kept, true])
  GameCore.LoginOutCode = 0
})

// The column asks holds the reconnect flag of each request expected, scene the scenes loaded, told
// how often the event is heard. Only a table with a mode, outside the tutorial, is returned to.
// Another table is declined with false, and without a table nothing is asked; both lead to the
// lobby.
test.each([
  { name: 'a running battle', notice: { table_id: 3, mode_id: 1 }, asks: [true], scene: [], told: 1 },
  { name: 'a table of no mode', notice: { table_id: 3 }, asks: [false], scene: ['lobbyscene'], told: 0 },
  { name: 'no table', notice: {}, asks: [], scene: ['lobbyscene'], told: 0 },
  {
    name: 'a battle, in the tutorial',
    notice: { table_id: 3, mode_id: 1 },
    guide: 1,
    asks: [false],
    scene: ['lobbyscene'],
    told: 0,
  },
])('after a lost connection the server names $name', ({ notice, guide, asks, scene, told }) => {
  // Guide 1 puts the player into the tutorial, 9999 outside it.
  UserDataMgr.guideData.initGuide(guide ?? 9999, [])
  reconnecting()
  const heard = hear(GameCore.NOTIFY_RECONNECTINFO)
  socket.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, notice)
  // Arrays must agree in length here, so an empty list in asks means that no request may go out.
  expect(sent('CReqReconnect')).toMatchObject(asks.map(reconnect => ({ reconnect })))
  expect(vi.mocked(GameCore.loadScene).mock.calls.flat()).toEqual(scene)
  expect(heard).toHaveLength(told)
})

test('a level rises with a record for the lobby, but not in the tutorial', () => {
  const heard = hear(GameCore.NOTIFY_UPDATE_EXP)
  const why = gamedef.ItemChangeReason.ICR_GAME_REWARD
  for (const guide of [1, 9999]) {
    UserDataMgr.guideData.initGuide(guide, [])
    // Set back in each round, because the first message has already raised the level to 10.
    GameCore.myUserData.baseInfo!.level = 9
    GameCore.myUserData.levelUpgradeInfo = null
    socket.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 10, total_exp: 500, why })
    expect(GameCore.myUserData.levelUpgradeInfo).toEqual(guide === 1 ? null : { oldLevel: 9, newLevel: 10 })
  }
  // Both rounds are heard, new level first: the tutorial holds back the record for the lobby, not
  // the event.
  expect(heard).toEqual([
    [10, 9],
    [10, 9],
  ])
})

test('the lobby tells of a level that came while the line was lost, not of one from another page', () => {
  const comeBack = (level: number) => {
    // Cleared before each login, so that the record returned can only come from this one.
    GameCore.myUserData.levelUpgradeInfo = null
    socket.tell(ProtoBufId.CMSG_CRESPLOGIN, { user: { user_id: me, level } })
    return GameCore.myUserData.levelUpgradeInfo
  }
  GameCore.myUserData.baseInfo!.level = 9
  reconnecting()
  // The first login rises from 9 to 11 and leaves a record; the second finds 11 already there and
  // leaves none.
  expect([comeBack(11), comeBack(11)]).toEqual([{ oldLevel: 9, newLevel: 11 }, null])
  reconnecting(false)
  // 12 is above 11, yet without a reconnection the rise is not recorded.
  expect(comeBack(12)).toBe(null)
})

// Only the step from 3 to 4 is celebrated. A rise from 0 and a jump to 400 leave no record and
// queue no window, though the active time is taken over in all three cases.
test.each([
  { from: 0, to: 1, upgrade: null },
  { from: 3, to: 4, upgrade: { oldLevel: 3, newLevel: 4 } },
  { from: 3, to: 400, upgrade: null },
])('VIP level $from to $to', ({ from, to, upgrade }) => {
  // Keeps the window from really opening; the number of calls is what matters.
  const opened = vi.spyOn(WinMgr, 'showWinInQueue').mockReturnValue()
  GameCore.popupLayer = node('windows')
  const { vipData } = UserDataMgr
  vipData.vipUpgradeInfo = null
  vipData.vipInfo = new gamedef.VipInfo({ level: from })
  socket.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: to, active_time: 60 })
  expect(vipData.vipUpgradeInfo).toEqual(upgrade)
  expect(vipData.vipActiveInfo).toBe(60)
  expect(opened).toHaveBeenCalledTimes(upgrade ? 1 : 0)
})

// The last column lists the arguments the event must carry. An empty list means a bare event,
// after which a view has to read the store itself.
test.each([
  ['a hero comes', ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: 1 }] }, 'NOTIFY_UPDATEHERO', []],
  ['a hero goes', ProtoBufId.CMSG_CNOTIFYDELETEHEROCARD, { hero_id: [1] }, 'NOTIFY_UPDATEHERO', []],
  [
    'a skin comes',
    ProtoBufId.CMSG_CNOTIFYUPDATESKIN,
    { skins: [{ skin_id: 5 }] },
    'NOTIFY_UPDATESKIN',
    [[{ skin_id: 5 }]],
  ],
  ['a skin goes', ProtoBufId.CMSG_CNOTIFYDELETESKIN, { skin_id: [5] }, 'NOTIFY_UPDATESKIN', []],
  ['the journey goes on', ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY, {}, 'NOTIFY_HeroJourneyData', []],
] as const)('the views hear that %s', (_, id, notice, event, told) => {
  const heard = hear(GameCore[event])
  // To the compiler id and notice are two separate unions that it cannot pair row by row, hence
  // the cast.
  socket.tell(id, notice as never)
  // One entry for each time the event was heard, so it must have come exactly once.
  expect(heard).toMatchObject([told])
})

test('one deck is changed in place or is new; several are never new', () => {
  const heard = hear(GameCore.NOTIFY_UPDATE_DECK)
  const tell = (...ids: number[]) =>
    socket.tell(ProtoBufId.CMSG_CNOTIFYUPDATEDECK, { decks: ids.map(id => ({ id, hero_id: id, name: `${id}` })) })
  tell(1)
  // Kept to compare identity later: views may hold on to the object, so an update has to write
  // into it and not replace it.
  const held = UserDataMgr.deckData.getDeck(1)
  tell(1)
  // Decks 2 and 3 are unknown until now, but since two come together the event does not call them
  // new.
  tell(2, 3)
  expect(UserDataMgr.deckData.getDeck(1)).toBe(held)
  expect(heard.map(([, isNew]) => isNew)).toEqual([true, false, false])
})

test('daily quests of the ladder: deleted ones go first, news come last', () => {
  const ladder_type = gameconf.LadderType.LT1V1
  const { LADDER_HERO_QUEST_STATUS_COMPLETE: done } = gamedef.LadderHeroQuestStatus
  const quest = (hero_id: number, status: number) => new gamedef.LadderHeroDailyQuest({ hero_id, status })
  UserDataMgr.ladderData.setQusetData([
    new gamedef.UserLadderHeroDailyQuestData({ ladder_type, quests: [quest(7, 0), quest(8, 0)] }),
  ])
  // Quest 7 is both deleted and sent anew. Deleting first removes the old one, and the new one
  // lands behind 8; the other way round the deletion would strike the new one as well.
  socket.tell(ProtoBufId.CMSG_CNOTIFYLADDERHERODAILYQUESTUPDATE, {
    ladder_type,
    delete_quest_ids: [7],
    quests: [quest(7, done)],
  })
  expect(UserDataMgr.ladderData.getQuestType(ladder_type)?.quests).toMatchObject([
    { hero_id: 8 },
    { hero_id: 7, status: done },
  ])
})

test('a refused reward of the ladder is not marked as taken', () => {
  const season = { season_id: 1, ladder_type: gameconf.LadderType.LT1V1 }
  UserDataMgr.ladderData.init([new gamedef.LadderData(season)])
  const taken = () => UserDataMgr.ladderData.getLadderData(1, season.ladder_type)?.rank_rewards[3]
  socket.tell(ProtoBufId.CMSG_CRESPLADDERRANKREWARD, { ...season, rank: 3, error_code: 1001 })
  expect(taken()).toBeUndefined()
  socket.tell(ProtoBufId.CMSG_CRESPLADDERRANKREWARD, { ...season, rank: 3 })
  // What marks a reward as taken is the server's time, not a mere flag.
  expect(taken()).toBe(GameCore.serverTimeStamp)
})

test('the daily shop sells one thing at a time', () => {
  const shop_type = gameconf.ShopType.STDailySuperSpecialPrice
  const shop_items = { 5: { left_count: 9 }, 12: { left_count: 9 } }
  socket.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, { shop: { shop_type, shop_items } })
  // Integer keys of an object are walked in ascending order, so 5 comes before 12 however the
  // notice is written. The change is expected for 5 alone, and 12 keeps its 9.
  socket.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATESHOPITEMINFO, {
    shop_type,
    shop_items: { 12: { left_count: 1 }, 5: { left_count: 1 } },
  })
  const held = UserDataMgr.activityData.specialSuperDailyShop?.shop_items
  expect([held?.[5]?.left_count, held?.[12]?.left_count]).toEqual([1, 9])
})

test('a player changes his seat: he leaves it and sits once, on the new one', () => {
  const table = TableDataMgr.instance
  const user_info = [{ user_info: { user_id: 5 }, seat: 1 }]
  table.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3, user_info })
  const left = hear(GameCore.UPDATE_TABLE_LEAVE)
  const moved = hear(GameCore.UPDATA_TABLE_CHANGE_SEAT)
  socket.tell(ProtoBufId.CMSG_CNOTIFYTABLECHANGESEAT, { user_id: 5, to_seat: 3 })
  // Player 99 has no seat at this table, so his message must raise no event: one leave of seat 1
  // and one change remain.
  socket.tell(ProtoBufId.CMSG_CNOTIFYTABLECHANGESEAT, { user_id: 99, to_seat: 2 })
  expect([left, moved.length]).toEqual([[[1]], 1])
  expect(table.tableInfo?.user_info.map(({ seat }) => seat)).toEqual([3])
})

// Whoever sits down stays at the table, so the event says false and the table data stay quiet;
// whoever the host removes gets true and one update of the table.
test.each([
  { reason: gamedef.LeaveSpectateReason.LEAVE_SPECTATE_REASON_SIT_DOWN, told: [false], table: 0 },
  { reason: gamedef.LeaveSpectateReason.LEAVE_SPECTATE_REASON_HOST_KICK, told: [true], table: 1 },
])('the player stops watching ($reason)', ({ reason, told, table }) => {
  TableDataMgr.instance.tableId = 3
  // Makes the player a spectator before the listeners are attached, so this message does not
  // count.
  socket.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: me } })
  const heard = hear(GameCore.UPDATE_SPECTATORINFO)
  const data = hear(GameCore.UPDATE_TABLE_DATA)
  socket.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, { table_id: 3, user_id: me, reason })
  expect([heard, data.length]).toEqual([[told], table])
})

test('somebody who was blocked and a friend disappears from both lists', () => {
  const social = SocialDataMgr.instance
  // Serves as the log and as the target of both handlers, so that one removeAll takes both away.
  const order: string[] = []
  GameCore.on(GameCore.NOTIFY_UPADTEBLACKLIST, () => order.push(GameCore.NOTIFY_UPADTEBLACKLIST), order)
  GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, () => order.push(GameCore.NOTIFY_UPDATESOCIALLIST), order)
  social.updateSocialDataByID(20, null, undefined, SocialDataType.Friend)
  social.updateBlackData(20, null, undefined)
  // Drops whatever the preparation logged; only the order caused by the removal is compared.
  order.length = 0
  socket.tell(ProtoBufId.CMSG_CNOTIFYFRIENDREMOVE, { user_id: [20] })
  GameCore.removeAll(order)
  expect(order).toEqual([GameCore.NOTIFY_UPADTEBLACKLIST, GameCore.NOTIFY_UPDATESOCIALLIST])
  expect([social.isFriend(20), social.isBlackUser(20)]).toEqual([false, false])
})

test('what somebody drew is told card by card; a server stop is only a marquee', () => {
  const lines = hear(GameCore.CHAT_MSG)
  const marquee = hear(GameCore.UPDATEMARQUEE)
  const { ChatMsgRecruitHero, ChatMsgStopServer } = gameconf.ChatMsgType
  // The last id yields no line, so three heroes make two lines.
  const heroes = [{ id: 1 }, { id: 2 }, { id: 999_999 }]
  socket.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, {
    chat_message: { msg_type: ChatMsgRecruitHero, param: { heroes } },
  })
  socket.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, { chat_message: { msg_type: ChatMsgStopServer, is_marquee: true } })
  expect([lines.length, marquee.length]).toEqual([2, 1])
})

test('an invitation always stays in the chat; its window opens for who is free', () => {
  const opened = vi.spyOn(WinMgr, 'showBeInvite').mockReturnValue()
  const lines = hear(GameCore.CHAT_MSG)
  const invite = () =>
    socket.tell(ProtoBufId.CMSG_CNOTIFYTABLEINVITE, { inviter_info: { user_id: 20 }, mode_id: 1, table_id: 3 })
  invite()
  // The first invitation finds the player free and opens a window. The second comes during a game
  // and only reaches the chat. The third comes while he watches, which counts as free although
  // isInGame is still true: three lines, two windows.
  GameCore.isInGame = true
  invite()
  socket.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: me } })
  invite()
  GameCore.isInGame = false
  expect([lines.length, opened.mock.calls.length]).toEqual([3, 2])
})

test('whatever messages call can be called by its name', () => {
  const listener = new GameDataListner()
  // Runs even when an expectation fails; otherwise this extra listener would go on handling
  // messages in later tests.
  onTestFinished(() => WebSocketMgr.instance.removeAll(listener))
  // Collects the names without a method, so a failure shows which ones they are.
  expect(Object.values(listenerMethods).filter(name => typeof listener[name] !== 'function')).toEqual([])
  listener.onHeartBeat(new cmsg.CRespHeartBeat({ server_time: 9000 }))
  expect(GameCore.serverTimeStamp).toBe(9000)
})
