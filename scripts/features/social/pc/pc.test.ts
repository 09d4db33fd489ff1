/*
 * Plays the chat panel, the friends window and the menu at the mouse in a started lobby. Each test
 * first awaits enter, which fills the social data with two friends and one blocked player and
 * hands back the world, the server and helpers. From there the tests tell server messages, tap
 * named nodes and compare texts, selection and the requests in server.sent. The managers are
 * singletons, so enter clears the social data and the windows before the panel is used.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { RichText } from '#engine'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { ChatViewPC } from './ChatViewPC'
import { FriendWinPC } from './FriendWinPC'
import { SocialUserItemPC } from './SocialUserItemPC'

const { ChatChannelNone, ChatChannelWorld, ChatChannelPrivate, ChatChannelTable, ChatChannelTeam, ChatChannelSystem } =
  gameconf.ChatChannelType
const { USER_GAME_STATUS_FREE: free, USER_GAME_STATUS_OFFLINE: away } = gamedef.UserGameStatus
const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_BLACKLIST, FRIEND_GROUP_TYPE_REQUEST } = gamedef.FriendGroupType
/**
 * startLobby is given no id here, so this has to be the one it gives the player.
 */
const own = 7
const [first, second, blocked] = [901, 902, 903]

/**
 * Starts from known people: 901 is a free friend, 902 an offline friend and 903 is blocked but
 * free. The counts and the order of rows expected further down rest on these three.
 */
async function enter() {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  clock('2026-01-05 12:00')
  // Has to come before the server names the friends, as clearing afterwards would drop them.
  SocialDataMgr.instance.clear()
  const people = [
    [first, FRIEND_GROUP_TYPE_MY_FRIEND, free],
    [second, FRIEND_GROUP_TYPE_MY_FRIEND, away],
    [blocked, FRIEND_GROUP_TYPE_BLACKLIST, free],
  ] as const
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDDATA, {
    datas: people.map(([user_id, group_type, user_status]) => ({
      user_id,
      group_type,
      user_base_info: { nickname: `友${user_id}`, user_status },
    })),
  })
  world.advance(1)
  // A window over the lobby hides the panel, so all are closed and two steps run before the panel
  // is looked up.
  WinMgr.clear()
  world.steps(2)
  // Hands a line straight to SocialDataMgr. The spread comes last, so a caller can replace the
  // world channel and sender 5, as whisper does.
  const say = (line: Init<gamedef.ChatMessage>) =>
    SocialDataMgr.instance.addChatMsg(
      new cmsg.CNotifyChatMessage({ chat_message: { channel: ChatChannelWorld, sender: { user_id: 5 }, ...line } }),
    )
  const whisper = (user_id: number, msg: string) =>
    say({ channel: ChatChannelPrivate, sender: { user_id }, receiver: { user_id: own }, msg, send_time: 1 })
  const panel = world.need('chatPanel').need(ChatViewPC)
  const lines = () => panel.ctrl.items.map(row => row.getDeep(RichText)!.plain)
  return { world, server, panel, say, whisper, lines }
}

test('the panel offers the channels of the moment and keeps a text that is being written', async () => {
  const { world, server, panel } = await enter()
  const { channelBox, chatInput } = panel
  // An index below 0 means that the box does not have this channel at the moment.
  const offers = (channel: number) => channelBox.getIndexBySelectedValue(channel) >= 0
  expect([channelBox.selectedValue, offers(ChatChannelTable), offers(ChatChannelTeam)]).toEqual([0, false, false])
  // Table data alone changes nothing in the box; the event makes the panel look at it again and
  // move to the table's channel.
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3 })
  GameCore.emit(GameCore.UPDATE_TABLE_DATA)
  expect(channelBox.selectedValue).toBe(ChatChannelTable)
  world.type(chatInput.node, '等一下')
  // Neither a second table update nor a window that comes and goes may touch the words already
  // typed.
  GameCore.emit(GameCore.UPDATE_TABLE_DATA)
  WinMgr.showWin(WinMgr.BAG)
  WinMgr.clear()
  world.steps(2)
  expect(chatInput.text).toBe('等一下')
  world.tap('chatPanel/send')
  expect(server.sent.at(-1)).toMatchObject({ message: { channel: ChatChannelTable, msg: '等一下' } })
  // Once the table is gone its channel cannot stay selected, so the box falls back to
  // ChatChannelNone.
  TableDataMgr.instance.clear()
  GameCore.emit(GameCore.UPDATE_TABLE_DATA)
  expect(channelBox.selectedValue).toBe(ChatChannelNone)
  channelBox.selectedValue = ChatChannelSystem
  // Lines of the system can be read but not answered: the box shows why, takes no text, and the
  // button is off.
  expect([chatInput.hint, chatInput.readOnly, panel.sendBtn.interactable]).toEqual(['系统频道不支持发言', true, false])
})

test('a private talk stays with its partner; who else writes queues up behind him', async () => {
  const { world, server, panel, whisper, lines } = await enter()
  panel.channelBox.selectedValue = ChatChannelPrivate
  // Nobody has written yet, so there is no partner to send to.
  expect(panel.sendBtn.interactable).toBe(false)
  WinMgr.showWin(WinMgr.BAG)
  // Arrives while the bag hides the panel; 901 must still be the selected partner when it shows
  // again.
  whisper(first, '在吗')
  WinMgr.clear()
  world.steps(2)
  whisper(second, '开局吗')
  const partners = () => world.texts('chatPanel/partners')
  // A row reads name, full-width colon, words; the split keeps the words. Only the talk with 901
  // is shown, so the line of 902 is missing although his tab is there.
  expect([lines().map(line => line.split('：')[1]), partners()]).toEqual([['在吗'], ['友901', '友902']])
  world.type(panel.chatInput.node, '在')
  world.tap('chatPanel/send')
  expect(server.sent.at(-1)).toMatchObject({ message: { dest_user_id: first } })
  // This closes the tab of 902, who is not selected, so the selection stays with 901. The next tap
  // closes 901 and leaves nobody to write to.
  world.tap('privateChatItemPC/close')
  expect([partners(), panel.partners.selected?.userId]).toEqual([['友901'], first])
  world.advance(0.5)
  world.tap('privateChatItemPC/close')
  expect([partners(), panel.sendBtn.interactable]).toEqual([[], false])
})

// The talk with 902 is there so that a panel choosing its partner anew when it shows would have
// somebody else to choose. The words were written to 901 and must still be addressed to him.
test('a window that hides the panel changes neither the partner nor what is written to him', async () => {
  const { world, panel, whisper } = await enter()
  panel.channelBox.selectedValue = ChatChannelPrivate
  whisper(first, '在吗')
  whisper(second, '开局吗')
  world.type(panel.chatInput.node, '只对你说')
  WinMgr.showWin(WinMgr.BAG)
  WinMgr.clear()
  world.steps(2)
  expect([panel.partners.selected?.userId, panel.chatInput.text]).toEqual([first, '只对你说'])
})

test('a friend who takes another name has it in the private talks at once', async () => {
  const { world, server, panel, whisper } = await enter()
  panel.channelBox.selectedValue = ChatChannelPrivate
  whisper(first, '在吗')
  const datas = [{ user_id: first, user_base_info: { nickname: '新名', user_status: free } }]
  // The texts are read right after this without a step, so the new name has to be set while the
  // message is handled.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEFRIENDUSERINFO, { datas })
  expect(world.texts('chatPanel/partners')).toEqual(['新名'])
})

// Of three partners 901 is removed as a friend and 950, a stranger, is blocked, which leaves 902
// selected. The draft was meant for 901; if it stayed in the box, the next send would give it to
// 902.
test('who is removed or blocked leaves the private talks, and nobody gets what was written to him', async () => {
  const { world, server, panel, whisper } = await enter()
  panel.channelBox.selectedValue = ChatChannelPrivate
  for (const user_id of [first, second, 950]) whisper(user_id, '在吗')
  world.type(panel.chatInput.node, '只对你说')
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDREMOVE, { user_id: [first] })
  const datas = [{ user_id: 950, group_type: FRIEND_GROUP_TYPE_BLACKLIST }]
  server.tell(ProtoBufId.CMSG_CNOTIFYADDFRIENDDATA, { datas })
  expect([world.texts('chatPanel/partners'), panel.partners.selected?.userId]).toEqual([['友902'], second])
  expect(panel.chatInput.text).toBe('')
})

// The panel and the friends window each have a box of their own. Only the answer to a box's own
// line may empty it, while a line sent from the other box leaves it alone.
test('a line stays in its box until it was sent, whoever writes and wherever else the player speaks', async () => {
  const { world, server, panel, whisper } = await enter()
  // Confirms the line that was sent last and gives the boxes a moment to react.
  const answer = () => {
    server.tell(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE, {})
    world.advance(0.1)
  }
  world.type(panel.chatInput.node, '大家好')
  whisper(first, '在吗')
  // The whisper makes 901 the private partner, though the line for everybody is still being
  // written and stays.
  expect([panel.chatInput.text, panel.partners.selected?.userId]).toEqual(['大家好', first])
  world.tap('chatPanel/people')
  world.advance(0.5)
  const { chatView, mainCtrl } = world.need('friendWinPC').need(FriendWinPC)
  const { editMessage } = chatView
  world.type(editMessage.node, '在')
  world.tap('friendWinPC/send')
  world.tap('friendWinPC/send')
  // The second tap comes before the answer, so one request is counted and the text is still in the
  // box.
  expect([editMessage.text, server.sent.filter(({ name }) => name === 'CReqSendChatMessage').length]).toEqual(['在', 1])
  answer()
  expect([panel.chatInput.text, editMessage.text]).toEqual(['大家好', ''])
  world.type(editMessage.node, '只对你说')
  // Item 0 is the title of the friends and item 1 is 901, so this is 902. The words were written
  // to 901 and are dropped with the change of partner.
  world.tap(mainCtrl.items[2]!)
  expect(editMessage.text).toBe('')
  // The panel's own line outlived all this and can still be sent; now its answer empties the box.
  world.tap('chatPanel/send')
  answer()
  expect(panel.chatInput.text).toBe('')
})

test('the panel steps through its heights and goes along with new lines', async () => {
  const { world, panel, say, lines } = await enter()
  // Three taps go once round: 330, 680, then 160. The arrow is turned over only at 680, from where
  // the next tap leads down to the lowest height.
  const heights = [1, 2, 3].map(() => {
    world.tap('chatPanel/height')
    return [panel.contentBg.height, panel.arrowNode.scaleY]
  })
  expect(heights).toEqual([
    [330, 1],
    [680, -1],
    [160, 1],
  ])
  // More lines than the panel keeps: of 0 to 119 the oldest 20 fall out, which leaves 100 rows
  // ending with 119.
  for (let i = 0; i < 120; i++) say({ msg: String(i) })
  world.steps(2)
  expect([lines().length, lines().at(-1)]).toEqual([100, '【世界】：119'])
  const { offset, max } = panel.ctrl.scrollView
  // The greatest offset is the end of the list, so the view has followed the new lines.
  expect(offset.y).toBe(max.y)
})

test('friends lie in groups beside a talk; the right button has a menu, another window takes their place', async () => {
  const { world, server } = await enter()
  world.tap('chatPanel/people')
  world.advance(0.5)
  const window = world.need('friendWinPC').need(FriendWinPC)
  // Titles are items of the same list but have no SocialUserItemPC; the empty array lets flatMap
  // drop them.
  const rows = () => window.mainCtrl.items.flatMap(row => row.get(SocialUserItemPC)?.mData?.userId ?? [])
  // The blacklist starts closed, so 903 has no row yet. Its title counts who is online out of all:
  // 1 / 1 here, and 1 / 2 for the friends, as 902 is offline.
  expect([rows(), world.texts('friendWinPC/socialtitlePC')]).toEqual([
    [first, second],
    ['黑名单', '1 / 1'],
  ])
  const [title, friend] = window.mainCtrl.items
  expect(world.texts('friendWinPC').slice(0, 3)).toContain('1 / 2')
  // The path finds the title of the blacklist, as the texts above show. Opening it adds the row of
  // 903 and leaves the items before it as they were.
  world.tap('friendWinPC/socialtitlePC')
  expect([rows(), window.mainCtrl.items.slice(0, 2)]).toEqual([
    [first, second, blocked],
    [title, friend],
  ])
  // The button found here is that of 903; his removal goes to the server only after the
  // confirmation.
  world.tap('friendWinPC/socialitemPC/add')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqFriendRemove', message: { user_id: blocked } })
  world.advance(0.5)
  // The 2 stands for the right button, which opens the menu instead of the talk.
  world.tap(friend!, 2)
  expect(world.texts('mouseView')).toContain('删除好友')
  const { y } = window.targetNode
  world.drag('friendWinPC/handle', 60, 0)
  // The drag sideways moves the window by 60; this one goes along y and must leave its height on
  // the screen unchanged.
  world.drag('friendWinPC/handle', 0, 300, 0.01)
  expect([window.targetNode.x, window.targetNode.y]).toEqual([60, y])
  WinMgr.showWin(WinMgr.BAG)
  expect(WinMgr.getWin(WinMgr.FRIEND_WIN_PC)).toBe(null)
})

test('a talk goes on where it was once the window that took its place has closed', async () => {
  const { world, whisper } = await enter()
  const stranger = 950
  whisper(stranger, '你好')
  WinMgr.showFriendWinPC(stranger)
  const talk = () => WinMgr.getWin<FriendWinPC>(WinMgr.FRIEND_WIN_PC)
  world.type(talk()!.chatView.editMessage.node, '等一下')
  // Opens a group, so that the number of items tells later whether the open groups came back too.
  world.tap('friendWinPC/socialtitlePC')
  const people = talk()!.mainCtrl.items.length
  WinMgr.showWin(WinMgr.BAG)
  // With two windows on top, closing the first uncovers only the bag, and the talk has to wait
  // until the bag closes as well.
  WinMgr.showWin(WinMgr.MAIL)
  world.steps(2)
  const closeTop = () => {
    WinMgr.lastPopupWindow!.handleClose()
    world.advance(0.5)
  }
  closeTop()
  expect(talk()).toBe(null)
  closeTop()
  // The returning window has the unsent words, the lines of the talk and, checked next, as many
  // items as before.
  expect([talk()?.chatView.editMessage.text, world.texts('friendWinPC/talk')]).toEqual([
    '等一下',
    expect.arrayContaining(['你好']),
  ])
  expect(talk()?.mainCtrl.items.length).toBe(people)
  WinMgr.showWin(WinMgr.BAG)
  // Clearing everything also drops the talk that was waiting for the bag to close.
  WinMgr.clear()
  world.advance(0.5)
  expect(talk()).toBe(null)
  WinMgr.showWin(WinMgr.MAIL)
  WinMgr.showFriendWinPC(stranger)
  WinMgr.showWin(WinMgr.BAG)
  // The talk was opened after the mail window and replaced by the bag. Going back to the mail
  // window must not bring it up again.
  WinMgr.closeAllToTarget(WinMgr.MAIL, false)
  world.advance(0.5)
  expect([WinMgr.isPopWin(WinMgr.MAIL), talk()]).toEqual([true, null])
})

test('after a lost connection the friends are those whom the server names, and go on coming and going', async () => {
  const { world, server } = await enter()
  world.tap('chatPanel/people')
  world.advance(0.5)
  // Empties the data while the window is open, as a new connection would. The server then names
  // 901 alone, so 902 and 903 must be gone and the change of status must still reach the row.
  SocialDataMgr.instance.clear()
  const datas = [{ user_id: first, group_type: FRIEND_GROUP_TYPE_MY_FRIEND, user_base_info: { user_status: free } }]
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDDATA, { datas })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEFRIENDGAMESTATUS, { datas: [{ user_id: first, user_status: away }] })
  const { mainCtrl } = world.need('friendWinPC').need(FriendWinPC)
  const rows = mainCtrl.items.flatMap(row => row.get(SocialUserItemPC) ?? [])
  expect(rows.map(({ mData, lbStatus }) => [mData?.userId, lbStatus.text])).toEqual([[first, '离线']])
})

test('the menu at the mouse has what can be done about a player, invitations only while there is room', async () => {
  const { world, server } = await enter()
  // Hides the last menu first, so that it is not taken for the new one. The result is null when no
  // menu opens.
  const menu = (userId: number) => {
    TipsMgr.hideTip()
    TipsMgr.showMousePCTips(userId)
    return world.find('mouseView') && world.texts('mouseView')
  }
  expect(menu(own)).toBe(null)
  expect(menu(5)).toEqual(['添加好友', '查看资料', '私聊信息', '移入黑名单'])
  // 901 is now blocked and a friend at once, so the menu offers both to unblock and to remove him,
  // but not to ask him.
  SocialDataMgr.instance.updateBlackData(first, null, free)
  expect(menu(first)).toEqual(['查看资料', '私聊信息', '移出黑名单', '删除好友'])
  const members = [own, second].map(user_id => ({ user: { user_id } }))
  // The first entry of members is the player himself and the second is 902: team(1) leaves room,
  // team(2) is full.
  const team = (size: number) =>
    UserDataMgr.teamData.initTeam(
      new cmsg.CNotifyTeamJoin({ mode_id: 7, team_id: 5, leader_user_id: own, user_info: members.slice(0, size) }),
    )
  team(1)
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3, host_user_id: own })
  // The first three entries are cut off. The player leads a team with room and hosts the table, so
  // both invitations are there.
  expect(menu(first)?.slice(3)).toEqual(['队伍邀请', '房间邀请', '删除好友'])
  world.steps(1)
  // Entry 3 is the first after those cut off above, the invitation to the team.
  world.tap(world.need('mouseView/entries').children[3]!)
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqTeamSendInvite', message: { mode_id: 7 } })
  server.tell(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, { dest_user_id: first })
  world.steps(2)
  expect(world.texts()).toContain('已邀请')
  // The full team takes its invitation away; the one to the table does not depend on it.
  team(2)
  expect(menu(first)?.slice(3)).toEqual(['房间邀请', '删除好友'])
})

test('the talk with a stranger gets his name when it comes; with a friend who was removed it ends', async () => {
  const { world, server, whisper } = await enter()
  const stranger = 950
  whisper(stranger, '你好')
  world.tap('chatPanel/people')
  world.advance(0.5)
  const window = world.need('friendWinPC').need(FriendWinPC)
  const row = (userId: number) =>
    window.mainCtrl.items.find(each => each.get(SocialUserItemPC)?.mData?.userId === userId)!
  // Opens the group of the stranger, whose row is tapped next.
  world.tap(window.mainCtrl.items[4]!)
  world.tap(row(stranger))
  // The whisper carried no name, so the title stays empty until the server tells who he is.
  expect(window.titleView.text).toBe('')
  server.tell(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, { info: { user_id: stranger, nickname: '路人' } })
  expect(window.titleView.text).toBe('路人')
  whisper(stranger + 1, '你好')
  // A second stranger gets a row at once in the open group, which now counts two people and nobody
  // online.
  expect([row(stranger + 1).active, world.texts('friendWinPC')]).toEqual([true, expect.arrayContaining(['0 / 2'])])
  world.tap(row(second))
  // Removing 901 must not end the talk that is open with 902.
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDREMOVE, { user_id: [first] })
  expect(window.mainNode.active).toBe(true)
  // Puts 902 among the recent people too, which must not keep his talk open after the removal. The
  // talk closes, and the selection does not jump to the stranger.
  SocialDataMgr.instance.updateSocialDataByID(second, null, away, SocialDataType.Recent)
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDREMOVE, { user_id: [second] })
  expect([window.mainNode.active, row(stranger).need(SocialUserItemPC).selectNode.active]).toEqual([false, false])
})

test('scrolling through the friends opens no talk', async () => {
  const { world, server } = await enter()
  // Twelve more friends make the list longer than its window, so that it can scroll.
  const datas = Array.from({ length: 12 }, (_, i) => ({ user_id: 950 + i, group_type: FRIEND_GROUP_TYPE_MY_FRIEND }))
  server.tell(ProtoBufId.CMSG_CNOTIFYADDFRIENDDATA, { datas })
  world.tap('chatPanel/people')
  world.advance(0.5)
  const { mainCtrl, titleView } = world.need('friendWinPC').need(FriendWinPC)
  // Begins on a row and lets go after 150, which must not count as a tap: the title still names
  // 901. The offset above 0 proves that the list did move.
  world.drag(mainCtrl.items[3]!, 0, 150)
  expect([titleView.text, mainCtrl.scrollView.offset.y > 0]).toEqual(['友901', true])
})

// The new friend is free and is placed before 902, who is offline and moves from item 2 to item 3.
// The mark has to follow the person, not the position.
test('the mark in the list stays with whom the player talks to, wherever a new friend stands', async () => {
  const { world, server } = await enter()
  world.tap('chatPanel/people')
  world.advance(0.5)
  const { mainCtrl } = world.need('friendWinPC').need(FriendWinPC)
  world.tap(mainCtrl.items[2]!)
  const user_base_info = { nickname: '新', user_status: free }
  const datas = [{ user_id: 950, group_type: FRIEND_GROUP_TYPE_MY_FRIEND, user_base_info }]
  server.tell(ProtoBufId.CMSG_CNOTIFYADDFRIENDDATA, { datas })
  const rows = mainCtrl.items.flatMap(row => row.get(SocialUserItemPC) ?? [])
  expect(rows.map(({ mData, selectNode }) => [mData?.userId, selectNode.active])).toEqual([
    [first, false],
    [950, false],
    [second, true],
  ])
})

test('who was found can be asked, except oneself, until he is a friend', async () => {
  const { world, server } = await enter()
  world.tap('chatPanel/people')
  world.advance(0.5)
  world.tap('friendWinPC/addFriend')
  // Answers a search with this player and tells whether his row has a button to ask him.
  const find = (user_id: number) => {
    server.tell(ProtoBufId.CMSG_CRESPFRIENDSEARCH, { user_id, user_base_info: { nickname: '九尾' } })
    return !!world.find('searching/socialUserInfoItemPC/add')
  }
  expect([find(own), find(950)]).toEqual([false, true])
  const datas = [{ user_id: 950, group_type: FRIEND_GROUP_TYPE_MY_FRIEND, user_base_info: { nickname: '九尾' } }]
  server.tell(ProtoBufId.CMSG_CNOTIFYADDFRIENDDATA, { datas })
  // The open result has to react to the news by itself, as no new search is made.
  expect(world.find('searching/socialUserInfoItemPC/add')).toBe(null)
})

test('who asks while the requests are open is no news', async () => {
  const { world, server } = await enter()
  world.tap('chatPanel/people')
  world.advance(0.5)
  world.tap('friendWinPC/requests')
  const datas = [{ user_id: 950, group_type: FRIEND_GROUP_TYPE_REQUEST, user_base_info: { nickname: '九尾' } }]
  server.tell(ProtoBufId.CMSG_CNOTIFYADDFRIENDDATA, { datas })
  // The request is listed at once, and because the player is looking at the list the flag for news
  // stays false.
  expect([world.texts('friendWinPC').includes('九尾'), SocialDataMgr.instance.isAcceptFriend]).toEqual([true, false])
})

test('who was asked and refused can be asked again', async () => {
  const { server } = await enter()
  const ask = () => {
    // Empties the record, so that the result counts just what this call sends.
    server.sent.length = 0
    WebSocketMgr.instance.ReqFriendAdd(950)
    return server.sent.length
  }
  // This answer marks 950 as asked, which holds back the next request: 0 are sent. The refusal
  // lifts the mark and 1 goes out.
  server.tell(ProtoBufId.CMSG_CRESPFRIENDREQUEST, { user_id: 950 })
  const waiting = ask()
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDREQUESTREPLYRESULT, { user_id: 950, agree: false })
  expect([waiting, ask()]).toEqual([0, 1])
})
