/*
 * Tests the chat window with its real layout and SocialDataMgr, from a message that comes in to
 * the rows, dots and requests that follow. Each test calls open, which prepares the widgets, one
 * friend and the window, but leaves it to start to show it; so a test can add history before the
 * window opens and news after it. What the window sends is read from GameSocket.last, where the
 * server's answers are given too.
 */
import { expect, test, vi } from 'vitest'
import { ChatViewType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { scenes } from '#engine'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import { hearServer } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { startWidgets } from '#test/widgets'
import { ChatInviteContent } from './ChatInviteContent'
import { ChatPrivateItem } from './ChatPrivateItem'
import { ChatTextContent } from './ChatTextContent'
import { ChatWin } from './ChatWin'
import chatWin from './chatWin.layout'
import { FriendChatItem } from './FriendChatItem'

const { ChatChannelWorld, ChatChannelTable, ChatChannelTeam, ChatChannelPrivate, ChatChannelSystem } =
  gameconf.ChatChannelType
const friend = 900

/**
 * Delivers a line as if the server had sent it. The defaults are the world channel and user 5;
 * what a test passes replaces them, sender included.
 */
const say = (chat_message: Init<gamedef.ChatMessage>) =>
  SocialDataMgr.instance.addChatMsg(
    new cmsg.CNotifyChatMessage({
      chat_message: { channel: ChatChannelWorld, sender: { user_id: 5 }, ...chat_message },
    }),
  )

async function open(...args: Parameters<ChatWin['show']>) {
  const world = await startWidgets()
  clock('2026-01-05 12:00')
  // SocialDataMgr is one shared instance, so lines and friends of the test before must go first.
  SocialDataMgr.instance.clear()
  SocialDataMgr.instance.updateSocialDataByID(friend, { nickname: '云' }, 1)
  const window = scenes.root.addChild(chatWin()).need(ChatWin)
  const start = () => {
    // The arguments have to be stored before the steps let the window's own start run, which reads
    // them.
    window.show(...args)
    world.steps(3)
    return window
  }
  // Texts of the public view from top to bottom; a row without a text bubble adds nothing.
  const said = () =>
    window.chatPubilc.ctrl.items.flatMap(
      row => row.get(ChatPrivateItem)?.node.getDeep(ChatTextContent)?.lbText.text ?? [],
    )
  return { world, window, start, said }
}

test('a channel shows its history and what comes, markup as it was written', async () => {
  const { world, start, said } = await open(ChatViewType.Channel, ChatChannelWorld)
  say({ msg: '<b>一</b>' })
  const window = start()
  say({ msg: '二' })
  // A team line must stay out of the world tab and appear once the first tab, index 0, gathers the
  // channels.
  say({ msg: '队', channel: ChatChannelTeam })
  world.steps(2)
  expect(said()).toEqual(['<b>一</b>', '二'])
  window.tabChannelGroup.selectTabByIndex(0)
  world.steps(2)
  expect(said()).toEqual(['<b>一</b>', '二', '队'])
})

test('the open window goes to the channel or the friend it is asked for', async () => {
  const { world, start } = await open()
  const window = start()
  window.updateData(ChatViewType.Channel, ChatChannelWorld, 0)
  world.steps(2)
  expect([window.tabChannelGroup.selectedValue, window.chatPubilc.node.shown]).toEqual([ChatChannelWorld, true])
  // The channel tab is asked for together with a friend here; the private view has to win and hide
  // the channels.
  window.updateData(ChatViewType.Friend, ChatChannelPrivate, friend)
  world.steps(2)
  expect([window.chat1v1View.getSelectData()?.userId, window.chatPubilc.node.shown]).toEqual([friend, false])
})

test('long histories are built bit by bit, and a line that comes meanwhile stays the last', async () => {
  const { world, start, said } = await open()
  // 121 lines in all with the one that comes later. The newest 100 stay: 21 to 119 are 99 lines,
  // and the new one is the last.
  for (let i = 0; i < 120; i++) say({ msg: String(i) })
  start()
  say({ msg: '新' })
  // Enough steps for the rows that are not built at once.
  world.steps(20)
  expect([said().length, said()[0], said().at(-1)]).toEqual([100, '21', '新'])
})

test('the tab of the friends tells that one of them wrote, and opens his talk', async () => {
  const { world, start } = await open()
  const window = start()
  say({ channel: ChatChannelPrivate, sender: { user_id: friend }, msg: '在吗' })
  // One value for each of the three tabs, in the order channels, friends, strangers.
  const dots = () => window.selectTab.node.children.map(tab => tab.child('warning')?.shown)
  expect(dots()).toEqual([false, true, false])
  world.tap('chatWin/views/SelectContrlItem1')
  world.steps(3)
  // No user was named on opening, yet the friend's talk is chosen and read, which puts out his
  // dot.
  expect([window.chat1v1View.getSelectData()?.userId, dots()]).toEqual([friend, [false, false, false]])
})

test('a talk with a friend goes to him; the text stays until it was said', async () => {
  const { start } = await open(ChatViewType.Friend, ChatChannelPrivate, friend)
  say({ channel: ChatChannelPrivate, sender: { user_id: friend }, msg: '在吗' })
  const window = start()
  // The line came before the window opened; showing the talk is enough to read it.
  expect(SocialDataMgr.instance.getUnReadPrivateNum(friend, true)).toBe(0)
  // The blanks are trimmed for sending, but the box must keep the text exactly as typed until the
  // answer.
  window.editMessage.text = ' 在 '
  window.onSendMessage()
  const { sent } = GameSocket.last
  expect(sent.at(-1)).toMatchObject({ name: 'CReqSendChatMessage', message: { channel: ChatChannelPrivate } })
  expect(window.editMessage.text).toBe(' 在 ')
  // An answer without an error code is what lets SentLine empty the box.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE)
  expect(window.editMessage.text).toBe('')
})

test('who reads further up stays there while old lines go, and has read a talk once he is back at its end', async () => {
  const { world, start } = await open(ChatViewType.Friend, ChatChannelPrivate, friend)
  const whisper = (msg: string) => say({ channel: ChatChannelPrivate, sender: { user_id: friend }, msg })
  // Fills the list to its limit, so that the next line pushes out the oldest.
  for (let i = 0; i < 100; i++) whisper(String(i))
  const { ctrl } = start().chat1v1View.talk
  const { scrollView, items } = ctrl
  const unread = () => SocialDataMgr.instance.getUnReadPrivateNum(friend, true)
  // Halfway up, so followsEnd is false: the list neither jumps to the new line nor marks it read.
  scrollView.scrollTo({ y: 0.5 })
  const place = () => scrollView.view.pointFrom(items[50]!, 0, 0).y
  const before = place()
  whisper('新')
  world.steps(2)
  // Still 100 rows. The offset moves by as much as the rows did, so the row being read keeps its
  // place on the screen.
  expect([ctrl.items.length, place(), unread()]).toEqual([100, before, 1])
  // 0 is the end of the list; arriving there emits at-bottom, which marks the talk as read.
  scrollView.scrollTo({ y: 0 })
  expect(unread()).toBe(0)
})

test('an invitation into a room that is gone is over, until he invites again', async () => {
  const { world, start } = await open(ChatViewType.Friend, ChatChannelPrivate, friend)
  hearServer()
  const invite = () =>
    say({ channel: ChatChannelPrivate, sender: { user_id: friend }, param: { mode_id: 31, table_id: 77 } })
  invite()
  const { talk } = start().chat1v1View
  // State and caption of the join button in each row of the talk.
  const joins = () =>
    talk.ctrl.items.map(row => {
      const { interactable, labelstring } = row.getDeep(ChatInviteContent)!.joinBtn
      return [interactable, labelstring]
    })
  world.tap('chatInviteContent/join')
  expect(GameSocket.last.sent.at(-1)).toMatchObject({ name: 'CReqTableJoin', message: { table_id: 77 } })
  // The refused join turns the button off and changes its caption, without a new line in the talk.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { error_code: 30000 })
  expect(joins()).toEqual([[false, '已过期']])
  invite()
  // The second invitation is to the same table, so the older row can be joined again along with
  // the new one.
  expect(joins()).toEqual(Array(2).fill([true, '加入']))
})

test('a line after a long silence says when it was written', async () => {
  const { start } = await open(ChatViewType.Friend, ChatChannelPrivate, friend)
  const at = (send_time: number) => say({ channel: ChatChannelPrivate, sender: { user_id: friend }, send_time })
  at(1000)
  const { ctrl } = start().chat1v1View.talk
  at(1299)
  at(1599)
  // The gaps are 0, 299 and 300, and just the last is long enough for a time to be shown.
  expect(ctrl.items.map(row => row.need(ChatPrivateItem).lbTime.node.active)).toEqual([false, false, true])
})

test('a talk follows who comes and goes, and ends with a friend who is removed', async () => {
  const social = SocialDataMgr.instance
  const { start } = await open(ChatViewType.Friend, ChatChannelPrivate, friend)
  social.updateSocialDataByID(friend + 1, { nickname: '雨' }, 1)
  const { chat1v1View: view, btnSend } = start()
  const partners = () => view.ctrlFriendChat.items.map(row => row.need(FriendChatItem))
  social.notifyUpdateGameStatusData(
    new cmsg.CNotifyUpdateFriendGameStatus({ datas: [{ user_id: friend, user_status: 0 }] }),
  )
  // A friend who goes offline changes his row at once, but can still be written to.
  expect([partners()[0]!.lbStatus.text, btnSend.interactable]).toEqual(['离线', true])
  social.removeSocialData(friend)
  GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, SocialDataType.All, true)
  expect(partners().map(row => row.data?.userId)).toEqual([friend + 1])
  // The other friend moves up in the list but is not chosen in his place: a line meant for one
  // must not go to the next.
  expect([view.getSelectData(), btnSend.interactable]).toEqual([null, false])
})

test('whoever becomes a friend or writes for the first time joins the open list, and waits there to be read', async () => {
  const social = SocialDataMgr.instance
  const { world, start } = await open(ChatViewType.Friend, ChatChannelPrivate)
  const { chat1v1View: view } = start()
  const partners = () => view.ctrlFriendChat.items.map(row => row.need(FriendChatItem).data?.userId)
  const datas = [{ user_id: friend + 1, group_type: 1, user_base_info: { nickname: '雨' } }]
  social.notifyData(new cmsg.CNotifyFriendData({ datas }))
  // The first friend comes from open, the second joined while the list was on the screen.
  expect(partners()).toEqual([friend, friend + 1])
  world.tap('chatWin/views/SelectContrlItem2')
  const write = () => say({ channel: ChatChannelPrivate, sender: { user_id: friend + 2 }, msg: '在吗' })
  // Written twice to show that a stranger gets one row and not one for each line; with nobody
  // chosen, both lines stay unread.
  write()
  write()
  expect([partners(), view.getSelectData(), social.getUnReadPrivateNum(friend + 2, false)]).toEqual([
    [friend + 2],
    null,
    2,
  ])
})

test('a stranger who becomes a friend still tells in his row that he wrote', async () => {
  const social = SocialDataMgr.instance
  const { start } = await open(ChatViewType.Stranger, ChatChannelPrivate)
  const [chosen, other] = [friend + 1, friend + 2]
  for (const id of [chosen, other]) social.updateSocialDataByID(id, { nickname: '雨' }, 1, SocialDataType.Stranger)
  const { chat1v1View: view } = start()
  const datas = [{ user_id: other, group_type: 1, user_base_info: { nickname: '雨', user_status: 1 } }]
  // The strangers' list is open while one of them becomes a friend, and his row stays in it.
  social.notifyData(new cmsg.CNotifyFriendData({ datas }))
  say({ channel: ChatChannelPrivate, sender: { user_id: other }, msg: '在吗' })
  const rows = view.ctrlFriendChat.items.map(row => row.need(FriendChatItem))
  // His unread lines now count among those of friends, so the row has to ask with the new
  // isFriend. He also stands first now.
  expect(rows.map(row => [row.data?.userId, row.ndUnRead.active])).toEqual([
    [other, true],
    [chosen, false],
  ])
})

test('who loses his table while he writes to it says nothing to everybody', async () => {
  const { world, start } = await open()
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3 })
  const { tabChannelGroup, editMessage } = start()
  // No channel was asked for; being at a table is enough to start in its channel.
  expect(tabChannelGroup.selectedValue).toBe(ChatChannelTable)
  editMessage.text = '准备'
  // The table has to be gone before the event, because redraw compares the channels offered at
  // that moment.
  TableDataMgr.instance.clear()
  GameCore.emit(GameCore.UPDATE_TABLE_DATA)
  world.advance(0.1)
  // Back on the first tab, whose lines go to the world channel: text left in the box could be sent
  // to everybody.
  expect([tabChannelGroup.selectedValue, editMessage.text]).toEqual([0, ''])
  // With the table tab gone, the system channel has moved up to index 2.
  tabChannelGroup.selectTabByIndex(2)
  expect(tabChannelGroup.selectedValue).toBe(ChatChannelSystem)
})

test('who comes into another room reads and says nothing there that was for the old one', async () => {
  const social = SocialDataMgr.instance
  const { world, start, said } = await open()
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3 })
  social.enterPlace(ChatChannelTable, 3)
  const { editMessage } = start()
  say({ channel: ChatChannelTable, msg: '准备' })
  editMessage.text = '快点'
  // Entering the same table once more changes nothing; only another number clears its lines and
  // the box.
  social.enterPlace(ChatChannelTable, 3)
  expect([said(), editMessage.text]).toEqual([['准备'], '快点'])
  social.enterPlace(ChatChannelTable, 4)
  world.steps(2)
  expect([said(), editMessage.text]).toEqual([[], ''])
  // Otherwise the table channel would still be offered through the shared TableDataMgr.
  TableDataMgr.instance.clear()
})

test('faces go into the line while there is room for a whole one, and go where nobody can write', async () => {
  const { world, start } = await open()
  const { editMessage, tabChannelGroup } = start()
  const told = vi.spyOn(GameCore, 'addActionInfo')
  world.tap('chatWin/faces')
  editMessage.text = 'a'.repeat(25)
  // The first face makes 28 characters and fits. The second would make 31, over the limit of 30,
  // so it is refused whole and the player is told.
  for (let i = 0; i < 2; i++) world.tap('chatWin/emojis/emoji')
  expect(editMessage.text).toBe(`${'a'.repeat(25)}QAQ`)
  expect(told).toHaveBeenCalledWith('最多输入30个字符')
  world.tap('chatWin/send')
  expect(world.find('chatWin/emojis'), 'they would cover the line').toBe(null)
  // Index 2 is the system channel here, where the faces button is off and the panel closed.
  tabChannelGroup.selectTabByIndex(2)
  expect(() => world.tap('chatWin/faces')).toThrow('is off')
  expect(() => world.tap('chatWin/emojis/emoji')).toThrow()
})
