/*
 * Tests what a member sees and may do in the window of his own guild: home, tasks, members and
 * shop, and the windows opened from there. `open` signs player 7 in with a chosen role among three
 * members, after which the tests push server messages and compare the screen or the requests sent.
 * Many of them change a role or the list of members while something is open, because the views
 * have to follow without being reopened.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableMenuViewMobie } from '#features/room/menu/TableMenuViewMobie'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { WinMgr } from '#ui/windows/WinMgr'
import { levelProgress } from './data/levelProgress'
import type { GuildRankWin } from './ranking/GuildRankWin'
import { GuildRoleRightItemComp } from './roles/GuildRoleRightItemComp'
import type { GuildRoleRightWin } from './roles/GuildRoleRightWin'
import type { GuildSettingWin } from './settings/GuildSettingWin'

const { GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType
const { STZhanGong } = gameconf.ShopType
const { LEAVE_GUILD_REASON_KICK } = gamedef.LeaveGuildReason
const me = 7
/**
 * Player 8 leads only while player 7 does not: with `open(GuildRoleLeader)` he is a plain member.
 */
const [leader, other] = [8, 9]

/** Player 7 has the role, and his guild's window is open. */
async function open(role_type = GuildRoleMember, info: Init<gamedef.GuildInfo> = {}) {
  const now = clock('2026-01-05 12:00:00')
  const { world, server } = await startLobby({ user: { user_id: me, level: 20, guide_step: 9999 } })
  WinMgr.clear()
  const week = DateUtils.getWeekFromTimeZero()
  // The 99 points are filed under the week before, so the player has no entry for the current
  // week.
  const week_data_map = { [week - 1]: new gamedef.GuildMemberWeekData({ activity_score: 99, merit: 99 }) }
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDDATA, {
    info: { guild_id: 3001, name: '月海', level: 1, flag_id: 1, emblem_id: 1, ...info },
  })
  // The members 8 and 9 went offline 59 and 60 seconds ago, one on either side of the first full
  // minute. They are sent in an order that is not the one the page shows.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLIST, {
    members: [
      { user_id: other, nickname: '丙', role_type: GuildRoleMember, last_offline_time: now - 60 },
      { user_id: me, nickname: '乙', role_type, is_online: true, week_data_map },
      {
        user_id: leader,
        nickname: '甲',
        role_type: role_type === GuildRoleLeader ? GuildRoleMember : GuildRoleLeader,
        last_offline_time: now - 59,
      },
    ],
    is_finished: true,
  })
  WinMgr.showWin(WinMgr.MyGuildWin)
  world.advance(0.5)
  return {
    world,
    server,
    // Holds the requests since the lobby started, in order. Tests that care about later ones
    // remember the length first and cut the rest off.
    asked: () => server.sent.map(({ name }) => name),
    choose(tab: number) {
      // Tab 1 is the page the window opens with; 2 holds the tasks, 3 the members and 4 the shop.
      world.tap(`myGuildWin/pages/tab_${tab}`)
      world.advance(0.5)
    },
  }
}

const officerButtons = ['mailNode', 'settingNode', 'btnNameNode', 'btnNoticeNode']

test('officers have four more buttons, from the moment in which they become officers', async () => {
  const { world, server, asked } = await open()
  // Filtering keeps the order of `officerButtons`, so the result equals that list exactly when all
  // four are there.
  const seen = () => officerButtons.filter(name => world.find(`guildHomeView/${name}`))
  expect([seen(), asked().includes('CReqGuildJoinApplyList')]).toEqual([[], false])
  // The promotion arrives while the home page is open. It has to show the buttons and also fetch
  // the applications, which a plain member had not asked for.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE, { user_id: me, role_type: GuildRoleViceLeader })
  world.advance(0.1)
  expect([seen(), asked().includes('CReqGuildJoinApplyList')]).toEqual([officerButtons, true])
})

test('who may take people in sees in the lobby and on the page of members that somebody waits', async () => {
  const { world, server } = await open()
  const isMarked = () => UserDataMgr.guildData.hasApplicants
  // Reads the state of the dot itself, which is found on the tab whether it is lit or not.
  const dot = () => world.need('myGuildWin/pages/tab_3').find('warning')!.active
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE, { user_id: me, role_type: GuildRoleLeader })
  world.advance(0.1)
  expect([isMarked(), dot()]).toEqual([false, false])
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEJOINAPPLYLIST, { apply_infos: [{ user_id: 99, nickname: '丁' }] })
  world.advance(0.1)
  expect([isMarked(), dot()]).toEqual([true, true])
  // The same message brings applicants and takes them away, and with the last one gone both marks
  // go out.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEJOINAPPLYLIST, { delete_user_ids: [99] })
  world.advance(0.1)
  expect([isMarked(), dot()]).toEqual([false, false])
})

test('what a broken line has cost is asked for again', async () => {
  // Opened as leader because the applications are among what is fetched again, and a plain member
  // does not ask for them.
  const { world, server, asked } = await open(GuildRoleLeader)
  const before = server.sent.length
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  world.advance(0.1)
  const lists = ['CReqGuildMemberList', 'CReqPersonalShop', 'CReqGuildJoinApplyList', 'CReqGuildRecommendRecruit']
  // `toEqual` on the slice fixes the number and the order of the requests, so a doubled one would
  // fail too.
  expect(asked().slice(before)).toEqual(lists)
})

test('the last two days of a guild are counted down', async () => {
  const now = clock('2026-01-05 12:00:00')
  // The end lies three days after the start. With the start one day ago exactly 48 hours are left,
  // and the countdown is not shown yet.
  const { world, server } = await open(GuildRoleMember, { auto_disband_start_time: now - daySeconds })
  expect(world.find('disBanGuildNode')).toBeNull()
  // One second earlier, so the end is 47:59:59 after noon. A second later, at the tick below,
  // 47:59:58 are left.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEAUTODISBANDSTARTTIME, { auto_disband_start_time: now - daySeconds - 1 })
  world.advance(0.1)
  GameCore.serverTimeStamp = now + 1
  GameCore.emit(GameCore.SECOND_TICK)
  expect(world.texts('disBanGuildNode')).toEqual([expect.stringContaining('47:59:58')])
  // Here the remaining time is exactly zero, and the countdown has to be gone at that tick.
  GameCore.serverTimeStamp = now + 2 * daySeconds - 1
  GameCore.emit(GameCore.SECOND_TICK)
  expect(world.find('disBanGuildNode')).toBeNull()
})

test('news come first and wait for whom they name; his name runs nothing', async () => {
  const { world, server, asked } = await open()
  const { GuildMemberLogVIPActivate } = gameconf.GuildMemberLogType
  // A name in the form of markup with a click handler. The rows are expected to print it letter by
  // letter, so it neither colours the text nor calls anything.
  const name = '<color=#ff0000 click="guildJoinHander">'
  const deed = (user_id: number) => ({ user_id, log_type: GuildMemberLogVIPActivate, create_time: 1 })
  // Both deeds have the same time, but a name is supplied for player 21 alone.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDEVENTLOG, {
    user_infos: [{ user_id: 21, nickname: '早', avatar_data: {} }],
    guild_member_logs: [deed(21), deed(22)],
  })
  world.advance(0.5)
  const rows = () => world.texts('logCtrl').filter(text => text.includes('开通'))
  // The deed of player 22 is held back instead of being shown without a name, and his data is what
  // the client asked for last.
  expect([rows(), asked().at(-1)]).toEqual([['早开通了神力会员，真大佬！'], 'CReqUserSimpleInfo'])
  server.tell(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, { info: { user_id: 22, nickname: name, avatar_data: {} } })
  world.advance(0.1)
  // Once the name is there, the deed that stood later in the message comes out on top.
  expect(rows()).toEqual([`${name}开通了神力会员，真大佬！`, '早开通了神力会员，真大佬！'])
})

test('a new role changes the title where the member stands; a new leader comes first', async () => {
  const { world, server, choose } = await open()
  choose(3)
  const titles = () => world.texts('memberNode').filter(text => /会长|成员/.test(text))
  const states = () => world.texts('memberNode').filter(text => /在线|离线|前/.test(text))
  // The rows are 8, 9 and 7. The leader at 59 seconds reads 离线, the member at 60 seconds 1分钟前, and
  // player 7 stands last although he is online.
  expect([titles(), states()]).toEqual([
    ['会长', '成员', '成员'],
    ['离线', '1分钟前', '在线'],
  ])
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE, { user_id: me, role_type: GuildRoleViceLeader })
  world.advance(0.1)
  // Becoming vice leader changes the title in the last row without sorting the list again.
  expect(titles()).toEqual(['会长', '成员', '副会长'])
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDLEADERCHANGE, { old_leader_user_id: leader, new_leader_user_id: me })
  world.advance(0.1)
  // It looks like the beginning, but the first row is now player 7. The old leader has become a
  // plain member, and the title of vice leader is gone.
  expect(titles()).toEqual(['会长', '成员', '成员'])
  // Tapping the heading turns the order round, so the leader comes last.
  world.tap('headline/sortRoleType')
  world.advance(0.1)
  expect(titles()).toEqual(['成员', '成员', '会长'])
})

test('the menu of a member stays while others come, but not where another one stands by now', async () => {
  const { world, server, choose } = await open(GuildRoleLeader)
  choose(3)
  const menu = () => world.find('guildMemberView/tableMeunViewMobie')
  world.tap('memberNode/guildMemberUserItem')
  const member = { user_id: 20, nickname: '丁', role_type: GuildRoleMember }
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDOTHERMEMBERJOIN, { guild_id: 3001, member })
  world.advance(0.1)
  // The new member is in the list, and the menu opened before he came is still there.
  expect([world.texts('memberNode').includes('丁'), menu()]).toEqual([true, expect.anything()])
  // A departure can move another member to where the menu was opened, so the menu has to close
  // instead of staying beside the wrong one.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLEAVE, { user_id: leader })
  world.advance(0.1)
  expect(menu()).toBeNull()
})

test('the open menu of a member follows the rights of the player', async () => {
  const { world, server, choose } = await open(GuildRoleViceLeader)
  choose(3)
  world.tap('memberNode/guildMemberUserItem')
  // The component is fetched once and asked again after the demotion, so the test sees the open
  // menu change and not a new one.
  const menu = world.need('guildMemberView/tableMeunViewMobie').need(TableMenuViewMobie)
  // Takes the last entry shown to be the one for expelling. It stays visible without the right to
  // it, but cannot be pressed.
  const mayExpel = () =>
    menu.items
      .filter(({ shown }) => shown)
      .at(-1)!
      .need(CommonBtn).interactable
  expect(mayExpel()).toBe(true)
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE, { user_id: me, role_type: GuildRoleMember })
  world.advance(0.1)
  expect(mayExpel()).toBe(false)
})

test('who taps twice refuses one applicant, not also the next, who has come to his place', async () => {
  const { world, server, asked, choose } = await open(GuildRoleViceLeader)
  const apply_infos = [51, 52, 53].map(user_id => ({ user_id, nickname: `神使${user_id}` }))
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEJOINAPPLYLIST, { apply_infos })
  choose(3)
  world.tap('guildMemberView/lists/tab_2')
  world.advance(0.5)
  // Looked up anew at each call, so it is whoever stands first at that moment: 51 to begin with,
  // then 52.
  const first = () => world.need('recommendNode/guildPlayerItem').parent!.children[0]!
  const refuse = () => world.tap(first().find('btnReject')!)
  const refused = () => asked().filter(name => name === 'CReqGuildJoinApplyReply').length
  refuse()
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEJOINAPPLYLIST, { delete_user_ids: [51] })
  world.advance(0.1)
  // Only a tenth of a second after the first tap, 52 stands under the finger. This tap must send
  // nothing, so the count stays at 1.
  refuse()
  expect(refused()).toBe(1)
  world.advance(0.5)
  // After another half second a tap counts as meant, and the second refusal goes out.
  refuse()
  expect(refused()).toBe(2)
})

test('whoever has followed an invitation is not offered any more', async () => {
  const { world, server, choose } = await open(GuildRoleLeader)
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMENDRECRUIT, {
    user_infos: [
      { user_id: 20, nickname: '丁' },
      { user_id: 21, nickname: '戊' },
    ],
  })
  choose(3)
  world.tap('guildMemberView/lists/tab_3')
  const names = () => world.texts('recommendNode').filter(text => /丁|戊/.test(text))
  expect(names()).toEqual(['丁', '戊'])
  const member = { user_id: 20, nickname: '丁', role_type: GuildRoleMember }
  // The message that adds a member also has to take him off the recommendations, without a new
  // list from the server.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDOTHERMEMBERJOIN, { guild_id: 3001, member })
  world.advance(0.1)
  expect(names()).toEqual(['戊'])
})

// The second value is the request expected after the confirmation. For a leader there is none: he
// gets a window to confirm as well, but nothing is sent.
test.each([
  [GuildRoleLeader, undefined],
  [GuildRoleMember, 'CReqGuildLeave'],
])('role %i asks to leave by %s', async (role, request) => {
  const { world, choose, server } = await open(role)
  choose(3)
  const before = server.sent.length
  world.tap('guildMemberView/btnExitGruop')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  world.advance(0.5)
  expect(server.sent.slice(before).map(({ name }) => name)).toEqual(request ? [request] : [])
})

test('who is dismissed while the line is broken stands in the lobby', async () => {
  const { world, server } = await open()
  // Guild data without `info` means that the player has no guild, and the open guild window has to
  // go.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDDATA, {})
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
})

test('who is dismissed is not asked any more whether he wants to leave', async () => {
  const { world, server, choose } = await open()
  choose(3)
  world.tap('guildMemberView/btnExitGruop')
  world.advance(0.5)
  expect(world.texts('confirmWin')).toContain(words_ch.guildExit2)
  // The same message reports the departure of others; the player's own id makes it his dismissal.
  // The question and the guild window beneath it both have to close.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLEAVE, { user_id: me, why: LEAVE_GUILD_REASON_KICK })
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
})

test('the role window: only a change can be confirmed, handing over is asked first, and who has left gets no role', async () => {
  const { world, server } = await open(GuildRoleLeader)
  // The last argument is the member whose role is to be set, here player 9.
  WinMgr.showWin(WinMgr.GuildRoleSetWin, WinMgr.None, other)
  world.advance(0.5)
  // The entries stand in the order leader, vice leader, member. Within this test `leader` is
  // therefore a node and not the id 8.
  const [leader, vice, member] = WinMgr.getWin<GuildRoleRightWin>(WinMgr.GuildRoleSetWin)!.items.map(each => each.node)
  const confirm = () => world.tap('guildRoleRightWin/btnConfrim')
  const appointed = () =>
    server.sent.filter(({ name }) => name === 'CReqGuildSetRoleType').map(({ message }) => message)
  // Player 9 is a plain member already, so choosing that role changes nothing and confirming stays
  // off.
  world.tap(member!)
  expect(confirm).toThrow('is off')
  world.tap(vice!)
  confirm()
  expect(appointed()).toMatchObject([{ user_id: other, role_type: GuildRoleViceLeader }])
  // Off again right after sending, before the answer, so the same role is not requested twice.
  expect(confirm).toThrow('is off')
  server.tell(ProtoBufId.CMSG_CRESPGUILDSETROLETYPE, {})
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE, { user_id: other, role_type: GuildRoleViceLeader })
  world.advance(0.5)
  // The label for the current role has moved from member to vice leader while the window stayed
  // open.
  expect([vice, member].map(role => role!.need(GuildRoleRightItemComp).currentLab.active)).toEqual([true, false])
  world.tap(leader!)
  confirm()
  world.advance(0.5)
  // Handing over the leadership asks first. After cancelling, the appointment to vice leader is
  // still the one request sent.
  world.tap('confirmWin/cancel')
  world.advance(0.5)
  expect(appointed()).toHaveLength(1)
  // With the member gone there is nobody left to appoint, so the window closes by itself.
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLEAVE, { user_id: other })
  world.advance(0.5)
  expect(WinMgr.getWin(WinMgr.GuildRoleSetWin)).toBe(null)
})

test('goods without an offer are only in the preview; tokens are spent once a second', async () => {
  const { world, server, choose } = await open()
  // Just the goods 150 and 161 are on offer. The shop page is limited to them, while the preview
  // also lists goods that have no entry here.
  server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, {
    shop: { shop_type: STZhanGong, shop_items: { 150: { left_count: 3 }, 161: { left_count: 1 } } },
  })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: 10_037, count: 5 }] })
  choose(4)
  expect(world.texts('guildShopView/ctrl')).toEqual(expect.arrayContaining(['赫尔', '招募券']))
  expect(world.texts('guildShopView/ctrl')).not.toContain('黄金宝箱')
  const refreshes = () => server.sent.filter(({ name }) => name === 'CReqPersonalShopRefresh').length
  world.tap('guildShopView/refresh')
  // The first tap switches the button off at once, so a quick second one cannot spend another
  // token.
  expect(() => world.tap('guildShopView/refresh')).toThrow('is off')
  server.tell(ProtoBufId.CMSG_CRESPPERSONALSHOPREFRESH)
  // Waits a little over the second that has to pass between two refreshes, then the button works
  // again.
  world.advance(1.1)
  world.tap('guildShopView/refresh')
  expect(refreshes()).toBe(2)
  world.tap('guildShopView/gotoPreviewWin')
  world.advance(0.5)
  expect(world.texts('guildShopPreviewWin')).toContain('黄金宝箱')
})

test('whoever comes back to the shop begins with its first good', async () => {
  const { world, server, choose } = await open()
  server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, {
    shop: { shop_type: STZhanGong, shop_items: { 150: { left_count: 3 }, 161: { left_count: 1 } } },
  })
  // The first text of the panel is the name of the chosen good.
  const offered = () => world.texts('guildShopView/itemInfoNode')[0]
  choose(4)
  world.tap('ctrl/guildShopItem')
  // Kept before the page is left, to prove that the tap had really chosen something other than the
  // first good.
  const chosen = offered()
  choose(1)
  choose(4)
  expect([chosen, offered()]).toEqual(['招募券', '赫尔'])
})

test('nothing can be bought before there are goods', async () => {
  const { world, server, choose } = await open()
  const isOffered = () => world.find('guildShopView/itemInfoNode') !== null
  // The page is opened before a shop has arrived, so there is no good to describe and the panel is
  // missing.
  choose(4)
  expect(isOffered()).toBe(false)
  server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, {
    shop: { shop_type: STZhanGong, shop_items: { 150: { left_count: 3 } } },
  })
  world.advance(0.1)
  // The goods arrive while the page is open, and the panel has to appear without leaving and
  // coming back.
  expect(isOffered()).toBe(true)
})

// The sign-in is quest 24 and has no row, so alone it leaves the page saying 暂无任务. The bounty is
// quest 156; in the last case it is sent last and yet stands between the two others.
test.each([
  { what: 'only the sign-in', quests: [24], shown: ['暂无任务'] },
  { what: 'a bounty and the sign-in', quests: [24, 156], shown: ['悬赏：连胜之师'] },
  { what: 'a whole day', quests: [24, 150, 152, 156], shown: ['公会切磋', '悬赏：连胜之师', '公会采购'] },
])('tasks of $what', async ({ quests, shown }) => {
  const { world, server, choose } = await open()
  for (const quest_id of quests) {
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA, { quest_datas: { quest_id, status: 1 } })
  }
  choose(2)
  // The sign-in is among the names looked for, so a row for it would make the test fail.
  const names = ['暂无任务', '公会签到', '公会切磋', '悬赏：连胜之师', '公会采购']
  expect(world.texts('guildTaskView').filter(text => names.includes(text))).toEqual(shown)
})

test('a name, a notice or a face is sent only when it is another one', async () => {
  // Policy 2 is set here because the box in the settings shows no label for it.
  const { world, server } = await open(GuildRoleLeader, { notice: '旧', join_policy_type: 2 })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: 10_034, count: 1 }] })
  world.tap('guildHomeView/btnNameNode')
  world.advance(0.5)
  const confirm = () => world.tap('guildModifyNameWin/confirm')
  world.type('guildModifyNameWin/name', '四海')
  // Typing the old name again counts as no change: what matters is the difference from the present
  // name, not that something was typed.
  world.type('guildModifyNameWin/name', '月海')
  expect(confirm).toThrow('is off')
  world.type('guildModifyNameWin/name', '四海')
  confirm()
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqGuildChangeName', message: { name: '四海' } })
  world.advance(0.5)
  world.tap('guildHomeView/settingNode')
  world.advance(0.5)
  expect(() => world.tap('guildSettingWin/comfirmBtn')).toThrow('is off')
  const { joinBox } = WinMgr.getWin<GuildSettingWin>(WinMgr.GuildSetting)!
  // The box stays blank for policy 2 instead of falling back on another choice. Opening the window
  // therefore changes nothing, and confirming is off until 1 is chosen.
  expect(joinBox.selectedLabel.text).toBe('')
  joinBox.selectedValue = 1
  world.tap('guildSettingWin/comfirmBtn')
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqGuildModifyBaseInfo', message: { join_policy_type: 1 } })
})

test('the own guild has its place below the ranking, or none', async () => {
  const { world, server } = await open()
  world.tap('guildHomeView/btnRank')
  world.advance(0.5)
  // The own guild, 3001, is not among these four.
  const infos = [1, 2, 3, 4].map(rank => ({ guild_id: rank, name: `第${rank}`, level: 9, rank }))
  server.tell(ProtoBufId.CMSG_CRESPGUILDRANKLIST, { infos })
  world.advance(0.5)
  const own = () => WinMgr.getWin<GuildRankWin>(WinMgr.GuildRank)!.myRankItem
  // Without a rank the row is filled from the player's own guild data: three members, and room for
  // 20 at level 1.
  expect([own().noRank.active, own().guildMemberCount.text]).toEqual([true, '3/20'])
  // Now the own guild is in the list, so the same open window has to replace the note about a
  // missing rank with the picture for the first place.
  server.tell(ProtoBufId.CMSG_CRESPGUILDRANKLIST, { infos: [{ guild_id: 3001, name: '月海', level: 1, rank: 1 }] })
  world.advance(0.1)
  expect([own().noRank.active, own().topRankSp.picture]).toEqual([false, 'base/rank/rank_1'])
})

test('a letter to the guild needs a title and a text, and closes its window once it is on its way', async () => {
  const { world, server, asked } = await open(GuildRoleLeader)
  world.tap('guildHomeView/mailNode')
  world.advance(0.5)
  world.type('guildWriteMailWin/editMessageContent', '今晚八点')
  // Two blanks count as no title. The button can be pressed here, but the tap sends nothing.
  world.type('guildWriteMailWin/editMessageTitle', '  ')
  world.tap('guildWriteMailWin/sendBtn')
  expect(asked()).not.toContain('CReqMailSend')
  world.type('guildWriteMailWin/editMessageTitle', '集合')
  world.advance(0.5)
  world.tap('guildWriteMailWin/sendBtn')
  expect(server.sent.at(-1)).toMatchObject({ message: { subject: '集合', content: '今晚八点', send_type: 2 } })
  // No stamp mends a bad title.
  server.tell(ProtoBufId.CMSG_CRESPMAILSEND, { error_code: 50011 })
  // After an error the window stays open with what was written, so the letter can be sent again
  // below.
  expect(WinMgr.lastPopupName).toBe(WinMgr.GuildMail)
  world.advance(0.5)
  world.tap('guildWriteMailWin/sendBtn')
  // An answer without an error closes the window, and the guild's own one is in front again.
  server.tell(ProtoBufId.CMSG_CRESPMAILSEND)
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.MyGuildWin)
})

test('a guild at its last level shows a full bar, however much it has gained since', () => {
  // Level 10 has a span of 101500. What 999999 points leave above the level's start is more than
  // that, so it is cut to the span, and 101500/101500 gives a share of 1.
  expect(levelProgress({ level: 10, exp: 999_999 })).toEqual({ text: '101500/101500', share: 1 })
})
