/*
 * Plays the battle pass through a started lobby and a fake server: the tests tap nodes, feed in
 * server messages, and then read the texts, nodes and requests that result. Nearly all of them
 * begin with show, which logs a player in and opens the pass window. Time moves on when
 * world.advance is called, so a test steps it after a tap or message before it reads what the
 * window made of it.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Sprite } from '#engine'
import { QuestRow } from '#features/quest/pieces/QuestRow'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { CountSelect } from '#ui/controls/choices/CountSelect'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { WinMgr } from '#ui/windows/WinMgr'
import { BattlepassLevelItem } from './levels/BattlepassLevelItem'

const { COMMON, ALL } = cmsg.CReqBattlePassGetReward.GetType
const { QUEST_STATUS_COMPLETE: complete, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
/**
 * Item ids from the item table: owning the first opens the advanced row, and the second is what
 * the shop of the pass is paid with.
 */
const pass = 10016
const coin = 10014

interface Player {
  level?: number
  exp?: number
  claimed?: number
  items?: Record<number, number>
  diamonds?: number
  quests?: Init<gamedef.QuestData>[]
  now?: string
}

/**
 * Logs in a player of season 3 and opens the pass. Unless told otherwise he has level 5, no
 * claimed rewards, no items and no diamonds, and 200 experience counted for this week.
 */
async function show({ level = 5, exp = 440, claimed = 0, items = {}, diamonds = 0, quests, now }: Player = {}) {
  clock(now ?? '2026-06-01 12:00')
  // Marks levels 1 to claimed as taken in the common row alone: claimed 3 gives keys 1, 2 and 3
  // with a reward_time. The advanced rewards of these levels stay untaken.
  const rewards = Object.fromEntries(Array.from({ length: claimed }, (_, i) => [i + 1, { reward_time: 1 }]))
  const { world, server } = await startLobby({
    user: { level: 20, guide_step: 9999, currency: { [gameconf.CurrencyType.CURTDiamond]: diamonds } },
    battle_pass: { season_id: 3, level, exp, rewards, week_exp: { total_exp: 200 } },
    items: Object.entries(items).map(([id, count]) => ({ item_id: Number(id), count })),
    quests,
  })
  // Set once more after the login, so that the window opens at exactly this time.
  clock(now ?? '2026-06-01 12:00')
  WinMgr.clear()
  WinMgr.showWin(WinMgr.BATTLEPASS)
  world.advance(1)
  // Reads the log of the server afresh on every call, so results grow as the test goes on.
  const sent = (name: string) => server.sent.filter(each => each.name === name).map(({ message }) => message)
  /** Levels whose upper or lower reward can be taken. */
  const due = (row: 'common' | 'advanced') =>
    world
      .need('levels/content')
      .children.filter(cell => cell.child(row)!.child('ready')!.active)
      .map(cell => cell.need(BattlepassLevelItem).levelData?.Level)
  return { world, server, sent, due }
}

// With levels 1 to 3 claimed out of 5, levels 4 and 5 wait. Touching one level asks for COMMON at
// that level, while the button for all asks for ALL up to the current level.
test('reached levels can be taken one by one or together; the advanced pass opens its row at once', async () => {
  const { world, server, sent, due } = await show({ claimed: 3 })
  expect([due('common'), due('advanced')]).toEqual([[4, 5], []])
  // Children count from 0, so this is the cell of level 4.
  const cell = world.need('levels/content').children[3]!
  world.tap(cell)
  world.tap('levelInfo/getAll')
  expect(sent('CReqBattlePassGetReward')).toMatchObject([
    { level: 4, get_type: COMMON },
    { level: 5, get_type: ALL },
  ])
  const reward_time = 1
  server.tell(ProtoBufId.CMSG_CRESPBATTLEPASSGETREWARD, { rewards: { 4: { reward_time }, 5: { reward_time } } })
  world.advance(0.1)
  expect(due('common')).toEqual([])
  // A tap on a disabled button throws, which is how these tests see that nothing is left to take.
  expect(() => world.tap('levelInfo/getAll')).toThrow('off')
  // Gaining the pass item is enough. None of the advanced rewards was taken, so all five reached
  // levels light up, including those whose common reward is gone.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: pass, count: 1 }] })
  world.advance(0.1)
  expect(due('advanced')).toEqual([1, 2, 3, 4, 5])
  expect(world.find('battlepassWin/buyAdvance')).toBeNull()
})

test('on a phone a touch of a level takes what waits there, and does nothing besides', async () => {
  const { world, sent } = await show({ claimed: 3 })
  // Set before the window is opened anew, so that its cells are built and filled as on a phone.
  GameCore.isNative = true
  WinMgr.clear()
  WinMgr.showWin(WinMgr.BATTLEPASS)
  world.advance(1)
  const touch = (level: number) => {
    // The touch lands on the advanced tile, though at level 4 it is the common reward that waits.
    // A tip here would show that the tiles had not been switched off together.
    world.tap(world.need('levels/content').children[level - 1]!.child('advanced')!.child('item')!)
    world.advance(0.5)
    return [WinMgr.lastPopupName, sent('CReqBattlePassGetReward').length]
  }
  // Level 4 sends the one request and leaves the pass on top. Level 3 has nothing waiting, so it
  // opens the item info and the count of requests stays at 1.
  expect([touch(4), touch(3)]).toEqual([
    [WinMgr.BATTLEPASS, 1],
    [WinMgr.ItemInfoWin, 1],
  ])
})

// One second apart, on both sides of midnight, to pin down where the last day begins.
test.each([
  ['2026-12-30 23:59:59', false],
  ['2026-12-31 00:00:00', true],
])('at %s the gift of the last day is there: %s', async (now, isShown) => {
  await show({ now })
  expect(WinMgr.isPopWin(WinMgr.BPAdvanceRewardWin)).toBe(isShown)
})

// Level 20 is the last that still gets the offer. The experience keeps its default of 440 in both
// cases, so the level alone makes the difference.
test.each([
  [20, true],
  [21, false],
])('on the last day experience is offered at level %i: %s', async (level, isOffered) => {
  const { world } = await show({ now: '2026-12-31 00:00:00', level })
  expect(!!world.find('bpAdvanceRewardWin/gift')).toBe(isOffered)
})

test('the panel beside the track shows the great level after those that can be seen', async () => {
  const { world } = await show({ level: 1 })
  const panel = () => world.texts('featured')[0]
  const list = world.need('levels').need(ListViewCtrl)
  // The list is scrolled by index, which is level - 1. From level 9 on, level 10 is itself in
  // view, so the panel has moved on to 20.
  const seen = [1, 9, 46].map(level => {
    list.scrollToIndex(level - 1, 0.1)
    world.advance(0.3)
    return panel()
  })
  expect(seen).toEqual(['10级', '20级', '50级'])
})

test('the track opens with whole columns, two levels before that of the player', async () => {
  const { world } = await show({ level: 12 })
  const { offset } = world.need('levels').need(ListViewCtrl).scrollView
  // Column 9 is that of level 10, two before level 12, and a column is 128 wide. An offset that is
  // a multiple of 128 leaves no column cut at the left edge.
  expect(offset.x).toBeCloseTo(9 * 128)
})

test('a ring that can be won is seen round the head of the player', async () => {
  const { world } = await show({ level: 5 })
  expect(world.texts('featured')).toContain('头像框：赤日')
  expect(world.need('portrait/head').need(Sprite).picture).toContain('avatar')
})

test('without a season the window says so', async () => {
  const { world, server } = await show()
  // A battle pass without a season id stands for the time between seasons. The window stays open
  // and changes its content, and the next message with season 4 brings the levels back without
  // reopening it.
  server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, { data_types: [gamedef.UserDataType.UDTBattlePass], battle_pass: {} })
  world.advance(0.2)
  expect(world.find('seasonOver')).toBeTruthy()
  expect(world.find('levelInfo')).toBeNull()
  const battle_pass = { season_id: 4, level: 1 }
  server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, { data_types: [gamedef.UserDataType.UDTBattlePass], battle_pass })
  world.advance(0.2)
  expect(world.find('seasonOver')).toBeNull()
  expect(world.find('levelInfo')).toBeTruthy()
})

// Follows the two task tabs through the messages that change them: order of the rows, experience
// of the week and the count of repeated tasks.
test('tasks of the day and of this week, the finished ones first', async () => {
  const quest = (quest_id: number, status = open): Init<gamedef.QuestData> => ({ quest_id, status })
  const { world, server } = await show({
    quests: [quest(110), quest(111, complete), quest(112), quest(130), quest(134)],
    now: '2026-01-05 12:00',
  })
  world.tap('battlepassWin/tab_2')
  world.advance(1)
  const order = () => world.need('passTasks/tasks/content').children.map(row => row.need(QuestRow).questId)
  // Tasks 130 and 134 are missing because this tab holds the daily ones; 111 leads as the finished
  // one.
  expect(order()).toEqual([111, 110, 112])
  expect(world.texts('reset')).toEqual([])
  // Taking a task removes it from the quests and records it as rewarded. Its row must survive this
  // and keep its place, so the list is drawn from both sources.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [111] })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id: 111 } })
  world.advance(0.1)
  expect(order()).toEqual([111, 110, 112])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id: 112, status: complete })
  world.advance(0.1)
  // The newly finished 112 passes the taken 111, which in turn stays before the open 110.
  expect(order()).toEqual([112, 111, 110])
  world.tap('kinds/tab_8')
  world.advance(1)
  expect([world.texts('week'), world.texts('reset')]).toEqual([
    ['本周经验获取200/1600'],
    [words_ch.bp_weektask_rest_prompt],
  ])
  // The weekly experience arrives by two kinds of message, the user counter here and the battle
  // pass notice below. Both carry the new total, which replaces the old: 200, then 300, then 500.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERCOUNTER, {
    value: { [gamedef.UserCounterType.UCT_BATTLE_PASS_WEEK_EXP]: 300 },
  })
  world.advance(0.1)
  expect(world.texts('week')).toEqual(['本周经验获取300/1600'])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEBATTLEPASS, { data: { week_exp: { total_exp: 500 } } })
  world.advance(0.1)
  expect(world.texts('week')).toEqual(['本周经验获取500/1600'])
  // A task that comes again is open before its record is told.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id: 130, rewarded_count: 1 } })
  world.advance(0.1)
  expect(world.texts('passTasks/tasks').join()).toContain('上限1/3')
})

// All rewards up to level 5 are claimed, so on the first tab the button is off. On the task tab
// the same button takes the finished tasks instead.
test('beside finished tasks the button for all takes them, and then the levels that they brought', async () => {
  const quests = [110, 111].map(quest_id => ({ quest_id, status: complete }))
  const { world, server, sent } = await show({ claimed: 5, quests })
  expect(() => world.tap('levelInfo/getAll')).toThrow('off')
  world.tap('battlepassWin/tab_2')
  world.advance(1)
  world.tap('levelInfo/getAll')
  expect(sent('CReqMultiQuestReward')).toMatchObject([{ quest_ids: [110, 111] }])
  // The levels are not asked for yet, since the experience of the tasks has not arrived. The level
  // notice that follows sets off the second request.
  expect(sent('CReqBattlePassGetReward')).toEqual([])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEBATTLEPASSLEVELINFO, { level: 6, exp: 540 })
  expect(sent('CReqBattlePassGetReward')).toMatchObject([{ level: 6, get_type: ALL }])
})

// Taking tasks makes the window wait for a level to claim, and both cases check that this wait
// ends. In the first, the notice for level 5 uses it up, so level 6 comes too late. In the second,
// the week already stands at its limit of 1600, so there is no experience to wait for.
test.each([
  { when: 'long after the tasks were taken', weekExp: 200, levels: [5, 6] },
  { when: 'after tasks that could bring nothing in a full week', weekExp: 1600, levels: [6] },
])('a level that comes $when is not taken by itself', async ({ weekExp, levels }) => {
  const { world, server, sent } = await show({ claimed: 5, quests: [{ quest_id: 110, status: complete }] })
  const value = { [gamedef.UserCounterType.UCT_BATTLE_PASS_WEEK_EXP]: weekExp }
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERCOUNTER, { value })
  world.tap('battlepassWin/tab_2')
  world.advance(1)
  world.tap('levelInfo/getAll')
  // The experience fits the level, 450 for level 5 and 540 for level 6.
  for (const level of levels) server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEBATTLEPASSLEVELINFO, { level, exp: level * 90 })
  expect(sent('CReqBattlePassGetReward')).toEqual([])
})

test('the shop sells no more than the limit and the purse allow, and nothing that is locked', async () => {
  const { world, sent } = await show({ level: 12, items: { [coin]: 1000 } })
  world.tap('battlepassWin/tab_3')
  world.advance(1)
  world.tap('goods/good_65')
  const count = () => world.need('buying/countSelect').need(CountSelect)
  // A purse of 1000 at a price of 300 pays for three, with 100 left over.
  expect(count().max).toBe(3)
  count().num = 3
  world.tap('buying/buyBtn')
  world.advance(0.5)
  expect(world.texts('confirmWin').join()).toContain('确定消耗900通行币购买招募券* 3吗')
  world.tap('confirmWin/ok')
  expect(sent('CReqBuyShopItem')).toMatchObject([{ shop_id: 65, count: 3, price: 300, buy_param: coin }])
  world.advance(0.5)
  // The player has level 12 and this good opens at 20, so it can be chosen and looked at while its
  // buy button stays off.
  expect(world.texts('good_69')).toContain('通行证20级解锁')
  world.tap('goods/good_69')
  expect(() => world.tap('buying/buyBtn')).toThrow('off')
})

test('levels cost what the order costs', async () => {
  const { world, server, sent } = await show({ diamonds: 1500 })
  world.tap('levelInfo/buyLevels')
  world.advance(0.5)
  const picker = world.need('countSelector').need(CountSelect)
  // From level 5 up to the last level, 50, there are 45 to buy. The purse does not lower this
  // maximum; it is checked when the player buys.
  expect(picker.max).toBe(45)
  // 16 levels at 100 each cost 1600, more than the 1500 diamonds at hand, so a dialog about the
  // shortage appears. With 15 the price meets the purse exactly and the order goes out.
  picker.num = 16
  world.tap('bpBuyLevelWin/buy')
  world.advance(0.5)
  expect(world.texts('confirmWin').join()).toContain('不足')
  world.tap('confirmWin/cancel')
  world.advance(0.5)
  picker.num = 15
  expect(world.texts('bpBuyLevelWin/priceview')).toEqual(['1500/1500'])
  world.tap('bpBuyLevelWin/buy')
  expect(sent('CReqBuyShopItem')).toMatchObject([{ shop_id: 60, count: 15, price: 100 }])
  // After the answer to the order the player must find himself at the pass window.
  server.tell(ProtoBufId.CMSG_CRESPBUYSHOPITEM, { shop_id: 60 })
  world.advance(0.5)
  expect(WinMgr.isPopWin(WinMgr.BATTLEPASS)).toBe(true)
})

test('who owns the god of the season reads that another one comes, until he has taken the reward', async () => {
  const { world, server } = await show({ level: 30 })
  // The caption follows a message on a later frame, hence the step before reading it.
  const caption = () => {
    world.advance(0.1)
    return world.texts('showcase/caption')
  }
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: 10 }] })
  expect(caption()).toEqual(['已拥有，30级换一位新神灵'])
  // Both times are set, so the common and the advanced reward of level 30 count as taken, and the
  // caption no longer promises another god.
  const rewards = { 30: { reward_time: 1, advance_reward_time: 1 } }
  server.tell(ProtoBufId.CMSG_CRESPBATTLEPASSGETREWARD, { rewards })
  expect(caption()).toEqual(['赛季典藏 · 30级'])
})

// The columns are the name of the case, the button that leads there, and the picture to tap. An
// empty way means that the picture is on the pass window itself.
test.each([
  ['the pass', '', 'god/picture'],
  ['the preview', 'stage/preview', 'bpAdvanceRewardWin/god'],
  ['the offers', 'stage/buyAdvance', 'bpBuyAdvanceWin/god'],
])('%s tells of the god of the season', async (_, way, god) => {
  const { world } = await show()
  if (way) world.tap(way)
  world.advance(0.5)
  world.tap(god)
  world.advance(0.5)
  expect(WinMgr.isPopWin(WinMgr.HEROINFO)).toBe(true)
})
