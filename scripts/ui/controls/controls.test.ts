/*
 * Drives controls, lists, quest chests and screen margins the way a player would, and checks what
 * they show, emit and request. A test starts a world, puts a component on the scene root, then
 * taps, drags or types and moves time on by hand. Requests to the server are either replaced by
 * spies or answered by a message the test sends itself. Events are gathered in arrays from the
 * moment hear is called, so what was emitted earlier does not count.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import {
  Align,
  Awaited,
  assets,
  type Component,
  input,
  label,
  loop,
  node,
  richText,
  Sprite,
  scenes,
  sprite,
  Toggle,
  toggle,
} from '#engine'
import { collectionChests } from '#features/collection/chests.pieces'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestRewards } from '#features/quest/rewards/QuestRewards'
import { RewardItemComp } from '#features/quest/rewards/RewardItemComp'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { start } from '#test/harness'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { LayoutComp } from '#ui/lists/LayoutComp'
import { SelectContrl } from '#ui/lists/SelectContrl'
import { SelectContrlItem } from '#ui/lists/SelectContrlItem'
import { comboBox, countSelect, gameSlider, itemSlider, switchButton } from '#ui/look/controls'
import { inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { WidgetPlatform } from '#ui/screen/WidgetPlatform'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { ClickComponet } from './buttons/ClickComponet'
import { LabelSizeChangeComponent } from './labels/LabelSizeChangeComponent'
import { RichtextComp } from './labels/RichtextComp'

/**
 * Returns what it was given, so that a component can be made, shown and kept in one expression.
 */
const show = <C extends Component>(made: C): C => {
  scenes.root.addChild(made.node)
  return made
}

/** What the node tells about itself from now on. */
function hear(source: Component, event: string): unknown[] {
  const heard: unknown[] = []
  // An event without a value adds undefined, so the length still counts how often it came.
  source.node.on(event, value => heard.push(value))
  return heard
}

test.each([
  ['12', 12],
  ['250', 99],
  ['0', 1],
  ['abc', 5],
  ['', 5],
])('typing "%s" picks %i', async (written, picked) => {
  const world = await startWidgets()
  const picker = show(countSelect('count'))
  Object.assign(picker, { max: 99, num: 5, numStep: 10 })
  const told = hear(picker, 'valueChanged')
  world.type('count/count', written)
  // 250 is cut to the maximum of 99 and 0 is raised to 1. Text that is no number puts the 5 back
  // into the field, and as the number has not changed, no event is expected.
  expect([picker.num, picker.countInput.text, told]).toEqual([picked, String(picked), picked === 5 ? [] : [picked]])
})

test('the edge of a field is lit while the player writes', async () => {
  const world = await startWidgets()
  const { field, edit } = inputField('name')
  scenes.root.addChild(field)
  const edge = () => field.find('frame')!.need(Sprite).picture
  world.tap('name')
  // Read before finished() is called, as that turns the picture back.
  const written = edge()
  edit.finished()
  expect([written, edge()]).toEqual(['kit/edit_on', 'kit/edit'])
})

test('a picker stops at its bounds, and is off when there is nothing to pick', async () => {
  const world = await startWidgets()
  const picker = show(countSelect('count'))
  Object.assign(picker, { max: 12, num: 5, numStep: 10 })
  const clicks = vi.spyOn(AudioMgr.inst, 'playClick')
  world.tap('count/addStep')
  // A step of 10 from 5 would give 15, so it ends at the maximum of 12.
  expect([picker.num, clicks.mock.calls.length]).toEqual([12, 1])
  // At a bound the buttons that lead beyond it are off, and tapping a button that is off throws
  // here.
  for (const more of ['add', 'addStep', 'max']) expect(() => world.tap(`count/${more}`)).toThrow('off')
  world.tap('count/min')
  expect(picker.num).toBe(1)
  for (const less of ['reduce', 'reduceStep', 'min']) expect(() => world.tap(`count/${less}`)).toThrow('off')
  const told = hear(picker, 'valueChanged')
  picker.max = 1
  // With a maximum of 1 nothing is left to choose, so the field can't be written in. The number
  // was 1 before, which is why nothing is told.
  expect([picker.countInput.readOnly, told]).toEqual([true, []])
})

test('what asks for something that is had once rests until the answer, and shows it only if that takes long', async () => {
  const world = await startWidgets()
  const buy = show(commonButton('buy', { click: () => WebSocketMgr.instance.ReqQuestReward(31) }))
  const clicks = vi.spyOn(AudioMgr.inst, 'playClick')
  // Moves time on first, then tells whether the button takes taps and whether the sign for waiting
  // is on it.
  const seen = (seconds: number) => {
    world.advance(seconds)
    return [buy.takesTaps, !!world.find('buy/waitingSign')]
  }
  const answer = () => GameSocket.last.tell(ProtoBufId.CMSG_CRESPQUESTREWARD)
  world.tap('buy')
  // The button rests at once, but after 0.2 s there is no sign yet, so a quick answer causes no
  // flicker.
  expect([seen(0.2), clicks.mock.calls.length]).toEqual([[false, false], 1])
  answer()
  expect(seen(1)).toEqual([true, false])
  world.tap('buy')
  // Whatever its window finds out meanwhile
  buy.interactable = true
  // Setting interactable during the wait must not let a second request out: the button still takes
  // no taps, and after a second the sign is there.
  expect(seen(1)).toEqual([false, true])
  answer()
  expect(seen(0.1)).toEqual([true, false])
})

test('who agrees to a question that closes sees there that he has to wait', async () => {
  const { world, server } = await startLobby()
  WinMgr.clear()
  WinMgr.ask('?', () => WebSocketMgr.instance.ReqQuestReward(31))
  world.advance(0.5)
  world.tap('confirmWin/ok')
  world.advance(1)
  // The question is gone before the answer comes, so the sign is looked for in the whole scene and
  // not below the window.
  expect([WinMgr.hasPopup, !!world.find('waitingSign')]).toEqual([false, true])
  server.tell(ProtoBufId.CMSG_CRESPQUESTREWARD)
  world.advance(0.1)
  expect(world.find('waitingSign')).toBeNull()
})

test('a confirmed question stays on the screen until the answer, and takes no taps', async () => {
  const { world, server } = await startLobby()
  WinMgr.clear()
  // The callback given to whenSeen never runs here, which holds the state between the tap and the
  // moment its result is seen.
  const whenSeen = vi.spyOn(loop, 'whenSeen').mockReturnValue()
  onTestFinished(() => whenSeen.mockRestore())
  show(commonButton('buy', { click: () => WinMgr.ask('?', () => WebSocketMgr.instance.ReqQuestReward(31)) }))
  world.tap('buy')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  // Asks what a touch at this point would hit. A node without Awaited, or no late one, counts as
  // not kept.
  const keeps = () => input.at(0, 0).get(Awaited)?.isLate ?? false
  // The question no longer counts as a popup although something in its place still catches the
  // touches.
  expect([WinMgr.hasPopup, keeps()]).toEqual([false, true])
  server.tell(ProtoBufId.CMSG_CRESPQUESTREWARD)
  world.advance(0.1)
  expect(keeps()).toBe(false)
})

test('a drop-down opens at its title and closes wherever the next touch ends', async () => {
  const world = await startWidgets()
  const combo = comboBox('quality')
  const told = hear(combo, 'selectedChanged')
  show(combo)
  combo.init(
    '',
    [3, 7, 9].map(value => ({ label: `第${value}级`, value })),
    3,
  )
  // Choosing the first value in init is told as well, because hear was called before it.
  expect([told, combo.selectedLabel.text]).toEqual([[3], '  第3级'])
  const isOpen = () => combo.box.shown
  world.tap(combo.node)
  expect([isOpen(), combo.box.height]).toEqual([true, 126])
  // The touch starts on a row but ends 300 to the side: the box closes and the choice stays at 3.
  world.drag('quality/row_1', 300, 0)
  expect([isOpen(), told]).toEqual([false, [3]])
  world.tap(combo.node)
  world.tap('quality/row_1')
  expect([isOpen(), combo.selectedValue, told]).toEqual([false, 7, [3, 7]])
  world.tap(combo.node)
  // The second tap on the title closes the box again without choosing anything.
  world.tap(combo.node)
  expect([isOpen(), told]).toEqual([false, [3, 7]])
})

test('on phones the rows of a drop-down are as high as a thumb needs, unless there are too many for the screen', async () => {
  const world = await startWidgets()
  const before = GameCore.isNative
  GameCore.isNative = true
  // The flag is shared by all tests in this file, so it is put back even if an expectation fails.
  onTestFinished(() => void (GameCore.isNative = before))
  const heights = [3, 9, 30].map(count => {
    const combo = comboBox('land', { y: 400 })
    show(combo)
    combo.init(
      '',
      Array.from({ length: count }, (_, value) => ({ label: `${value}`, value })),
    )
    world.tap(combo.node)
    const { height } = world.need('land/row_2')
    // Removed before the next one is made, as all three have the same name and would be found by
    // the same path.
    combo.node.destroy()
    return height
  })
  // Nine rows of 90 take 810. Thirty rows would have to be 27 high to fit into the same space, but
  // they stay at 40, where they can still be hit.
  expect(heights).toEqual([100, 90, 40])
})

test.each([
  { held: 0.2, long: 0 },
  { held: 0.5, long: 1 },
])('a press of $held s', async ({ held, long }) => {
  const world = await start()
  const press = show(sprite('press', { w: 100, h: 100 }).node.add(ClickComponet))
  const heard = { LongPress: vi.fn(), endCallback: vi.fn() }
  // The mocks take the place of the component's own callbacks, so they must be there before the
  // press.
  Object.assign(press, heard)
  // A drag over no distance is a press held for that many seconds.
  world.drag('press', 0, 0, held)
  // The end of the press is told in both cases, the long press only for the one of 0.5 s.
  expect([heard.LongPress.mock.calls.length, heard.endCallback.mock.calls.length]).toEqual([long, 1])
})

test('a slider fills up to its handle and tells only what the player does', async () => {
  const world = await startWidgets()
  const volume = show(gameSlider('volume', { w: 300 }))
  const told = hear(volume, 'onSlide')
  volume.value = 0.5
  // Setting the value moves the fill to half of 300 but tells nothing.
  expect([volume.fill.width, told.length]).toEqual([150, 0])
  world.drag('volume', 75, 0)
  // 75 of 300 is a quarter, so 0.5 becomes 0.75 and the fill 225.
  expect([volume.value, volume.fill.width, told.length > 0]).toEqual([0.75, 225, true])
  volume.interactable = false
  world.drag('volume', -75, 0)
  // The drag back has no effect while the slider is off.
  expect([volume.value, volume.handle.need(Sprite).grey]).toEqual([0.75, true])
})

test('the knob of a switch lies on the state that holds', async () => {
  const world = await startWidgets()
  const music = show(switchButton('music', '开启', '关闭'))
  // On, off and on again covers the move in both directions; on is the left side, where x is
  // negative.
  const sides = [true, false, true].map(isOpen => {
    music.isOpen = isOpen
    world.steps(1)
    return Math.sign(music.triggerIcon.x)
  })
  expect(sides).toEqual([-1, 1, -1])
})

test.each([6, 30])('a strip of %i items turns its pages up to both ends', async count => {
  await startWidgets()
  const strip = show(itemSlider('flags', { w: 300 }))
  strip.setItems(Array.from({ length: count }, () => ({ Id: 10017, Count: 1 })))
  // As many clicks as there are items are more than enough to reach the end, so this also shows
  // that further ones do not push the strip past it.
  for (let i = 0; i < count; i++) strip.clickNext()
  expect(strip.itemContent.x + strip.itemContent.width).toBeCloseTo(300) // the last one is whole
  for (let i = 0; i < count; i++) strip.clickPrev()
  expect(strip.itemContent.x).toBeCloseTo(0)
})

test.each([
  { touch: true, inBattle: false, more: 4, bold: false },
  { touch: true, inBattle: true, more: 0, bold: false },
  { touch: false, inBattle: false, more: 0, bold: true },
])('texts are larger on phones, once: $touch, only in battles: $inBattle', async ({ touch, inBattle, more, bold }) => {
  await startWidgets(undefined, { touch })
  const text = show(label('text', { size: 20, bold: true }))
  // Noted before the change, as the label's own line height is what the result is compared with.
  const leading = text.lineHeight
  const larger = text.node.add(LabelSizeChangeComponent, { addFontSize: 4, isGameOnlyEffective: inBattle })
  larger.setFont()
  // The second call must change nothing: the size is 24 after both, not 28.
  larger.setFont()
  // On phones bold follows isBlack, which is false by default. That happens before the check for a
  // battle, so the second case loses its bold without growing.
  expect([text.size - 20, text.lineHeight - leading, text.bold]).toEqual([more, more, bold])
})

test('a layout keeps its items for the next list', async () => {
  await startWidgets()
  const list = show(node('list').add(LayoutComp, { mTemplateItem: 'prefabs/common/item' }))
  const records = [1, 2, 3, 4, 5, 6, 7, 8].map(count => ({ item_id: 10017, count }))
  list.initLayout(records)
  // A copy, so that the comparison below is with the nodes of the first list, whatever the layout
  // does to its children.
  const made = [...list.node.children]
  list.initLayout(records.slice(3))
  expect(list.node.children).toEqual(made)
  // Five records for eight nodes: three nodes are switched off instead of destroyed, and the
  // others show the new counts in order.
  expect(made.filter(({ active }) => active).map(item => item.need(ItemComp).itemCount)).toEqual([4, 5, 6, 7, 8])
})

test('a chest is opened when it is ready, and shows its contents before', async () => {
  const [id] = QuestDataMgr.DAILY_SCORE_QUESTIds
  await startWidgets({ quests: [{ quest_id: id }] })
  const asked = vi.spyOn(WebSocketMgr.instance, 'ReqQuestReward').mockReturnValue()
  const shown = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const box = show(createPrefabNode('prefabs/common/rewardItem')!.need(RewardItemComp))
  box.questId = id!
  box.getReward()
  // While the quest is not complete, the same call opens a window and sends no request.
  expect([asked.mock.calls.length, shown.mock.calls.length]).toEqual([0, 1])
  const { QUEST_STATUS_COMPLETE: status } = gamedef.QuestStatus
  UserDataMgr.questData.updateQuestStatu({ quest_id: id!, status, complete_status_set_time: 1 })
  box.udpateView()
  // Called twice to show that a repeated update does not add a second picture to the icon.
  box.udpateView()
  expect([box.node.need(Sprite).picture, box.rewardIcon.node.children.length]).toEqual(['base/baseui/bg_reward2', 1])
  box.getReward()
  expect(asked).toHaveBeenCalledTimes(1)
})

test.each([
  { count: 1, places: [0], track: false },
  { count: 2, places: [-69, 68], track: true },
  { count: 3, places: [-137, 0, 137], track: true },
])('$count chests in a row', async ({ count, places, track: shown }) => {
  await startWidgets()
  const track = node('track')
  const rewards = show(node('chests', {}, track).add(QuestRewards, { isVertical: false, track, fill: node('fill') }))
  rewards.questIds = QuestDataMgr.DAILY_SCORE_QUESTIds.slice(0, count)
  // Neighbours are 137 apart and the row is centred on 0. Two chests would lie at 68.5 to each
  // side, which becomes -69 and 68. The track is a child of the same node and has to be left out.
  expect(rewards.node.children.filter(child => child !== track).map(({ x }) => x)).toEqual(places)
  expect(track.active).toBe(shown)
})

test('the way to the chests fills up to the last one that is ready, also later', async () => {
  const ids = QuestDataMgr.DAILY_SCORE_QUESTIds.slice(0, 3)
  const { QUEST_STATUS_COMPLETE: status } = gamedef.QuestStatus
  await startWidgets({ quests: [{ quest_id: ids[0], status }, { quest_id: ids[1] }, { quest_id: ids[2] }] })
  const rewards = show(collectionChests(0, 0))
  const { fill } = rewards
  rewards.questIds = ids
  // Only the first chest is ready, so the way from the first to the last ready one has no length.
  expect(fill.active).toBe(false)
  // The third becomes ready while the second is not; the fill reaches over the gap to the last
  // ready one.
  UserDataMgr.questData.updateQuestStatu({ quest_id: ids[2]!, status, complete_status_set_time: 1 })
  rewards.updateView()
  expect(fill.active).toBe(true)
  // Both ends of the fill are converted to the coordinates of the row, where the outer chests lie
  // at -137 and 137.
  const ends = [0, fill.width].map(x => rewards.node.toLocal(fill.toWorld(x, 0).x, 0).x)
  expect(ends).toEqual([-137, 137])
})

// The second part of the parameter is the team and the third the table. A part that is missing, 0,
// negative or not whole counts as not given.
test.each([
  { param: '1|5|0', team: 5, table: undefined },
  { param: '1|0|6', team: undefined, table: 6 },
  { param: '1', team: undefined, table: undefined },
  { param: '1|-5|6.5', team: undefined, table: undefined },
])('an invitation with $param', async ({ param, team, table }) => {
  await startWidgets()
  const joined = vi.spyOn(WebSocketMgr.instance, 'ReqJoin').mockReturnValue()
  const seated = vi.spyOn(WebSocketMgr.instance, 'ReqJoinTable').mockReturnValue()
  TableDataMgr.instance.clear()
  const text = richText('text')
  show(text.node.add(RichtextComp))
  const tap = (click: string) => text.onLink?.(click, param, null as never)
  tap('joinHander')
  // Objects have members of these names anyway; a link that names one of them must pass without an
  // error.
  for (const other of ['onLoad', 'constructor', 'toString']) tap(other)
  // No call at all and a call without a first argument both read as undefined here.
  expect([joined.mock.calls[0]?.[0], seated.mock.calls[0]?.[0]]).toEqual([team, table])
})

test('on a long phone the edges move inwards, once, and back in a shorter window', async () => {
  const world = await startWidgets(undefined, { touch: true, width: 2400, height: 1080 })
  const place = (name: string, margins: Partial<Align>) => {
    const made = label(name, {}).node
    made.add(Align, margins)
    return made
  }
  const [left, both, kept] = [place('a', { left: 5 }), place('b', { left: 5, right: 5 }), place('c', { left: 5 })]
  const within = left.addChild(place('within', { left: 7 }))
  // A page within a window is a screen itself.
  const page = place('page', { left: 0, right: 0 })
  const onPage = page.addChild(place('onPage', { left: 5 }))
  page.add(NotchScreenAdapter, { notChangeNode: [page] })
  const desktopMargins = node('d', {})
  const platform = desktopMargins.add(WidgetPlatform, { left: 10, right: 0, leftPc: 3 })
  show(node('screen', {}, left, both, kept, page).add(NotchScreenAdapter, { notChangeNode: [kept] }))
  scenes.root.addChild(desktopMargins)
  const margins = () => [left, both, kept, within, page, onPage].map(one => one.need(Align).left)
  // A margin on one side grows by 45, but with both sides set by only 15. The excepted node keeps
  // its 5, and one inside a moved node keeps its 7, as its parent has moved already. What lies on
  // the page is moved by the page's own adapter and not a second time by the outer one, which
  // would give 95.
  expect(margins()).toEqual([50, 20, 5, 7, 0, 50])
  platform.updateRight(100)
  expect([platform.left, Math.round(platform.right!)]).toEqual([40, 190])
  const { view } = await import('#engine')
  view.fit(1600, 900)
  world.steps(1)
  // The first values come back exactly, so the adapter has to work from the margins it found and
  // not from those it has set.
  expect(margins()).toEqual([5, 5, 5, 7, 0, 5])
  // A device that tells how much its camera covers, and where.
  view.fit(2400, 1080, { left: 108, top: 0, right: 0, bottom: 0 })
  world.steps(1)
  // The left side now moves by 90, and a node with both sides set again by a third of that, 30.
  // Its right margin still grows by 15, although the device reports nothing covered there.
  expect([...margins(), both.need(Align).right]).toEqual([95, 35, 5, 7, 0, 95, 20])
})

test('a choice is told when a player makes it, not when code does', async () => {
  const world = await startWidgets()
  const build = () => {
    const made = toggle('choice', { w: 90, h: 40 }).node
    made.add(SelectContrlItem)
    return made
  }
  await new Promise<void>(done => {
    assets.serve({ folders: { choices: async () => ({ choice: build }) } })
    assets.loadDir('choices', () => done())
    // The folder's loader is asynchronous, so the frames that finish the loading are run only
    // after its promise has had time to resolve.
    setImmediate(() => world.steps(2))
  })
  const choices = show(node('channels').add(SelectContrl, { mPrefabItem: 'choice' }))
  const told = vi.fn()
  choices.createSelectItemByData(['世界', '公会', '好友'])
  choices.registerToggleSelectCallBack(told)
  choices.selectItemByIdx(0)
  // There are three items, so index 5 is out of range; it must neither throw nor be told.
  choices.selectItemByIdx(5)
  world.steps(1)
  world.tap('channels/SelectContrlItem2')
  // Exactly one call, with the text and the index of the tapped item; the two choices made by code
  // are missing from it.
  expect(told.mock.calls).toEqual([['好友', 2]])
  expect(choices.node.children.map(item => item.need(Toggle).checked)).toEqual([false, false, true])
  expect(choices.getCurSelectIdx()).toBe(2)
})
