/*
 * Drives a running lobby, or bare widgets, through simulated time and compares what is shown with
 * what the scene code promises: prompt lines, the loading overlay, the sign of silence, pages,
 * controls and links. A test starts its world, causes something through GameCore, WinMgr or a
 * component, lets seconds (`advance`) or frames (`steps`) pass, then reads texts and nodes back.
 * Those managers are shared, so tests that change their state directly put it back.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { FunctionId, LinkToType } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Component, Label, layout, node, Sprite, scenes, sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { start } from '#test/harness'
import { hear } from '#test/players/player'
import { startWidgets } from '#test/widgets'
import { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { PageComp } from '#ui/lists/PageComp'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { pressClose } from '#ui/windows/pressClose'
import { WinMgr } from '#ui/windows/WinMgr'
import { LabelInfo } from './LabelInfo'

/**
 * The id 7 comes back below as the room's host and as the partner of a chat, where it has to mean
 * the player himself.
 */
const player = { user: { user_id: 7, level: 30, guide_step: 9999 } }

/**
 * The second has to pass before the clearing, so that what the lobby opens or says on arrival is
 * gone, too. A line left over would take one of the two places and shift every list the tests
 * expect.
 */
async function quietLobby() {
  const running = await startLobby(player)
  running.world.advance(1)
  WinMgr.clear()
  GameCore.clearActionInfo()
  return running
}

/**
 * A component is updated only as part of the scene, so its node goes under the root. It returns
 * what it was given, so that making and showing fit into one expression.
 */
const show = <C extends Component>(made: C): C => {
  scenes.root.addChild(made.node)
  return made
}

// Prompt lines

test('two prompt lines at a time, each text once, and they leave after three seconds', async () => {
  const { world } = await quietLobby()
  const lines = () => world.texts('actionInfo')
  // The second 'one' equals the last content and is dropped. 'three' makes three lines, one more
  // than allowed, so 'one' leaves at once without fading.
  for (const text of ['one', 'one', 'two', 'three']) GameCore.addActionInfo(text)
  expect(lines()).toEqual(['two', 'three'])
  // Three seconds of countdown and thirty frames of fading fit into 3.6 seconds. Only then does
  // the countdown of the next line begin, so the lines leave one after the other.
  world.advance(3.6)
  expect(lines()).toEqual(['three'])
  world.advance(3.6)
  expect(lines()).toEqual([])
  // The last text may be repeated now, because the list became empty and forgot it.
  GameCore.addActionInfo('three')
  expect(lines()).toEqual(['three'])
  // As each turn does.
  GameCore.clearActionInfo()
  // Here the same text is still on show when the lines are cleared. If clearing did not forget it,
  // this call would be ignored and the list would stay empty.
  GameCore.addActionInfo('three')
  expect(lines()).toEqual(['three'])
})

test('a line that others pushed out is told in the next scene only while it is news', async () => {
  const { world } = await quietLobby()
  // Without waiting, all three records stand at frame 0, below 30, and are handed on. 'one' was
  // pushed out, so its frame stays 0 for good; after ten seconds it is gone only because the
  // records are dropped with the last line.
  for (const wait of [0, 10]) {
    for (const text of ['one', 'two', 'three']) GameCore.addActionInfo(text)
    world.advance(wait)
    GameCore.actionInfo!.clear()
    // `splice` also empties the shared list, so the second round does not find the lines of the
    // first.
    expect(GameCore.lastGameActionInfo.splice(0).map(({ content }) => content)).toEqual(
      wait ? [] : ['one', 'two', 'three'],
    )
  }
})

test('each change of the lines makes those that stay fade in again', async () => {
  const { world } = await quietLobby()
  // Height and light of each line, the oldest first.
  const lines = () => GameCore.actionInfo!.node.children.map(line => [line.y, line.need(LabelInfo).opacity.value])
  GameCore.addActionInfo('one')
  world.advance(1)
  const [[top]] = lines() as [[number, number]]
  GameCore.addActionInfo('two')
  // After one frame of thirty the light is 255 / 30 = 8.5, also for 'one', which had been fully
  // lit. 'two' starts a line's height below its place and has hardly risen.
  world.steps(1)
  expect(lines()).toEqual([
    [top, expect.toSatisfy(light => light < 20)],
    [expect.toSatisfy(y => y < top), expect.toSatisfy(light => light < 20)],
  ])
  world.advance(1)
  expect(lines()).toEqual([
    [top, 255],
    [138, 255],
  ])
})

// The loading overlay

test.each([
  { justClose: true, backToLobby: false, scene: [] },
  { justClose: false, backToLobby: true, scene: ['lobbyscene'] },
  { justClose: false, backToLobby: false, scene: ['loginscene'] },
])('waiting for nothing ends after ten seconds (just close: $justClose, lobby: $backToLobby)', async wait => {
  const { world } = await quietLobby()
  GameCore.showLoading(false, wait.backToLobby, '稍等', wait.justClose)
  // The dots change every sixth frame, so four samples six frames apart meet each count once. They
  // are sorted because it does not matter with which count the row begins.
  const dots = [0, 1, 2, 3].map(() => {
    world.steps(6)
    return world.texts('loadingView').join().match(/\.*$/)![0].length
  })
  expect([...dots].sort()).toEqual([0, 1, 2, 3])
  // Starting the lobby may have loaded scenes already; only what giving up asks for should count.
  vi.mocked(GameCore.loadScene).mockClear()
  world.advance(10.5)
  expect(world.find('loadingView')).toBeNull()
  expect(vi.mocked(GameCore.loadScene).mock.calls.flat()).toEqual(wait.scene)
})

test('a reconnection that takes too long is given up: the line must not open behind the login', async () => {
  const { world } = await quietLobby()
  WebSocketMgr.instance.Connect(true)
  GameCore.showLoading(true, false, '', false)
  world.advance(10.5)
  // The line has to be closed before the logout, or a late connection would log the player in
  // again.
  expect([WebSocketMgr.instance.Closed, WebSocketMgr.instance.Connectting]).toEqual([true, false])
  expect(world.texts('actionInfo')).toEqual([words_ch.reconnect_fail])
})

test('whoever comes back to a battle is not given up while its scene takes long to load', async () => {
  const { world } = await quietLobby()
  GameCore.showLoading(true, false, '', false)
  vi.mocked(GameCore.loadScene).mockClear()
  GameCore.isLoadingScene = true
  // The flag stops the countdown of every loading overlay, so it is reset even if an expectation
  // fails.
  onTestFinished(() => {
    GameCore.isLoadingScene = false
  })
  // Longer than the ten seconds allowed, but none of it is counted while a scene loads.
  world.advance(15)
  expect([world.find('loadingView')?.shown, vi.mocked(GameCore.loadScene).mock.calls]).toEqual([true, []])
})

test('a server that leaves everything unanswered is named for as long as it does', async () => {
  const { server, world } = await quietLobby()
  WebSocketMgr.instance.ReqHeartBeat()
  server.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
  WebSocketMgr.instance.doubt()
  world.advance(3.1)
  expect(world.texts('silenceSign')).toEqual([words_ch.line_silent])
  // No frame passes before the next check: the sign goes with the answer itself.
  server.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
  expect(world.find('silenceSign')).toBeNull()
})

// Pages over the scene

test('the key that goes back closes the page that lies over everything, each time', async () => {
  const { world } = await quietLobby()
  WinMgr.showWin(WinMgr.AnnounceWin)
  world.advance(1)
  // Closing only hides the page's node, and the second round opens that same node again. The
  // window beneath must survive both presses.
  for (const time of ['first', 'second']) {
    GameCore.currentScene!.openWeb('https://example.com/rules')
    world.steps(1)
    expect([time, pressClose(), world.find('webView'), WinMgr.lastPopupName]).toEqual([
      time,
      true,
      null,
      WinMgr.AnnounceWin,
    ])
  }
})

// Touches of the scene

test('every touch is answered where it ends; only one that hits nothing counts as a click beside', async () => {
  const { world } = await quietLobby()
  const beside = hear(GameCore.CANVANS_CLICK)
  // The effect listens in the capture phase and so sees a touch that the button then keeps from
  // the canvas.
  world.tap('function3')
  expect([beside.length, world.find('touchEffect')]).toEqual([0, expect.anything()])
})

// Tabs, dots, numbers, buttons, pictures

test('tabs lie below each other; the first is chosen at once, and again only by another one', async () => {
  const world = await startWidgets()
  const container = node('tabs')
  const tabs = container.add(TabGroup, { container, hotHeight: 80, hotWidth: 100, spacingy: 10, fontSize: 20 })
  const chosen: unknown[] = []
  // Listening starts before `init`, which already reports the first tab.
  container.on('onTabChanged', value => chosen.push(value))
  show(tabs)
  tabs.init(['a', 'b', 'c'].map((label, value) => ({ label, value })))
  // Each tab lies 90 below the one before: 80 of height and 10 of spacing.
  expect(['tab_0', 'tab_1', 'tab_2'].map(name => container.child(name)?.y)).toEqual([-50, -140, -230])
  world.tap('tab_0')
  world.tap('tab_2')
  expect(chosen).toEqual([0, 2])
})

test.each([
  { canLoop: true, after: 0 },
  { canLoop: false, after: 2 },
])('past the last page (loop: $canLoop) comes page $after', async ({ canLoop, after }) => {
  await startWidgets()
  const pages = show(layout('pages', {}).node.add(PageComp, { canLoop }))
  pages.max = 3
  // An index beyond the three pages must not spoil the steps that follow. From 2, the last page,
  // `next` goes to 0 or stays.
  pages.setPageIndex(5)
  pages.setPageIndex(2)
  pages.next()
  expect([pages.currentIndex, pages.node.children.length]).toEqual([after, 3])
})

test('numbers are made of digits around their middle', async () => {
  const world = await start()
  const number = show(node('number').add(NumLabel, { showZero: true }))
  number.num = 7
  world.steps(1)
  const digits = number.node.children
  expect(digits.map(({ x }) => x)).toEqual([-9, 8])
  expect(digits.map(digit => digit.need(Sprite).picture)).toEqual(['battle/hero/w_0', 'battle/hero/w_7'])
})

test('a button that is off from the start is grey, and has its own colour when it is on', async () => {
  await startWidgets()
  const labelNode = node('text').add(Label, { text: 'x', color: 0x123456 })
  const button = sprite('button', {}, labelNode).node.add(CommonBtn, { label: labelNode })
  // Set before the button enters the scene, so its own colour must be kept from before the
  // greying.
  button.interactable = false
  show(button)
  expect([button.node.need(Sprite).grey, labelNode.color]).toEqual([true, GameStyles.text_gray])
  button.interactable = true
  expect([button.node.need(Sprite).grey, labelNode.color]).toEqual([false, 0x123456])
})

test('the picture asked for last is the one that shows', async () => {
  await startWidgets()
  const picture = show(sprite('picture', { w: 10, h: 10 }).node.add(RuntimeImg))
  // Both are requested without a pause; the earlier one must not replace the later, whichever
  // arrives first.
  for (const id of [10017, 10061]) picture.load(`item/${id}`)
  expect([picture.spriteFrame?.path.endsWith('item/10061'), picture.node.active]).toEqual([true, true])
  picture.unLoad()
  expect([picture.spriteFrame, picture.node.active]).toEqual([null, false])
})

test('an animation hands over before it ends, and what was started last goes on', async () => {
  const world = await startWidgets()
  const spine = show(node('spine').add(RuntimeSpine))
  const said: string[] = []
  // Replaced before it can end, so its callback must stay silent.
  spine.loadAndPlay('UI/levelup/levelup', 'animation', false, () => said.push('overtaken'))
  spine.loadAndCrossPlay('UI/levelup/levelup', 'animation', false, true, () => said.push('handed over'))
  world.advance(3)
  expect(said).toEqual(['handed over'])
})

// Links and questions

test('a link to a feature that is locked says so and closes nothing', async () => {
  // Level 1 is below the level 6 that the expected line names.
  await startLobby({ user: { ...player.user, level: 1 } })
  WinMgr.showWin(WinMgr.AnnounceWin)
  const told = vi.spyOn(GameCore, 'addActionInfo')
  ViewUtil.linkTo([LinkToType.recruit, FunctionId.RECRUITMENT])
  // Nor does it cost a seat in a room.
  TableDataMgr.instance.tableId = 3
  ViewUtil.questLinkto([LinkToType.recruit])
  TableDataMgr.instance.clear()
  const line = [`${words_ch.funcLock}（6级开放）`]
  expect([told.mock.calls, WinMgr.isPopWin(WinMgr.AnnounceWin)]).toEqual([[line, line], true])
})

test('who hosts a room is asked before a link takes him away, and leaves it once', async () => {
  const { world } = await quietLobby()
  const table = TableDataMgr.instance
  table.tableInfo = new cmsg.CNotifyTableInfo({
    table_id: 3,
    game_mode: 7,
    host_user_id: 7,
    user_info: [{ user_info: { user_id: 7 } }],
  })
  // The request is only counted, not sent.
  const left = vi.spyOn(WebSocketMgr.instance, 'ReqLeaveTable').mockReturnValue()
  ViewUtil.questLinkto([LinkToType.recharge])
  world.advance(0.5)
  expect(world.texts('confirmWin').join()).toContain('您是房主，')
  world.tap('confirmWin/ok')
  world.advance(0.5)
  expect(left).toHaveBeenCalledTimes(1)
  table.clear()
})

test('nobody talks to himself', async () => {
  await quietLobby()
  const told = vi.spyOn(GameCore, 'addActionInfo')
  ViewUtil.showPrivateChatWin(7)
  expect(told).toHaveBeenCalledWith('不能和自己聊天')
})
