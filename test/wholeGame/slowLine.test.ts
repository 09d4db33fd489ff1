// In a train an answer takes five seconds. Whoever taps again meanwhile says, sells and takes nothing twice.
import { expect, test } from 'vitest'
import { ChatViewType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { isOver, joinTable } from '#core/invitations'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { ChatWin } from '#features/social/chat/ChatWin'
import { MailTabType } from '#features/social/mail/MailTabType'
import type { TrumpetWin } from '#features/social/trumpet/TrumpetWin'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

const { ChatChannelWorld } = gameconf.ChatChannelType
const { MAIL_TYPE_SYS } = MailTabType
const chest = 700002
const trumpet = 10012
const gift = [{ Id: 10017, Count: 1 }]

/**
 * How often a request of this name has left the client, whether or not it was answered.
 */
const asked = (server: GameSocket, name: string) => server.sent.filter(each => each.name === name).length

/**
 * Each test starts at the same moment in a lobby of its own, with 12 of each item. Windows are
 * cleared and half a second passes, so that the popup a test finds is one it caused.
 */
async function begin() {
  clock('2026-01-05 12:00')
  const items = [chest, trumpet].map(item_id => ({ item_id, count: 12 }))
  const begun = await startLobby({ user: { level: 30, guide_step: 9999 }, items })
  WinMgr.clear()
  begun.world.advance(0.5)
  return begun
}

test('a sale is one, and can be tried again as soon as it is refused', async () => {
  const { world, server } = await begin()
  WinMgr.showWin(WinMgr.USE_ITEM, WinMgr.None, { item_id: chest, count: 12 }, true)
  world.advance(0.5)
  world.tap('itemUseWin/confirm')
  world.advance(5)
  // Five seconds without an answer, and the button still can't be tapped; the harness throws for
  // that. Only the refusal below turns it on again, which makes the second request the last of
  // exactly two.
  expect(() => world.tap('itemUseWin/confirm')).toThrow('is off')
  server.tell(ProtoBufId.CMSG_CRESPSELLITEM, { error_code: 5 })
  world.advance(0.2)
  world.tap('itemUseWin/confirm')
  expect(asked(server, 'CReqSellItem')).toBe(2)
})

test('a line is said once, and then leaves the box', async () => {
  const { world, server } = await begin()
  const window = WinMgr.showWin(WinMgr.CHAT, WinMgr.None, ChatViewType.Channel, ChatChannelWorld) as ChatWin
  world.advance(0.5)
  window.editMessage.text = '你好'
  // Calls the handler directly, where no disabled button could stop it. The second call after five
  // seconds must therefore be held back by the sending itself.
  window.onSendMessage()
  world.advance(5)
  window.onSendMessage()
  expect(asked(server, 'CReqSendChatMessage')).toBe(1)
  server.tell(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE)
  expect(window.editMessage.text).toBe('')
})

test('one tap takes what lies in all letters', async () => {
  const { server } = await begin()
  const { mailData } = UserDataMgr
  const letters = Array.from({ length: 25 }, (_, i) => i + 1)
  mailData.addMails(letters.map(mail_id => new gamedef.Mail({ mail_id, mail_type: MAIL_TYPE_SYS, items: gift })))
  // One call, then 25 rounds in which server time moves on, the mail data ticks and the server
  // hands over a gift. 25 requests are expected in the end: none lost, and none sent twice while
  // an answer was due.
  mailData.getAllRewardByType(MAIL_TYPE_SYS)
  for (const _ of letters) {
    GameCore.serverTimeStamp += 5
    mailData.onTick()
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason: gamedef.ItemChangeReason.ICR_MAIL, get_items: gift })
  }
  expect(asked(server, 'CReqMailGetAttachment')).toBe(letters.length)
})

test('an answer to what was said before closes no window in which somebody writes', async () => {
  const { world, server } = await begin()
  // The line in the channel and the trumpet get the same kind of answer, which doesn't say what it
  // belongs to. The first answer is for this line and must leave the trumpet window open; the
  // second one closes it.
  WebSocketMgr.instance.ReqSendChatMsg(ChatChannelWorld, '你好')
  const window = WinMgr.showWin(WinMgr.TRUMPETWIN) as TrumpetWin
  world.advance(0.5)
  window.editMessage.text = '大家好'
  window.onTextChange()
  window.onSendClick()
  server.tell(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE)
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.TRUMPETWIN)
  server.tell(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE)
  world.advance(1)
  expect(WinMgr.hasPopup).toBe(false)
})

/** Each second one would be refused, though what the player wanted has begun. */
test.each([
  ['CReqStartMatch', () => WebSocketMgr.instance.ReqMatch(0, 3)],
  ['CReqArenaJoin', () => WebSocketMgr.instance.ReqJoinArena(1)],
  ['CReqFriendRequestReply', () => WebSocketMgr.instance.ReqFriendApplyOpt(true, 900)],
  ['CReqTableSpectate', () => WebSocketMgr.instance.ReqTableLookon(81, '')],
  ['CReqTableChangeSeat', () => WebSocketMgr.instance.ReqTableChangeSeat(3)],
  ['CReqWorkshopHeroTrial', () => WebSocketMgr.instance.ReqWorkShopHeroTrial(1, 3, 1)],
])('who taps twice reads no refusal: %s', async (name, ask) => {
  const { world, server } = await begin()
  // The server never answers here, so the second call comes two seconds later while the first is
  // still pending, and must send nothing.
  for (let i = 0; i < 2; i++) {
    ask()
    world.advance(2)
  }
  expect(asked(server, name)).toBe(1)
})

test('of two invitations only the one that is over is marked so', async () => {
  const { server } = await begin()
  // The refusal names no room. It has to be matched to the join that was sent first, so room 81 is
  // over and 82 is not.
  for (const room of [81, 82]) joinTable(room, 3)
  server.tell(ProtoBufId.CMSG_CRESPTABLEJOIN, { error_code: 30000 })
  expect([81, 82].map(table_id => isOver({ table_id }))).toEqual([true, false])
})

test('a battle that is looked at shows no other one, though that was asked for before', async () => {
  const { world, server } = await begin()
  const { userId } = GameCore.myUserData
  // Opens the details of one battle after clearing the window before, as a player does who closes
  // one and looks at the next.
  const look = (game_id: number) => {
    WinMgr.clear()
    WinMgr.showWin(
      WinMgr.BATTLE_DETAILINFO,
      WinMgr.None,
      userId,
      new gamedef.UserGameRecord({ game_id: BigInt(game_id) }),
    )
    world.advance(0.5)
  }
  // The answer carries no id of a battle, only a mode, by which the test can tell whose details
  // are on screen.
  const answer = (mode_id: number) => {
    const user_detail = [{ user_id: userId, hero_id: 13, result: 1 }]
    server.tell(ProtoBufId.CMSG_CRESPGAMERECORDDETAILINFO, { record: { mode_id, user_detail } })
    world.advance(0.5)
    return world.texts('battleDetailinfoWin').join()
  }
  look(1)
  look(2)
  // This answers the look at battle 1, which is closed by now, so the window shows nothing but its
  // title. The next answer belongs to battle 2 and fills it.
  expect(answer(3)).toBe('对局信息')
  expect(answer(1)).toContain(ModeDataMgr.getModeByid(1)!.Name)
})

test('whoever is found late does not come before what the player does by then', async () => {
  const { world, server } = await begin()
  WinMgr.showWin(WinMgr.SOCIAL)
  world.advance(0.5)
  WebSocketMgr.instance.ReqFriendSearch('900', cmsg.CReqFriendSearch.SearchType.USER_ID)
  // The player moves from the social window to the settings while the search is under way. The
  // answer five seconds later must not put the person found on top.
  WinMgr.showWin(WinMgr.SETTING, WinMgr.Hide)
  world.advance(5)
  server.tell(ProtoBufId.CMSG_CRESPFRIENDSEARCH, { user_id: 900, user_base_info: { nickname: '云' } })
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.SETTING)
})

// What was drawn arrives while the settings are open. It must wait there, and must still appear
// after the window has gone rather than be dropped.
test.each([
  ['what he draws', 'ICR_HERO_RECRUIT', WinMgr.GET_DRAWITEM],
  ['what he draws for gold', 'ICR_RECRUIT_BY_GOLD', WinMgr.GET_GOLD_ITEM_DRAWITEM],
] as const)('whoever has gone on to something else sees %s back in the lobby', async (_, reason, result) => {
  const { world, server } = await begin()
  WinMgr.showWin(WinMgr.SETTING)
  const get_items = [{ Id: 300013, Count: 1 }]
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason: gamedef.ItemChangeReason[reason], get_items })
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.SETTING)
  WinMgr.clear()
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(result)
})

test('what comes with a draw stays behind it, also when the window before is just closing', async () => {
  const { world, server } = await begin()
  const tell = (change_reason: gamedef.ItemChangeReason) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason, get_items: [{ Id: 300013, Count: 1 }] })
  WinMgr.showWin(WinMgr.RECRUIT, WinMgr.Hide)
  world.advance(0.5)
  tell(gamedef.ItemChangeReason.ICR_PRESENTED)
  world.advance(0.5)
  // No time passes between closing and the next two notices, so both arrive while the window is on
  // its way out. The draw has to come out on top, though the present follows right behind it.
  WinMgr.lastPopupWindow!.onClose()
  tell(gamedef.ItemChangeReason.ICR_HERO_RECRUIT)
  tell(gamedef.ItemChangeReason.ICR_PRESENTED)
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_DRAWITEM)
})

test('what comes out of a chest while another scene loads, or in a battle, is seen afterwards', async () => {
  const { world, server } = await begin()
  const open = () =>
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
      change_reason: gamedef.ItemChangeReason.ICR_OPEN_CHEST,
      get_items: gift,
    })
  // Without a popup layer there is nowhere to show a window, as while a scene loads. The layer is
  // kept in order to be put back, after which the gift must appear without a new notice.
  const { popupLayer } = GameCore
  GameCore.popupLayer = null
  open()
  world.advance(0.5)
  GameCore.popupLayer = popupLayer
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
  // The first gift has to be gone, or it would pass for the second one, which arrives during a
  // battle and must show only when that is over.
  WinMgr.clear()
  GameCore.isInGame = true
  open()
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
  GameCore.isInGame = false
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
})
