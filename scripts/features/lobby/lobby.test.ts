/*
 * Runs the real lobby scene in a simulated world and checks what a player would see and be able to
 * press. startLobby hands out the world, where a test taps nodes and moves time on, and mostly
 * also a server, whose messages change the player's data. A typical test lets a second pass,
 * clears the windows that opened by themselves, then sends a message or taps and reads nodes,
 * texts or the last pop-up. Managers, stored data and the scene tree are shared globals, so the
 * steps within a test depend on their order.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { type Characters, fontFiles, partsOf } from '#assets/fontFiles'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { FunctionId } from '#common/GameEnum'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { app, Button, input, Label, loop, type Node, Opacity, RichText, scenes, view } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import { lettersOf } from '#test/letters'
import { clock } from '#test/players/player'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { WinMgr } from '#ui/windows/WinMgr'
import { BtnFunComp } from './BtnFunComp'
import { FocusGuide } from './FocusGuide'
import type { LobbyScene } from './LobbyScene'

const { ChatContentTypeSticker } = gameconf.ChatContentType
/**
 * An eager glob gives a record from path to content, not the content itself; that is why the test
 * below takes the first of its values.
 */
const characters = import.meta.glob<Characters>('../../../generated/fonts/characters.json', {
  import: 'default',
  eager: true,
})
/**
 * Level 30 is above the 20 that the adventure entry asks for, so tests that use this player are
 * not stopped by that lock.
 */
const everybody = { user: { level: 30, guide_step: 9999 } }

/** The chat at the mouse answers in its own place. */
function buttons(within: Node): Node[] {
  // A hidden node ends the walk together with all that lies below it, so a button in a closed menu
  // is not collected.
  if (!within.shown || within.name === 'chatPanel') return []
  const below = within.children.flatMap(buttons)
  // A button that is switched off is left out itself, but the buttons inside it still count.
  return within.get(Button)?.interactable ? [within, ...below] : below
}

test.each([{ touch: false }, { touch: true }])('the lobby has its letters early (touch: $touch)', async options => {
  const { world } = await startLobby(everybody, options)
  world.advance(1)
  WinMgr.clear()
  const written = lettersOf(scenes.root)
  const all = Object.values(characters)[0]!
  // Letters are compared per font file, since a letter that one font has may be missing in
  // another. Each missing one is reported once as file and letter, so a failure names exactly what
  // has to be added.
  const missing = Object.entries(written).flatMap(([file, text]) => {
    const { first, next } = partsOf(fontFiles.find(each => each.file === file)!, all)
    return [...new Set(text)].filter(letter => !`${first}${next}`.includes(letter)).map(letter => `${file} ${letter}`)
  })
  expect(missing).toEqual([])
})

test.each([{ touch: false }, { touch: true }])('every button of the lobby answers (touch: $touch)', async options => {
  const { world } = await startLobby(everybody, { ...options, width: options.touch ? 2000 : 1600 })
  world.advance(1)
  WinMgr.clear()
  const said = vi.spyOn(GameCore, 'addActionInfo')
  const opened = vi.spyOn(WinMgr, 'showWin')
  const silent: string[] = []
  const all = buttons(scenes.root)
  for (const button of all) {
    // The list was made before the first tap, and an earlier tap may have hidden a button since
    // then. Such a button cannot be tapped and is passed over.
    if (!button.shown) continue
    // The calls are forgotten before each tap; otherwise the answer of one button would count for
    // all that follow.
    for (const spy of [said, opened, vi.mocked(GameCore.loadScene)]) spy.mockClear()
    const before = scenes.root.find('more')?.shown
    world.tap(button)
    const answers = [said, opened, vi.mocked(GameCore.loadScene)].some(spy => spy.mock.calls.length > 0)
    // Opening or closing the menu of further buttons calls none of the three spies, so a change in
    // whether it is shown counts as an answer too.
    if (!answers && scenes.root.find('more')?.shown === before) silent.push(button.path)
    WinMgr.clear()
    world.advance(0.5)
  }
  // Without a least number the test would also pass if no button were found, as the list of silent
  // ones would then be empty.
  expect(all.length).toBeGreaterThan(25)
  expect(silent).toEqual([])
})

test('the menu of further buttons is closed beside a small window, and when somebody comes back from elsewhere', async () => {
  const { world } = await startLobby(everybody)
  world.advance(1)
  WinMgr.clear()
  world.tap('menu/icon')
  world.tap('userHead')
  expect(world.find('more')).toBeNull()
  WinMgr.clear()
  world.tap('menu/icon')
  expect(world.find('more')).not.toBeNull()
  world.tap('currencyview/diamonds/add')
  WinMgr.clear()
  world.advance(0.5)
  expect(world.find('more')).toBeNull()
})

test('a new level is celebrated before the features that it opens', async () => {
  const { world, server } = await startLobby({ user: { level: 19, guide_step: 9999 } })
  world.advance(1)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 20, total_exp: 1 })
  // However often the lobby looks for news meanwhile.
  for (let i = 0; i < 3; i++) {
    GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
    world.advance(0.3)
  }
  const seen: string[] = []
  // Notes the name of the top pop-up and closes it, then gives the next one a second to come. The
  // limit of nine ends the loop if a window will not close or keeps coming back.
  for (world.advance(1); WinMgr.hasPopup && seen.length < 9; world.advance(1)) {
    seen.push(WinMgr.lastPopupName)
    WinMgr.lastPopupWindow?.handleClose()
  }
  // What has to be announced is read from the table, so the test stays right when features move to
  // other levels; only the level 20 is fixed here.
  const announced = UserConfMgr.getFuncIds().filter(id => {
    const row = UserConfMgr.getFunctionOpenById(id)
    return row?.LevelOpen === 20 && row.isPopWin
  })
  expect(seen).toEqual([WinMgr.levelUpgradeWin, ...announced.map(() => WinMgr.levelFuncOpenWin)])
  expect(announced.every(id => UserDataMgr.instance.checkIsFunctionOpen(id))).toBe(true)
})

test('a window that comes by itself gives way to a tap on what is still seen, and comes again', async () => {
  const { world, server } = await startLobby({ user: { level: 19, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const whenSeen = vi.spyOn(loop, 'whenSeen').mockImplementation(() => {})
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 20, total_exp: 1 })
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.levelUpgradeWin)
  app.emit('early')
  expect(WinMgr.hasPopup).toBe(false)
  // From here on whenSeen works again. The window comes back with the next notice, and this time
  // the same early event leaves it open, because it has been seen.
  whenSeen.mockRestore()
  GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
  world.advance(1)
  app.emit('early')
  expect(WinMgr.lastPopupName).toBe(WinMgr.levelUpgradeWin)
})

test('VIP that is paid for late, with no window open, is celebrated all the same', async () => {
  const { world, server } = await startLobby({ ...everybody, vip_info: { level: 1, exp: 1 } })
  world.advance(1)
  WinMgr.clear()
  // Level and experience are the same as at the start and only the active time is new, so the
  // celebration cannot be due to a higher level.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 1, exp: 1, active_time: 60 })
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.levelUpgradeWin)
  WinMgr.lastPopupWindow?.handleClose()
  world.advance(3)
  // The stored activation is back at zero once the window has been closed, so the same purchase is
  // not celebrated a second time.
  expect(UserDataMgr.vipData.vipActiveInfo).toBe(0)
})

test('features whose announcement the player does not wait for are open all the same', async () => {
  const { world, server } = await startLobby({ user: { level: 1, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 30, total_exp: 1 })
  GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
  // Only the level window and one announcement are closed. The tap on another button follows at
  // once, and the shop has to be open without any further announcement being closed.
  for (const key of [WinMgr.levelUpgradeWin, WinMgr.levelFuncOpenWin]) {
    world.advance(0.3)
    expect(WinMgr.lastPopupName).toBe(key)
    WinMgr.lastPopupWindow?.handleClose()
  }
  world.tap('function3')
  expect(world.need('trade/shop').need(Button).interactable).toBe(true)
})

test('two levels at once open their features, also when no window was open', async () => {
  const { world, server } = await startLobby({ user: { level: 9, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  world.advance(1)
  // The level goes from 9 straight to 11, so no message ever speaks of level 10 alone.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 11, total_exp: 1 })
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.levelUpgradeWin)
  WinMgr.lastPopupWindow?.handleClose()
  world.advance(0.5)
  expect(world.need(`function${FunctionId.WORKSHOP}`).need(Button).interactable).toBe(true)
})

test('the back key closes the menu before it asks to leave', async () => {
  const { world } = await startLobby()
  world.tap('menu/icon')
  // The back key is pressed twice. The first press only closes the menu and leaves no pop-up, the
  // second brings up the question, hence false and then true.
  const steps = [0, 1].map(() => {
    GameCore.emit(GameCore.APP_EXIT)
    world.advance(0.5)
    return WinMgr.hasPopup
  })
  expect(steps).toEqual([false, true])
})

test('below its level an entry is dark and says when it opens', async () => {
  const { world } = await startLobby({ user: { level: 1, guide_step: 9999 } })
  expect(world.texts('modes/adventure')).toContain('20级解锁')
  // Below its level the entry's own button is off. The tap is answered by the lock, whose hit test
  // covers the whole entry, so its middle will do.
  const { x, y } = world.need('modes/adventure').toWorld(0, 0)
  input.down(x, y)
  input.up(x, y)
  world.steps(1)
  expect(world.texts('actionInfo')).toEqual(['20级解锁'])
})

test('a phone shows the picture of a locked button above its level, and in its old place once it opens', async () => {
  const { world } = await startLobby({ user: { level: 1, guide_step: 9999 } }, { touch: true, width: 2000 })
  const button = world.need(`function${FunctionId.SIGN_IN}`)
  const [picture, words] = ['picture', 'lockText'].map(name => button.find(name)!)
  // Measures from the middle of the picture down to the upper edge of the words, in world
  // coordinates, because the two have different parents and their own y values cannot be compared.
  const above = () => picture!.toWorld(0, 0).y - words!.toWorld(0, words!.height / 2).y
  expect(above()).toBeGreaterThan(10)
  button.need(BtnFunComp).unLock()
  // 12 is the height at which functionButton places the picture, so opening must undo both the
  // lift and any change of scale.
  expect([picture!.y, picture!.scale, words!.shown]).toEqual([12, 1, false])
})

test('after a lost connection the lobby shows what happened meanwhile', async () => {
  const { world, server } = await startLobby({ user: { level: 1, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const seen = () => [
    world.need('player/level').need(Label).text,
    world.need('trade/shop').need(Button).interactable,
    world.find('function1/warning') !== null,
  ]
  expect(seen()).toEqual(['1', false, false])
  // Makes the connection report a reconnect, so that the login below is handled as a return and
  // not as a first start.
  vi.spyOn(WebSocketMgr.instance, 'IsReconnect', 'get').mockReturnValue(true)
  GameCore.reLogin()
  clock('2026-01-06 12:00')
  const user = { user_id: 7, level: 30, guide_step: 9999, complete_info_time: 1 }
  server.tell(ProtoBufId.CMSG_CRESPLOGIN, { user })
  server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, {
    data_types: [gamedef.UserDataType.UDTBaseInfo, gamedef.UserDataType.UDTSignIn],
    user,
    sign_data: { sign_data: {} },
    is_finished: true,
  })
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
  // No time is advanced after the last message: the messages themselves must have brought level,
  // shop and red dot up to date.
  expect(seen()).toEqual(['30', true, true])
})

test('what a new day brings has its red dots while the lobby stays open', async () => {
  // Two seconds before midnight. The three seconds advanced below end on the next day, and the
  // sign-in of this evening keeps the first dots away until then.
  const evening = clock('2026-03-05 23:59:58')
  const { world, server } = await startLobby({
    user: { level: 40, guide_step: 9999 },
    sign_data: { sign_data: { last_sign_time: evening } },
  })
  GameCore.initGameTime(evening)
  // Stops the tick even if an expectation fails, so that it does not run on into the tests that
  // follow.
  onTestFinished(() => GameCore.stopGameTick())
  world.advance(1)
  WinMgr.clear()
  const dots = () => ['function1', 'function20', 'trade/shop'].map(name => world.find(`${name}/warning`) !== null)
  expect(dots()).toEqual([false, false, false])
  world.advance(3)
  const [login] = UserDataMgr.activityData.sevenLoginQuestIds
  for (const quest_id of [login, GameCore.globalData.SpecialShopQuestId]) {
    const status = gamedef.QuestStatus.QUEST_STATUS_COMPLETE
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA, { quest_datas: { quest_id, status } })
  }
  expect(dots()).toEqual([true, true, true])
})

test('red dots of cards and of the ladder follow the server without their windows', async () => {
  const ladder_type = gameconf.LadderType.LT1V1
  const quests = [{ hero_id: 1, status: gamedef.LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_COMPLETE }]
  const { world, server } = await startLobby({
    ...everybody,
    ladder_hero_daily_quest_data: [{ ladder_type, quests }],
  })
  world.advance(1)
  WinMgr.clear()
  const dots = () => ['activities/function5', 'modes/ladder'].map(name => world.find(`${name}/warning`) !== null)
  expect(dots()).toEqual([false, true])
  server.tell(ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE, { week_card: { active_time: 1 } })
  // A full update without any quests empties the list, so the completed quest from the start is
  // gone and its dot with it.
  server.tell(ProtoBufId.CMSG_CNOTIFYLADDERHERODAILYQUESTUPDATE, { ladder_type, is_update_all: true })
  expect(dots()).toEqual([true, false])
})

test('events keep clear of the currencies, however wide the cameras at both edges are', async () => {
  const { world } = await startLobby(everybody, { touch: true, width: 2000 })
  world.advance(1)
  WinMgr.clear()
  // All icons are switched on, whether due or not, to make the row as long as it can get.
  for (const icon of world.need('activities').children) icon.active = true
  const edge = 131 * view.scale
  view.fit(view.pageWidth, view.pageHeight, { left: edge, top: 0, right: edge, bottom: 0 })
  world.advance(0.5)
  const icons = world.need('activities').children.filter(({ shown }) => shown)
  const gold = world.need('currencies/gold')
  const ends = Math.max(...icons.map(icon => icon.toWorld(icon.width / 2, 0).x))
  // The left edge of the gold is worked out from its anchor, as its origin need not lie in its
  // middle.
  expect(ends).toBeLessThan(gold.toWorld(-gold.width * gold.anchorX, 0).x)
})

test('an offer for this player only counts down and goes when it is over; one without an end stays', async () => {
  const { world, server } = await startLobby(everybody)
  world.advance(1)
  WinMgr.clear()
  const now = clock('2026-03-05 12:00')
  const icon = () => world.find(`activities/function${FunctionId.PUSH_NOTIFICATION_BUNDLE}`)
  // Gives the text of the countdown, which is empty for an offer without an end, and something
  // falsy that is not a string when the icon is not seen. The expectation below tells these apart
  // as endless and gone.
  const shown = () => icon()?.shown && icon()!.find('note')?.get(Label)?.text
  const offer = (end_time: number) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, {
      shop: { shop_type: gameconf.ShopType.STTriggerGift, shop_items: { 5: { left_count: 1, end_time } } },
    })
  const seen = [shown()]
  offer(now + 61)
  seen.push(shown())
  for (const left of [1, 0]) {
    // The clock is set by hand and one tick sent: with 1 second left the icon still reads
    // 00:00:01, with 0 left it is gone.
    GameCore.serverTimeStamp = now + 61 - left
    GameCore.emit(GameCore.SECOND_TICK)
    seen.push(shown())
  }
  offer(0)
  expect([...seen, shown()].map(text => text || (text === '' ? 'endless' : 'gone'))).toEqual([
    'gone',
    '00:01:01',
    '00:00:01',
    'gone',
    'endless',
  ])
})

test('a task with a button of its own brings it along, and takes it away again', async () => {
  const { world, server } = await startLobby(everybody)
  world.advance(1)
  WinMgr.clear()
  const id = QuestDataMgr.Quest_reward_tomorrow
  const isShown = () => world.texts('activities').includes('次日奖励')
  const seen = [isShown()]
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA, { quest_datas: { quest_id: id } })
  seen.push(isShown())
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [id] })
  expect([...seen, isShown()]).toEqual([false, true, false])
})

test('an offer comes up once, also for whoever went elsewhere before its turn', async () => {
  const { world, server } = await startLobby(everybody)
  world.advance(1)
  WinMgr.clear()
  const [id] = ShopDataMgr.getShopItemsByType(gameconf.ShopType.STTriggerGift)!
  server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, {
    shop: { shop_type: gameconf.ShopType.STTriggerGift, shop_items: { [id!]: { left_count: 1, end_time: 0 } } },
  })
  // One return to the lobby: tells whether the offer was open after a second, then closes it so
  // that the next call starts without it.
  const comesBack = () => {
    GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
    world.advance(1)
    const isOpen = WinMgr.isPopWin(WinMgr.ACTIVITYTIGGER)
    WinMgr.lastPopupWindow?.handleClose()
    world.advance(1)
    return isOpen
  }
  // The menu is opened right after the notice, with no time in between, so the offer has not had
  // its turn. It must still come at the next return, and only at that one.
  GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
  ;(GameCore.currentScene as LobbyScene).showMore()
  expect([comesBack(), comesBack()]).toEqual([true, false])
})

test('announcements are new until they have been read', async () => {
  const { world } = await startLobby(everybody)
  world.advance(1)
  WinMgr.clear()
  const dot = () => world.find('function3/warning') !== null
  expect(dot()).toBe(true)
  world.tap('function3')
  world.advance(0.5)
  for (const item of world.need('announceWin/list/content').children) world.tap(item)
  world.tap('announceWin/close')
  world.advance(0.5)
  expect(dot()).toBe(false)
})

test('what somebody just said is shown from its beginning for ten seconds, then the last lines again', async () => {
  const { world, server } = await startLobby(everybody, { touch: true, width: 2000 })
  world.advance(1)
  WinMgr.clear()
  const say = (length: number) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, {
      chat_message: { channel: 1, sender: { user_id: 5, nickname: '云' }, msg: '好'.repeat(length) },
    })
  const shown = () => ['news', 'lines'].filter(name => world.find(`social/chat/${name}`))
  // The text of a sticker is its number.
  server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, {
    chat_message: { channel: 5, sender: { user_id: 5 }, msg: '1001', content_type: ChatContentTypeSticker },
  })
  world.advance(0.1)
  // A sticker is not brought as news, since its bare number would say nothing to a reader.
  expect(shown()).toEqual(['lines'])
  say(25)
  world.advance(9)
  say(26)
  world.advance(9)
  const text = world.need('social/chat/news').getDeep(RichText)!.plain
  // The second message came at 9 seconds and is 9 seconds old now, so it still stands although the
  // first would be over. Of its 26 letters 25 are shown, then dots. Another 1.1 seconds make 10.1,
  // and the last lines return.
  expect([text, shown()]).toEqual([`【世界】云：${'好'.repeat(25)}...`, ['news']])
  world.advance(1.1)
  expect(shown()).toEqual(['lines'])
})

test.each([
  ['the chat', (world: World) => world.tap('social/chat')],
  ['a list of people', () => ViewUtil.showPrivateChatWin(5)],
])('who was written to during a battle sees so in the lobby until he reads it, by way of %s', async (_, read) => {
  const { world, server } = await startLobby(everybody, { touch: true, width: 2000 })
  world.advance(1)
  server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, {
    chat_message: {
      channel: gameconf.ChatChannelType.ChatChannelPrivate,
      sender: { user_id: 5 },
      receiver: { user_id: 7 },
      msg: '在吗',
    },
  })
  // The lobby is started anew after the message, so the mark has to come from what was kept and
  // not from the message arriving.
  scenes.run('lobbyscene')
  world.advance(1)
  WinMgr.clear()
  // The scene is looked up at each call, because a reference from before the restart would point
  // to the old lobby.
  const isMarked = () => (GameCore.currentScene as LobbyScene).newPrivateChat?.shown
  expect(isMarked()).toBe(true)
  read(world)
  world.advance(0.5)
  WinMgr.clear()
  world.advance(0.5)
  expect(isMarked()).toBe(false)
})

test('the chat lies in the shade of a window that shades all else', async () => {
  const { world } = await startLobby(everybody)
  world.advance(1)
  WinMgr.clear()
  // First whether the chat is there at all, then whether it is shaded, which shows as an opacity
  // below 255.
  const light = () => [world.need('social').shown, world.need('social').need(Opacity).value < 255]
  const seen = [light()]
  for (const key of [WinMgr.LADDERWIN, WinMgr.DeckWin] as const) {
    WinMgr.showWin(key, WinMgr.None)
    world.advance(1)
    seen.push(light())
  }
  // Closes only the upper of the two windows. The ladder stays open below it, and the chat must be
  // bright again as it was before.
  WinMgr.lastPopupWindow?.handleClose()
  world.advance(1)
  expect([...seen, light()]).toEqual([false, false, true, false].map(isShaded => [true, isShaded]))
})

test('one thing at a time shines for a newcomer: his journey, then the tickets that he holds, then a match', async () => {
  const where = () => scenes.root.find('focus')?.parent?.name
  // Counts only the dots whose mark is active, so 0 means that they are held back while the
  // journey shines.
  const dots = () => scenes.root.getDeep(FocusGuide)!.dots.filter(({ node }) => node.find('warning')?.active).length
  const first = await startLobby({ user: { level: 4, guide_step: 9999 } })
  first.world.advance(1)
  expect([where(), dots()]).toEqual([`function${FunctionId.RookieJourney}`, 0])
  const items = [new gamedef.Item({ item_id: 4777779, count: 5 })]
  const { world } = await startLobby({ user: { level: 6, guide_step: 9999 }, items })
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_xslc, 1, true)
  scenes.root.getDeep(FocusGuide)!.checkFocusGuide()
  world.advance(1)
  expect([where(), dots() > 0]).toEqual(['recruit', true])
  // No message takes the tickets away, so it is the visit to the recruits that lets the light move
  // on to the match.
  world.tap('trade/recruit')
  WinMgr.clear()
  scenes.root.getDeep(FocusGuide)!.checkFocusGuide()
  world.advance(1)
  expect(scenes.root.find('match')!.find('focus')).not.toBeNull()
})

test('once the newcomer’s gift is taken, the hint goes on to the next lesson', async () => {
  const { world } = await startLobby({ user: { level: 10, guide_step: 9999 } })
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_xslc, 1, true)
  const guide = scenes.root.getDeep(FocusGuide)!
  const complete = vi.spyOn(UserDataMgr.questData, 'questIsComplete')
  const isInPlace = (isComplete: boolean) => {
    // Every quest that is asked about gets the same answer. Complete puts the hint on the gift,
    // which can then be taken; not complete puts it on the normal entry.
    complete.mockReturnValue(isComplete)
    guide.checkFocusGuide()
    world.advance(1)
    return scenes.root.find('guideHint')?.parent === (isComplete ? guide.newBeegiftNode : guide.entryNormalNode)
  }
  expect([isInPlace(true), isInPlace(false)]).toEqual([true, true])
})
