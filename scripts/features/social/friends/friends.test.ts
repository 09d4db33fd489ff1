/*
 * Tests the friends window with its real widgets, a set clock and a test socket that keeps what
 * was sent and can answer. `open` enters one friend and three recommended players, the friend
 * among them, and shows the window. The tests then change SocialDataMgr or touch the window, let
 * the world take a few steps so that the rows are drawn, and read the rows. One test needs no
 * window and checks the words for somebody's absence directly.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { scenes, view } from '#engine'
import { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef } from '#schema/messages'
import { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { startWidgets } from '#test/widgets'
import { AcceptWin } from './AcceptWin'
import acceptWin from './acceptWin.layout'
import { FriendWin } from './FriendWin'
import friendWin from './friendWin.layout'
import { SocialItem } from './SocialItem'
import { statusOf } from './status'

const { USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_FREE } = gamedef.UserGameStatus
/**
 * Words of its own, so the expected texts do not depend on those that the windows use.
 */
const words = { free: '在线', offline: '离线', busy: '忙线', unknown: '', ago: '前' }

async function open() {
  const world = await startWidgets()
  const now = clock('2026-01-05 12:00')
  const social = SocialDataMgr.instance
  const { Friend, StrangerRecommon } = SocialDataType
  // Player 1 is a friend and recommended at once, the overlap that the first test is about.
  // Players 2 and 3 go in with the lower level first and are expected as 3, 2, so the mere order
  // of entry would not pass.
  social.updateSocialDataByID(1, { nickname: '友' }, USER_GAME_STATUS_FREE, Friend)
  social.updateSocialDataByID(1, { nickname: '友' }, USER_GAME_STATUS_FREE, StrangerRecommon)
  social.updateSocialDataByID(2, { nickname: '低', level: 3 }, USER_GAME_STATUS_FREE, StrangerRecommon)
  social.updateSocialDataByID(3, { nickname: '高', level: 9 }, USER_GAME_STATUS_FREE, StrangerRecommon)
  const window = scenes.root.addChild(friendWin()).need(FriendWin)
  window.show()
  world.steps(2)
  // Read anew on each call, because a redraw may give the list other rows than those seen before.
  const people = () => window.ctrl.items.map(row => row.need(SocialItem))
  return { world, now, window, people }
}

// Player 3 is asked. Four seconds are added to the server's time by hand and the list is redrawn:
// the button must still be off, though its row was filled again. Another 6.2 seconds make 10.2,
// just past the wait of ten.
test('friends are not recommended; who was asked waits ten seconds, in new rows too', async () => {
  const { world, window, people } = await open()
  expect(people().map(({ data, addButton }) => [data!.userId, addButton.node.active])).toEqual([[1, false]])
  window.tabGroup.selectTabByIndex(2)
  world.steps(2)
  expect(people().map(({ data }) => data!.userId)).toEqual([3, 2])
  people()[0]!.onClickAddFriend()
  GameCore.serverTimeStamp += 4
  GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, SocialDataType.All, true)
  world.steps(2)
  expect(people()[0]!.addButton.button.interactable).toBe(false)
  world.advance(6.2)
  expect(people()[0]!.addButton.button.interactable).toBe(true)
})

test('a tap on the gift says that there is none to give yet', async () => {
  const { world, people } = await open()
  const tell = vi.spyOn(GameCore, 'addActionInfo')
  // A tap on the node instead of a call to the handler, so the connection made in the tile's
  // layout is tested too.
  world.tap(people()[0]!.giftButton)
  // Compares the whole record of calls: a second message would fail as well as a missing one.
  expect(tell.mock.calls).toEqual([[words_ch.lockUnOpen]])
})

// The block comes as a notice from the server while the tab is open, so player 3 has to vanish
// without a change of tab.
test('whoever is blocked is recommended no more', async () => {
  const { world, window, people } = await open()
  window.tabGroup.selectTabByIndex(2)
  const group_type = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_BLACKLIST
  SocialDataMgr.instance.notifyData(new cmsg.CNotifyFriendData({ datas: [{ user_id: 3, group_type }] }))
  world.steps(2)
  expect(people().map(({ data }) => data.userId)).toEqual([2])
})

// Sixty more friends, 10 to 69, make the list long enough to scroll. After 40 is removed the
// offset must be what it was; `y > 0` shows that the list had moved at all, without which equal
// offsets would prove nothing.
test('whoever removes a friend far down goes on from there', async () => {
  const { world, window } = await open()
  const social = SocialDataMgr.instance
  const tell = () => {
    GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, SocialDataType.All, true)
    world.steps(2)
  }
  for (let id = 10; id < 70; id++) social.updateSocialDataByID(id, { nickname: '友' }, USER_GAME_STATUS_FREE)
  tell()
  const { scrollView } = window.ctrl
  scrollView.scrollTo({ y: 0.5 })
  const { y } = scrollView.offset
  social.removeSocialData(40)
  tell()
  expect([y > 0, scrollView.offset.y]).toEqual([true, y])
})

// Text that reads as a number is sent as an id, other text as a nickname with id 0. What was typed
// goes along as `nickname` in both cases.
test.each([
  ['12345', cmsg.CReqFriendSearch.SearchType.USER_ID, 12345],
  ['abc', cmsg.CReqFriendSearch.SearchType.NICKNAME, 0],
])('%s is looked for as %i', async (text, type, user_id) => {
  const { window } = await open()
  window.editNameOrId.text = text
  window.onClickSearchPlayer()
  const { sent } = GameSocket.last
  expect(sent.at(-1)).toMatchObject({ name: 'CReqFriendSearch', message: { type, user_id, nickname: text } })
  // After an answer with an error the typed text must still be there, to be corrected and sent
  // again.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPFRIENDSEARCH, { error_code: 1 })
  expect(window.editNameOrId.text).toBe(text)
})

// A minute is the border: 59 seconds still read as plain offline, 60 are the first to show a time.
// In the last row `seconds && now - seconds` leaves the 0 as it is, so the entry has no time of
// leaving instead of one that is just now.
test.each([
  [59, '离线'],
  [60, '1分钟前'],
  [0, '离线'],
])('away for %i seconds reads %s', (seconds, text) => {
  const now = clock('2026-01-05 12:00')
  const entry = new FriendData(1, { last_offline_time: seconds && now - seconds }, USER_GAME_STATUS_OFFLINE)
  expect(statusOf(entry, words).text).toBe(text)
})

// The request must appear in the open window and still leave no mark for news; each half alone
// could pass for a wrong reason.
test('who asks while the requests are open is no news', async () => {
  const { world } = await open()
  scenes.root.addChild(acceptWin()).need(AcceptWin).show()
  const group_type = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_REQUEST
  const asks = { user_id: 66, group_type, user_base_info: { nickname: '问' } }
  SocialDataMgr.instance.notifyData(new cmsg.CNotifyFriendData({ datas: [asks] }))
  world.steps(2)
  expect([world.texts('acceptWin').includes('问'), SocialDataMgr.instance.isAcceptFriend]).toEqual([true, false])
})

test('on a phone the longest name of a guild stays on the card, beside when its member was here', async () => {
  const { world, now, people } = await open()
  const { pageWidth, pageHeight } = view
  // The size of the view is shared by all tests in this run, so it is put back even when an
  // expectation fails.
  onTestFinished(() => view.fit(pageWidth, pageHeight))
  view.fit(844, 390)
  // 59 minutes is the longest time in minutes, which gives the state line two digits beside the
  // guild.
  const info = { nickname: '友', last_offline_time: now - 59 * 60 }
  SocialDataMgr.instance.updateSocialDataByID(1, info, USER_GAME_STATUS_OFFLINE, SocialDataType.Friend)
  world.steps(2)
  const card = people()[0]!
  card.refreshUI()
  // Set after `refreshUI`, which could otherwise write over it; the steps that follow let the row
  // measure the new text.
  card.social.lbGroupName.text = '麒麟凤凰玄武'
  world.steps(2)
  expect(card.lbStatus.text).toBe('59分钟前')
  expect(card.node.find('state')!.width).toBeLessThanOrEqual(card.node.width)
})
