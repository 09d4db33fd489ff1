/*
 * Checks the social data through its public methods: private and channel histories, unread counts,
 * muting, sending, links in texts, and the moves between friends, strangers, requests and blocked
 * players. Each test begins with fresh tables, a fixed clock and player 7 logged in at level 30.
 * Lines arrive as server notices, mostly through the helpers say and from, and events are
 * collected with hear. The manager is a single shared instance, so it is cleared before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { tableNotices } from '#features/room/tableNotices'
import { socialNotices } from '#features/social/notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { clock, hear, hearWarning, logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'
import { SocialDataMgr, SocialDataType } from './SocialDataMgr'

const { ChatChannelWorld, ChatChannelPrivate, ChatChannelSystem } = gameconf.ChatChannelType
const me = 7
const social = SocialDataMgr.instance

beforeEach(async () => {
  // The tables come first, because Init reads them.
  shipTables()
  SocialDataMgr.Init()
  await newDevice()
  // A fixed time makes the waiting times and send times below exact.
  clock('2026-01-05 12:00')
  social.clear()
  logIn({ user: { user_id: me, level: 30 } })
})

/**
 * Wraps a line in the notice that carries it, so a test states only the fields it cares about.
 */
const say = (chat_message: Init<gamedef.ChatMessage>) =>
  social.addChatMsg(new cmsg.CNotifyChatMessage({ chat_message }))
/**
 * A private line to the player. More is spread last and can replace the receiver, which turns the
 * line round when the sender is the player himself.
 */
const from = (user_id: number, more: Init<gamedef.ChatMessage> = {}) => ({
  channel: ChatChannelPrivate,
  sender: { user_id, nickname: 'a' },
  receiver: { user_id: me },
  msg: 'hi',
  ...more,
})

test('private lines wait until they are read, friends apart from strangers', () => {
  // Replaces the request for a player's details, so nothing is sent for the unknown 30.
  vi.spyOn(WebSocketMgr.instance, 'ReqUserSimpleInfo').mockReturnValue()
  social.updateSocialDataByID(20, null, undefined, SocialDataType.Friend)
  for (const sender of [20, 20, 30]) say(from(sender))
  // The player's own answer belongs to the talk with its receiver, so 20 ends up with three lines
  // but only two unread.
  say(from(me, { receiver: { user_id: 20 } }))
  expect([social.getUnReadPrivateNum(20, true), social.getUnReadPrivateNum(30, false)]).toEqual([2, 1])
  social.clearUnRead(20)
  expect([social.hasNewMessage(true), social.hasNewMessage(false)]).toEqual([false, true])
  // Reading resets the count and leaves the lines in place.
  expect(social.getPrivateChatData(20)).toHaveLength(3)
})

test('a friend whom the player has met lately does there what he does among the friends', () => {
  const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
  const { Friend, Recent } = SocialDataType
  // Looks the entry up afresh at every call, so the test does not depend on the object staying the
  // same.
  const met = () => social.getSocialDataByType(20, Recent)?.onlineInfo
  social.updateSocialDataByID(20, null, USER_GAME_STATUS_FREE, Friend)
  // The recent list is made from the players met at tables, so one is put there before
  // updateRecordList.
  TableDataMgr.instance.recentlyUserInfo.push(new cmsg.CNotifyTableInfo.TableUser({ user_info: { user_id: 20 } }))
  social.updateRecordList()
  expect(met()).toBe(USER_GAME_STATUS_FREE)
  const datas = [{ user_id: 20, user_status: USER_GAME_STATUS_IN_GAME }]
  // The status first arrives alone, then below with the whole friend entry. It goes from free to
  // in game and back, so that each step has to change something.
  social.notifyUpdateGameStatusData(new cmsg.CNotifyUpdateFriendGameStatus({ datas }))
  expect(met()).toBe(USER_GAME_STATUS_IN_GAME)
  const { FRIEND_GROUP_TYPE_MY_FRIEND: group_type } = gamedef.FriendGroupType
  const user_base_info = { user_status: USER_GAME_STATUS_FREE }
  social.notifyData(new cmsg.CNotifyFriendData({ datas: [{ user_id: 20, group_type, user_base_info }] }))
  expect(met(), 'told anew').toBe(USER_GAME_STATUS_FREE)
})

test('a room knows nothing of the talk in another one, and keeps its own through a cut line', () => {
  const { ChatChannelTable } = gameconf.ChatChannelType
  const told = () => social.getChatDatas(ChatChannelTable)?.map(line => line.msg)
  // Plays the notice that the server sends on entering a room.
  const enter = (table_id: number) =>
    tableNotices[ProtoBufId.CMSG_CNOTIFYTABLEINFO]!(new cmsg.CNotifyTableInfo({ table_id }))
  enter(5)
  say({ channel: ChatChannelTable, sender: { user_id: 20 }, msg: 'a' })
  // Coming back to room 5 after the cut must keep the line; only another table number empties the
  // channel.
  GameCore.clearWhenLogout()
  enter(5)
  expect(told()).toEqual(['a'])
  enter(6)
  expect(told()).toEqual([])
})

test('what was said before the page was opened is there again, once and read', () => {
  const lines = [from(30, { send_time: 1 }), from(me, { receiver: { user_id: 30 }, send_time: 2 })]
  // Both lines come twice, as when the history is sent again, yet two remain, in order of time.
  for (const chat_message of [...lines, ...lines]) {
    social.recall(new cmsg.CNotifyChatMessage({ chat_message, is_known: true }))
  }
  expect(social.getPrivateChatData(30)?.map(line => line.send_time)).toEqual([1, 2])
  // Recalled lines raise no unread mark, and the stranger's name is taken from the line itself.
  expect([social.hasNewMessage(false), social.getSocialData(30)?.userInfo.nickname]).toEqual([false, 'a'])
})

test('what was said while the line was dead is news when it is back', () => {
  const now = GameCore.serverTimeStamp
  social.updateSocialDataByID(20, null, undefined, SocialDataType.Friend)
  say(from(20, { send_time: now + 1 }))
  // The first line is read before the listener is set up, so both counts below start at nothing.
  social.clearUnRead(20)
  const heard = hear(GameCore.CHAT_MSG)
  // The first of the two was already heard, with the same send time. Only the one at now + 9 may
  // raise the event and the unread count.
  for (const chat_message of [from(20, { send_time: now + 1 }), from(20, { send_time: now + 9 })]) {
    socialNotices[ProtoBufId.CMSG_CNOTIFYCHATMESSAGE]!(new cmsg.CNotifyChatMessage({ chat_message, is_news: true }))
  }
  expect([heard.length, social.getUnReadPrivateNum(20, true)]).toEqual([1, 1])
})

test('what a stranger wrote waits at the friend he became, and for nobody once he is blocked or gone', () => {
  vi.spyOn(WebSocketMgr.instance, 'ReqUserSimpleInfo').mockReturnValue()
  const { FRIEND_GROUP_TYPE_MY_FRIEND: friends, FRIEND_GROUP_TYPE_BLACKLIST: blocked } = gamedef.FriendGroupType
  const put = (user_id: number, group_type: gamedef.FriendGroupType) =>
    social.notifyData(new cmsg.CNotifyFriendData({ datas: [{ user_id, group_type }] }))
  const unread = () => [social.hasNewMessage(true), social.hasNewMessage(false)]
  // Written while 20 is in no list, so the line counts as a stranger's until the next step makes
  // him a friend.
  say(from(20))
  put(20, friends)
  expect([social.getUnReadPrivateNum(20, true), unread()]).toEqual([1, [true, false]])
  // Takes 20 and his talk away, so that a mark left at the end could only come from 30.
  social.removeSocialData(20)
  social.removePrivateChatData(20)
  say(from(30))
  put(30, blocked)
  expect(unread()).toEqual([false, false])
})

test('what was said outlives a lost connection, but is not for somebody else', () => {
  vi.spyOn(WebSocketMgr.instance, 'ReqUserSimpleInfo').mockReturnValue()
  social.updateSocialDataByID(20, null, undefined, SocialDataType.Friend)
  for (const sender of [20, 30]) say(from(sender))
  const unread = () => [social.getUnReadPrivateNum(20, true), social.getUnReadPrivateNum(30, false)]
  GameCore.clearWhenLogout()
  // The friend is entered again after the logout, before his count is asked for as a friend's.
  social.updateSocialDataByID(20, null, undefined, SocialDataType.Friend)
  // A lost connection keeps one unread line for each sender and both lines in the joint list.
  // Forgetting the player empties all of it.
  expect([unread(), social.getPrivateChatData(20)?.length, social.getChatDatas()?.length]).toEqual([[1, 1], 1, 2])
  GameCore.forgetPlayer()
  expect([unread(), social.getPrivateChatData(20), social.getChatDatas()]).toEqual([[0, 0], undefined, []])
})

test('a full history drops its oldest line and still tells every reader just what is new', () => {
  const line = (msg: string) => say({ channel: ChatChannelWorld, sender: { user_id: 20 }, msg })
  for (let i = 0; i <= SocialDataMgr.MAX_CHAT_CHANNEL_COUNT; i++) line(String(i))
  expect([social.getChatDatas(ChatChannelWorld)?.length, social.getChatDatas(ChatChannelWorld)?.[0]?.msg]).toEqual([
    50,
    '1',
  ])
  line('new')
  // Reading above handed out 51 lines. After the new one two are gone, so the fresh part begins at
  // 51 - 2 = 49, the last of the 50 places.
  expect(social.getChatDataNeedRenderer(ChatChannelWorld)?.map(({ msg }) => msg)).toEqual(['new'])
})

test('who is muted is not heard in the battle; the system always is', () => {
  const heard = hear(GameCore.CHAT_MSG)
  social.updateShildID(20, true)
  GameCore.isInGame = true
  // The same muted sender uses both channels during the battle, and only the system line gets
  // through.
  for (const channel of [ChatChannelWorld, ChatChannelSystem]) say({ channel, sender: { user_id: 20 }, msg: 'hi' })
  GameCore.isInGame = false
  // Out of the battle the mute no longer holds, although it was not taken back.
  say({ channel: ChatChannelWorld, sender: { user_id: 20 }, msg: 'hi' })
  expect(heard.map(([channel]) => channel)).toEqual([ChatChannelSystem, ChatChannelWorld])
})

test('after a line of his own a player waits before the next one', () => {
  const sent = vi.spyOn(WebSocketMgr.instance, 'ReqSendChatMsg').mockReturnValue()
  const told = vi.spyOn(GameCore, 'addActionInfo').mockReturnValue()
  expect(social.sendMsg(ChatChannelWorld, 'one')).toBe(true)
  // The pause begins when the player's own line comes back from the server, not when it is sent.
  say({ channel: ChatChannelWorld, sender: { user_id: me }, msg: 'one' })
  expect(social.sendMsg(ChatChannelWorld, 'two')).toBe(false)
  expect(told).toHaveBeenCalledTimes(1)
  // Ten minutes are longer than the pause, so the third try goes out. Of three tries two reach the
  // server, and one prompt is shown.
  clock('2026-01-05 12:10')
  expect(social.sendMsg(ChatChannelWorld, 'two')).toBe(true)
  expect(sent).toHaveBeenCalledTimes(2)
})

test('what players write shows as written; what the server writes keeps its links', () => {
  // Holds both a link and a {0}, so it also shows whether the text is mistaken for a pattern to
  // fill in.
  const evil = '<color=#f00 click="guildJoinHander" param="1">{0}</color>'
  const line = (channel: number) =>
    new gamedef.ChatMessage({ channel, msg: evil, sender: { user_id: 20, nickname: '<img src="x"/>' } })
  // From a player neither the link in the text nor the picture tag in the nickname may remain as
  // markup. The system's text must come through unchanged.
  expect(social.generateChatString(line(ChatChannelWorld))).not.toMatch(/guildJoinHander" param|<img/)
  expect(social.generateChatString(line(ChatChannelSystem))).toContain(evil)
})

test('an invitation from oneself has no link; everybody else can follow it', () => {
  // The two invitations differ only in their sender, so the link depends on nothing else.
  const invite = (user_id: number) =>
    social.generateChatString(
      new gamedef.ChatMessage({ channel: ChatChannelWorld, sender: { user_id }, param: { mode_id: 7, table_id: 3 } }),
    )
  expect(invite(me)).not.toContain('joinHander')
  expect(invite(20)).toContain('click="joinHander" param="7|0|3"')
})

test('who is blocked is no stranger any more, and the lists are told', () => {
  social.updateSocialDataByID(
    20,
    new gamedef.UserSimpleInfo({ user_id: 20 }) as never,
    undefined,
    SocialDataType.Stranger,
  )
  // Listens only after the stranger was entered, so that the single event belongs to the block.
  const told = hear(GameCore.NOTIFY_UPADTEBLACKLIST)
  const group_type = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_BLACKLIST
  // The notice brings no details about the player; the group alone has to move him.
  social.notifyData({ datas: [{ user_id: 20, group_type, user_base_info: null }] as never })
  expect([social.isBlackUser(20), social.getSocialDataByType(20, SocialDataType.Stranger), told.length]).toEqual([
    true,
    undefined,
    1,
  ])
})

test('a request that was taken back is no news any more', () => {
  const group_type = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_REQUEST
  social.notifyData(new cmsg.CNotifyFriendData({ datas: [{ user_id: 20, group_type }] }))
  // Set up after the request came in, so it counts just the warning that removing it raises.
  const told = hearWarning(WarningEvent.friend)
  social.removeAccept(20)
  expect([social.isAcceptFriend, told.length]).toEqual([false, 1])
})

test('friends can be searched again only after a while', () => {
  const told = vi.spyOn(GameCore, 'addActionInfo').mockReturnValue()
  // Eight seconds ahead gives a refusal that names 8s. Set to the present moment, nothing is left
  // to wait and the search is allowed.
  social.nextSearchTime = GameCore.serverTimeStamp + 8
  expect(social.isCanSearch()).toBe(false)
  expect(told).toHaveBeenCalledWith(`${words_ch.SocialDataMgr}8s`)
  social.nextSearchTime = GameCore.serverTimeStamp
  expect(social.isCanSearch()).toBe(true)
})
