/*
 * Drives the invite window and the 2v2 team cards through a simulated lobby. The helper begin
 * starts the lobby, invite adds four friends and opens the invite window, and team fills a team of
 * two and opens the match window. The tests then feed server notices, advance the world so that
 * the windows catch up, and read back node states, texts and sent messages. The managers are
 * shared between tests, so each test goes through begin, which clears windows and table.
 */
import { expect, test, vi } from 'vitest'
import { hourSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { joinTeam } from '#core/invitations'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Button, Skeleton, Sprite, view } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { Team2v2MatchViewComp } from './Team2v2MatchViewComp'

const { LT2V2 } = gameconf.LadderType
const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
const trumpet = 10011

/**
 * The clock is set before the lobby starts, so times counted back from the server time are the
 * same on each run. The data is spread last: a caller that passes its own user replaces the whole
 * default user, level and guide step included.
 */
async function begin(data: Init<cmsg.CNotifyUserData> = {}) {
  clock('2026-01-05 12:00:00')
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 }, ...data })
  WinMgr.clear()
  TableDataMgr.instance.clear()
  return { world, server }
}

// Invitations

const friends = [
  { id: 11, name: '空闲', status: USER_GAME_STATUS_FREE },
  { id: 12, name: '对局', status: USER_GAME_STATUS_IN_GAME },
  { id: 13, name: '刚走', status: USER_GAME_STATUS_OFFLINE, away: 30 },
  { id: 14, name: '走了', status: USER_GAME_STATUS_OFFLINE, away: 3 * hourSeconds },
]

async function invite(trumpets = 150) {
  const begun = await begin({ items: [{ item_id: trumpet, count: trumpets }] })
  for (const { id, name: nickname, status, away = 0 } of friends) {
    // An away of 0 short-circuits to 0, which leaves online friends without an offline time.
    // Friend 13 left 30 seconds before the server time, friend 14 three hours before it.
    const last_offline_time = away && GameCore.serverTimeStamp - away
    SocialDataMgr.instance.updateSocialDataByID(id, { nickname, level: 30, last_offline_time }, status)
  }
  WinMgr.showWin(WinMgr.LADDERINVITEWIN, WinMgr.None, 7)
  begun.world.advance(0.5)
  return begun
}

test('only free friends can be invited; the others say why not', async () => {
  const { world, server } = await invite()
  const rows = world.need('ladderInviteWin/friends/content').children
  // Rows stand in the order the friends were added, so only the first, friend 11, offers the
  // button.
  expect(rows.map(row => row.find('invite')!.shown)).toEqual([true, false, false, false])
  // The two offline friends read differently: 30 seconds away gives the plain offline text, three
  // hours gives the time passed. The stock is 150 trumpets here, while the count looked for is 99.
  expect(world.texts('ladderInviteWin')).toEqual(expect.arrayContaining(['游戏中', '离线', '3小时前', '99']))
  world.tap(rows[0]!.find('invite')!)
  expect(server.sent.at(-1)!.message).toMatchObject({ dest_user_id: 11, mode_id: 7 })
  // The text for an invited friend is looked for after the server's answer, not straight after the
  // tap.
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, { dest_user_id: 11 })
  expect(world.texts('ladderInviteWin')).toContain('已邀请')
})

test('who has not reached the mode is not invited, and nobody else follows an invitation too early', async () => {
  const { world, server } = await invite()
  // Level 4 is one below the level 5 that mode 7 asks for in the expected text. The friend stays
  // free, so his level alone takes the button away.
  SocialDataMgr.instance.updateSocialDataByID(11, { nickname: '空闲', level: 4 }, USER_GAME_STATUS_FREE)
  GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST)
  world.advance(0.2)
  expect(world.need('ladderInviteWin/friends/content').children[0]!.find('invite')!.shown).toBe(false)
  expect(world.texts('ladderInviteWin')).toContain('5级解锁')
  // The count is taken before joinTeam, so an equal length afterwards proves that no join request
  // went out.
  const before = server.sent.length
  GameCore.myUserData.baseInfo!.level = 4
  joinTeam(3, 7)
  expect(server.sent).toHaveLength(before)
  expect(world.texts()).toContain('双人对决5级解锁')
})

test('rows keep their places while friends come and go, and who lets an invitation lapse can be asked again', async () => {
  const { world, server } = await invite()
  const rows = () => world.need('ladderInviteWin/friends/content').children
  // Copied, because children may be the live array, and comparing that with itself would prove
  // nothing.
  const before = [...rows()]
  const datas = [
    { user_id: 11, user_status: USER_GAME_STATUS_OFFLINE },
    { user_id: 12, user_status: USER_GAME_STATUS_FREE },
  ]
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEFRIENDGAMESTATUS, { datas })
  world.advance(0.2)
  // Friend 11 went offline and friend 12 became free, yet the same rows must stand in the same
  // order. Only their buttons swap.
  expect(rows()).toEqual(before)
  expect(rows().map(row => row.find('invite')!.shown)).toEqual([false, true, false, false])
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, { dest_user_id: 12 })
  expect(before[1]!.find('invite')!.need(Button).interactable).toBe(false)
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, { dest_user_id: 12, is_lapsed: true })
  // A lapsed invitation arrives as the same message with is_lapsed set, and it has to undo the
  // lock that the first answer put on the button.
  expect(before[1]!.find('invite')!.need(Button).interactable).toBe(true)
  // Somebody from the chat, who is in no list.
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, { dest_user_id: 99, is_lapsed: true, nickname: '路人' })
  world.advance(0.1)
  expect(world.texts()).toContain('路人没有接受邀请')
})

test('with a full team nobody can be invited, until somebody leaves it', async () => {
  const { world, server } = await invite()
  // Reads the first invite button found and the one for everybody, in that order.
  const lit = () => ['invite', 'all'].map(name => world.need(`ladderInviteWin/${name}`).need(Button).interactable)
  const user_info = [{ user: { user_id: 7 } }, { user: { user_id: 99 } }]
  // Friend 11 counts as invited before the team fills up. The last expectation wants his button
  // lit again once user 99 has left, so the earlier invitation must not keep it dark.
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, { dest_user_id: 11 })
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, { team_id: 3, mode_id: 7, leader_user_id: 7, user_info })
  world.advance(0.2)
  expect(lit()).toEqual([false, false])
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMLEAVE, { user_id: 99 })
  world.advance(0.2)
  expect(lit()).toEqual([true, true])
})

test('nobody is invited into a room that is full and cannot be watched', async () => {
  const { world, server } = await invite()
  const lit = () => ['invite', 'all'].map(name => world.need(`ladderInviteWin/${name}`).need(Button).interactable)
  // Two seats and one seated player leave one place free. Friend 12 then takes seat 2, which makes
  // the room full while its empty setting allows no spectators.
  const seat_info = [{ seat: 1 }, { seat: 2 }]
  const seated = (user_id: number, seat: number) => ({ seat, user_info: { user_id } })
  const room = { table_id: 5, game_mode: 31, host_user_id: 7, setting: {}, seat_info, user_info: [seated(7, 1)] }
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, room)
  WinMgr.showWin(WinMgr.LADDERINVITEWIN, WinMgr.None, 31)
  world.advance(0.5)
  expect(lit()).toEqual([true, true])
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN, { table_id: 5, user_info: seated(12, 2) })
  world.advance(0.2)
  expect(lit()).toEqual([false, false])
  // The room is still full here. Permission to watch is enough to light both buttons again.
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESETTING, { setting: { is_spectate_allowed: true } })
  world.advance(0.2)
  expect(lit()).toEqual([true, true])
})

test('who is in the team is not asked to come', async () => {
  const { world, server } = await invite()
  const user_info = [{ user: { user_id: 7 } }, { user: { user_id: 11 } }]
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMJOIN, { team_id: 3, mode_id: 7, leader_user_id: 7, user_info })
  world.advance(0.2)
  // Friend 11 is the only one whose invite button was shown, so finding none means that his row no
  // longer offers it.
  expect(world.find('ladderInviteWin/invite')).toBeNull()
})

test('who sits in the room is not asked to come', async () => {
  const { world, server } = await invite()
  const seated = (user_id: number, seat: number) => ({ seat, user_info: { user_id } })
  const room = { table_id: 5, game_mode: 32, host_user_id: 7, setting: {}, user_info: [seated(7, 1)] }
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, room)
  WinMgr.showWin(WinMgr.LADDERINVITEWIN, WinMgr.None, 32)
  world.advance(0.5)
  // Checked before he sits down, so that the missing button at the end is known to come from his
  // joining.
  expect(world.find('ladderInviteWin/invite')).not.toBeNull()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN, { table_id: 5, user_info: seated(11, 2) })
  world.advance(0.2)
  expect(world.find('ladderInviteWin/invite')).toBeNull()
})

test('at a table friends are invited to the table', async () => {
  const { world, server } = await invite()
  // Setting the table id is enough to switch the request: the same tap now sends the table's
  // invitation message instead of the team's.
  TableDataMgr.instance.tableId = 5
  world.tap('ladderInviteWin/invite')
  expect(server.sent.at(-1)!.message).toBeInstanceOf(cmsg.CReqTableSendInvite)
})

test('asking everybody costs a trumpet, which can be bought', async () => {
  const { world, server } = await invite(1)
  world.tap('ladderInviteWin/all')
  world.advance(0.4)
  world.tap('confirmWin/ok')
  // A dest_user_id of 0 stands for everybody, where an invitation to one friend carries his id.
  expect(server.sent.at(-1)!.message).toMatchObject({ mode_id: 7, dest_user_id: 0 })
  // One that is blown in the chat beside the window invites nobody.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: trumpet, count: 0 }] })
  expect(world.texts()).not.toContain('已邀请')
  // Only this answer marks people as invited. The drop of the trumpet count to 0 just before it
  // must not.
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE)
  expect(world.texts()).toContain('已邀请')
  world.advance(0.4)
  UserDataMgr.itemData.clear()
  // The spy is set right before the tap, and with no trumpets left the tap must open the quick
  // purchase for one of them instead of asking.
  const opened = vi.spyOn(WinMgr, 'showWin')
  world.tap('ladderInviteWin/all')
  expect(opened).toHaveBeenCalledWith(WinMgr.QUICKBUY, WinMgr.None, expect.any(Number), trumpet, 1)
})

test('the panel keeps to the edge of the screen when its shape changes', async () => {
  const { world } = await invite()
  // Distance from the right edge of the view to the middle of the panel. With a gap of 300, a view
  // 2000 wide needs the content at x 700.
  const gap = () => view.width / 2 - world.need('ladderInviteWin/content').x
  const before = gap()
  view.fit(2000, 900)
  expect(gap()).toBe(before)
})

// The team in the match window

async function team(modeId: number, streak: number) {
  // The own ladder record carries the given streak, while both members are sent with 9. A card's
  // digits therefore tell which source it read.
  const { world, server } = await begin({
    ladder_datas: [{ season_id: 3, ladder_type: LT2V2, rank: 1, winning_streak: streak }],
  })
  const members = [7, 8].map(user_id => ({ user: { user_id, ladder_score: 1899, winning_streak: 9 } }))
  UserDataMgr.teamData.initTeam(
    new cmsg.CNotifyTeamJoin({ team_id: 1, mode_id: modeId, leader_user_id: 7, user_info: members }),
  )
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, modeId)
  world.advance(0.3)
  const { hostComp, memberComp } = world.need('team2V2MatchView').need(Team2v2MatchViewComp)
  return { world, server, hostComp, memberComp }
}

test('in a ladder team ranks follow the stars, and the own streak is that of the record', async () => {
  const { hostComp, memberComp } = await team(6, 2)
  expect(memberComp.rankNameIcon.picture).toBe('popup/ladder/rank_8')
  const digits = [hostComp, memberComp].map(slot =>
    slot.teamLadderStreak.layout.children.map(digit => digit.need(Sprite).picture),
  )
  // User 7 is the player himself and leads the team, so the host card shows 2 from the record and
  // the member card shows 9 from the team message.
  expect(digits).toEqual([['popup/match/2'], ['popup/match/9']])
})

test('a casual team shows no ranks, and a full one invites nobody', async () => {
  const { world, hostComp } = await team(7, 0)
  expect(hostComp.rankIcon.node.active).toBe(false)
  world.tap('team2V2MatchView/member')
  // The tap on the member's card must open no further window, so the match window is still the
  // last one.
  expect(WinMgr.lastPopupName).toBe(WinMgr.LADDERWIN)
})

test('the sun rises for whoever came with a team and leaves it', async () => {
  const { world, server } = await team(7, 0)
  // Gives undefined as long as no flag is found, which is the state expected before the player
  // himself leaves.
  const sun = () => world.find('ladderWin/flag')?.need(Skeleton).playing
  expect(sun()).toBe(undefined)
  server.tell(ProtoBufId.CMSG_CNOTIFYTEAMLEAVE, { user_id: 7 })
  world.advance(0.3)
  expect(sun()).toBe('animation')
})

test('whoever comes next does not wear the title of the one who left', async () => {
  const { memberComp } = await team(7, 0)
  const wears = (title_data?: { id: number }) => {
    memberComp.initData(new cmsg.CNotifyTeamJoin.Member({ user: { user_id: 9, title_data } }))
    return memberComp.titleImg.node.active
  }
  // The order matters: the same card is filled first with a titled user and then with one who has
  // none, so a title left over from the first would show.
  expect([wears({ id: 2 }), wears()]).toEqual([true, false])
})
