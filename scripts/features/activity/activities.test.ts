/*
 * Plays the activity windows in a lobby with a made-up server: enter sets the player, the clock
 * and the data, show opens a window, and the tests tap nodes, tell server messages and read texts
 * and sent requests. Time moves in two ways, which must not be confused: pass shifts the server's
 * time, while world.advance lets the scene run on. A window shows news from the server only after
 * one of them has let the world advance.
 */
import { expect, onTestFinished, test } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { ActSevenTaskItem } from './sevendays/ActSevenTaskItem'

const { QUEST_STATUS_COMPLETE: complete, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
const { STTriggerGift } = gameconf.ShopType
const { SBPTCurrency } = gameconf.ShopBuyPriceType
const { CURTDiamond } = gameconf.CurrencyType
/**
 * The id of the progress entry follows from the quest's: quest 270 has entry 2701. `at` is the
 * time of completion, in server seconds.
 */
const quest = (quest_id: number, status = open, count = 0, at = 0): Init<gamedef.QuestData> => ({
  quest_id,
  status,
  progress: [{ id: quest_id * 10 + 1, count }],
  complete_status_set_time: at,
})
/**
 * Quests whose reward has been taken once; the server lists them apart from the open ones.
 */
const paid = (...ids: number[]) => ids.map(quest_id => ({ quest_id, rewarded_count: 1 }))

async function enter(
  { user, ...data }: Init<cmsg.CNotifyUserData>,
  now = '2026-01-05 12:00',
  made = '2026-01-05 08:00',
  touch = false,
) {
  // clock sets the time and returns it in seconds. Here it gives the moment the account was made,
  // from which the tests for opening weeks and days count.
  const complete_info_time = clock(made)
  clock(now)
  // What a test names for the user comes last and wins over level 20 and the guide step.
  const player = { user: { level: 20, guide_step: 9999, complete_info_time, ...user }, ...data }
  const { world, server } = await startLobby(player, { touch })
  // Set once more, so that the test begins exactly at `now`, whatever the start of the lobby did
  // to the time.
  clock(now)
  // Takes away what the lobby may have opened by itself, or the checks of the last popup could
  // find the wrong window.
  WinMgr.clear()
  // Filters anew at each call, so the result holds what was sent up to then.
  const sent = (name: string) => server.sent.filter(each => each.name === name).map(({ message }) => message)
  const show = (key: WindowKey, ...args: unknown[]) => {
    WinMgr.showWin(key, WinMgr.None, ...(args as never))
    world.advance(1)
  }
  const pass = (seconds: number) => {
    // However many seconds pass, there is a single tick: pass(3 * daySeconds) jumps three days and
    // lets the windows look once.
    GameCore.serverTimeStamp += seconds
    GameCore.emit(GameCore.SECOND_TICK)
    world.advance(0.1)
  }
  return { world, server, sent, show, pass }
}

test('gifts of the first payment arrive after midnight, and all that came are taken with one request', async () => {
  const at = clock('2026-01-05 20:00')
  // All three are complete since the evening of the 5th, so what holds the third one back is the
  // date alone.
  const quests = [190, 191, 192].map(id => quest(id, complete, 1, at))
  const { world, server, sent, show, pass } = await enter({ quests }, '2026-01-06 23:59:59')
  show(WinMgr.ACTIVITYFIRSTCHARGE)
  for (let days = 0; days < 3; days++) {
    world.tap('actFirstChargeWin/charge')
    // An error leaves the gifts untaken, so the next round can ask for the same ones again.
    server.tell(ProtoBufId.CMSG_CRESPQUESTREWARD, { error_code: 10352 })
    pass(1)
    world.advance(0.5)
  }
  // The taps fall at 23:59:59, at midnight and one second later. At midnight itself gift 192 is
  // still missing; it joins in the third request.
  expect(sent('CReqMultiQuestReward')).toMatchObject([
    { quest_ids: [190, 191] },
    { quest_ids: [190, 191] },
    { quest_ids: [190, 191, 192] },
  ])
})

test('a touch on the god of a gift shows him, and takes nothing while the gift waits to be taken', async () => {
  const { world, server, sent, show, pass } = await enter({ quests: [quest(190)] }, undefined, undefined, true)
  show(WinMgr.ACTIVITYFIRSTCHARGE)
  const touchGod = () => {
    // The god lies deep inside the day's field, so this tap and the one on 'day1' can have
    // different effects.
    world.tap(world.need('day1/rewards').children[0]!.children[0]!)
    world.advance(0.5)
    return WinMgr.lastPopupName
  }
  expect(touchGod()).toBe(WinMgr.HEROINFO)
  WinMgr.closeWin()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id: 190, status: complete })
  world.advance(0.1)
  // The touch runs before the requests are read, as the list is evaluated from left to right. The
  // window on top is still the old one, and nothing was sent.
  expect([touchGod(), sent('CReqQuestReward')]).toEqual([WinMgr.ACTIVITYFIRSTCHARGE, []])
  world.tap('day1')
  // The answer takes its time.
  pass(2)
  // No answer has come, and the field stays off even after two seconds, so the reward is asked for
  // once.
  expect(() => world.tap('day1')).toThrow('is off')
  expect(sent('CReqQuestReward')).toMatchObject([{ quest_id: 190 }])
})

test('whoever has not paid yet is led to the diamonds', async () => {
  const { world, show } = await enter({ quests: [quest(190), quest(191), quest(192)] })
  show(WinMgr.ACTIVITYFIRSTCHARGE)
  world.tap('actFirstChargeWin/charge')
  world.advance(1)
  // The payment window replaces this one instead of lying over it.
  expect([WinMgr.isPopWin(WinMgr.RECHARGE), WinMgr.getWin(WinMgr.ACTIVITYFIRSTCHARGE)]).toEqual([true, null])
})

// For an account made on 5 January the later weeks open on the 11th, 18th and 25th. From the 10th
// that is tomorrow, 8 and 15 days; from the 11th, 7 and 14 days remain.
test.each([
  ['2026-01-10 12:00', 1, ['明日开启', '8天后开启', '15天后开启']],
  ['2026-01-11 12:00', 2, ['7天后开启', '14天后开启']],
  ['2026-02-03 12:00', 4, []],
])('on %s so many opening weeks are open: %i; others say when they will be', async (now, weeks, opens) => {
  const { world, show } = await enter({}, now)
  show(WinMgr.actKaifuWin)
  const locked = [1, 2, 3, 4].filter(week => world.find(`week${week}/lock`))
  // With one week open, slice(1) leaves weeks 2, 3 and 4 as the locked ones.
  expect(locked).toEqual([1, 2, 3, 4].slice(weeks))
  expect(locked.map(week => world.texts(`week${week}`).at(-1))).toEqual(opens)
})

test('a week begins while its window is open; what is done comes first, and stays there while one looks', async () => {
  // Of the three tasks 271 is done, 270 is under way and 272 has been taken, which is also the
  // order expected below.
  const rewarded_quests = paid(272)
  // The server also counts something else for the first task.
  const progress = [{ count: 9 }, { id: 2701, count: 3 }]
  const quests = [{ ...quest(270), progress }, quest(271, complete, 10), quest(279, complete, 120)]
  const { world, server, sent, show, pass } = await enter({ quests, rewarded_quests }, '2026-01-10 23:59:59')
  show(WinMgr.actKaifuWin)
  expect(world.find('week2/lock')).toBeTruthy()
  // From 23:59:59 to midnight: the week opens in the window that is already on the screen.
  pass(1)
  world.tap('weeks/week2')
  world.advance(1)
  // The tasks are told by two characters found in their names; other texts of the list drop out.
  const order = () => world.texts('actKaifuActiveWin/tasks').filter(text => /场|张/.test(text))
  expect(order()).toEqual(['铸造10张构筑卡', '完成15场对局', '竞技场获胜5场'])
  // The 3 comes from entry 2701; the 9 without an id must not be counted.
  expect(world.texts('actKaifuActiveWin/tasks')).toEqual(expect.arrayContaining(['3', '/15']))
  // The score is the progress of quest 279, which also stands for the last chest.
  expect(world.texts('lbScore')).toEqual(['120'])
  world.tap('actKaifuActiveWin/lastly')
  expect(sent('CReqQuestReward')).toMatchObject([{ quest_id: 279 }])
  // The server takes a quest out of the open ones and then reports it as rewarded. The row is now
  // a taken one but keeps its place, so the list does not jump under the player's finger.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [271] })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id: 271 } })
  world.advance(0.1)
  expect(order()).toEqual(['铸造10张构筑卡', '完成15场对局', '竞技场获胜5场'])
  // With the rewarded records gone too, nothing is known of 271 and 272, and their rows disappear.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { rewarded_quests: [271, 272] })
  world.advance(0.1)
  expect(order()).toEqual(['完成15场对局'])
})

// On 3 February the four weeks are open. The promise in the text and the name of the item in the
// chest are read side by side, so a change to one of them alone fails here.
test('the last chest of each opening week holds what the week promises', async () => {
  const { world, show } = await enter({}, '2026-02-03 12:00')
  show(WinMgr.actKaifuWin)
  const prizes = [1, 2, 3, 4].map(week => {
    world.tap(`weeks/week${week}`)
    world.advance(0.5)
    const prize = world.need('lastly').getDeep(ItemComp)!
    return [world.texts('richText').join(''), ItemDataMgr.getItemDataById(prize.itemId)!.Name]
  })
  expect(prizes).toEqual([
    ['完成周任务可领取随机超稀有神灵!', '诸神宝箱'],
    ['完成周任务可领取随机传说构筑卡!', '昊天镜'],
    ['完成周任务可领取随机SSR英灵!', '英灵卡：花木兰'],
    ['完成周任务可领取随机稀有材料!', '动态石'],
  ])
})

test('of the logins to come the next one is named; a touch on what it brings takes it once', async () => {
  // Quests 200 to 206 stand for the seven days; two are taken, so day 3 is the next.
  const rewarded_quests = paid(200, 201)
  const quests = [202, 203, 204, 205, 206].map(id => quest(id))
  const { world, server, sent, show } = await enter({ quests, rewarded_quests }, undefined, undefined, true)
  show(WinMgr.ACTIVITYSEVENSHOP)
  // Day 3 refers to tomorrow, while day 4 merely gives its number.
  expect([3, 4].map(day => world.texts(`day${day}`).at(-1))).toEqual([words_ch.click_tomorrow_reward, '登录第4天'])
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id: 202, status: complete })
  world.advance(0.1)
  expect(world.texts('day3')).toContain(words_ch.click_get_reward)
  world.tap('day3/rewards/slot/item')
  world.advance(0.5)
  expect(sent('CReqQuestReward')).toMatchObject([{ quest_id: 202 }])
  // The touch on the item took the reward and opened no window about the item.
  expect(WinMgr.lastPopupName).toBe(WinMgr.ACTIVITYSEVENSHOP)
})

// One case for each place that shows such a present. The quest is open at first, so the note can
// only come from what the player owns.
test.each([
  { of: 'the third login', id: 202, window: WinMgr.ACTIVITYSEVENSHOP, tab: 1, place: 'day3' },
  { of: 'the last login', id: 206, window: WinMgr.ACTIVITYSEVENSHOP, tab: 1, place: 'day7' },
  { of: 'two hundred points', id: 235, window: WinMgr.ACTIVITYSEVENSHOP, tab: 2, place: 'prize' },
  { of: 'the first payment', id: 190, window: WinMgr.ACTIVITYFIRSTCHARGE, tab: 0, place: 'day1' },
] as const)('the present of $of is another one for whoever has drawn it, until it is taken', async each => {
  const { id, window, tab, place } = each
  const reward = QuestDataMgr.getQuestData(id)!.Reward![0]!
  // The reward is an item, but owning is told by the card or hero it stands for, so that id is
  // what the server must send.
  const effect = ItemDataMgr.getItemEffectId(reward.Id)
  const { world, server, show, pass } = await enter({ quests: [quest(id)] })
  const isSaid = () => world.texts(place).some(text => text.includes('已拥有'))
  show(window, tab)
  const said = [isSaid()]
  // The third login brings a building card, the other three bring heroes.
  if (id === 202) server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEBUILDCARD, { build_cards: [{ card_id: effect }] })
  else server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: effect }] })
  pass(1)
  said.push(isSaid())
  // Both messages together make the quest a taken one; after that the note has to go, though the
  // card is still owned.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [id] })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: paid(id)[0]! })
  world.advance(0.1)
  said.push(isSaid())
  expect(said).toEqual([false, true, false])
})

// The account was made at 08:00, yet the second day begins at midnight, after 16 hours and not 24.
test('the second day of the first week opens at midnight', async () => {
  const { world, show, pass } = await enter({ quests: [quest(210), quest(213)] }, '2026-01-05 23:59:59')
  show(WinMgr.ACTIVITYSEVENSHOP, 2)
  expect(() => world.tap('days/day2')).toThrow('is off')
  pass(1)
  world.tap('days/day2')
  world.advance(1)
  // Reads the quest ids from the rows, which shows that the page has changed to the second day:
  // 213 is there and 210 is not.
  const rows = world.need('tasksPage/tasks/content').children.map(row => row.need(ActSevenTaskItem).questId)
  expect([world.find('days/day2/lock'), rows]).toEqual([null, [213]])
})

/**
 * The offers have to arrive before the window opens, since it chooses from them what to show.
 */
async function offer(shop_items: Record<number, Init<gamedef.PersonalShop.ShopItem>>) {
  const game = await enter({})
  game.server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, { shop: { shop_type: STTriggerGift, shop_items } })
  game.show(WinMgr.ACTIVITYTIGGER)
  return game
}

test('of several offers the first that is left is shown, until it is bought', async () => {
  // From 12:00 on the 5th to 18:00 on the 6th are 30 hours, shown as 30:00:00 without a day. enter
  // sets the clock back afterwards.
  const end_time = clock('2026-01-06 18:00')
  const { world, server } = await offer({ 120: { left_count: 0 }, 121: { left_count: 2, end_time } })
  expect(world.texts('pack')).toEqual(expect.arrayContaining(['20级突破礼包', '30:00:00后礼包消失', '￥30']))
  // The count falls from 2 to 1: that is a purchase, and the window closes although one is left.
  server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATESHOPITEMINFO, {
    shop_type: STTriggerGift,
    shop_items: { 121: { left_count: 1 } },
  })
  world.advance(0.5)
  expect(WinMgr.getWin(WinMgr.ACTIVITYTIGGER)).toBeNull()
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.Tigger_Gift, true)).toBe(121)
})

test('an offer for diamonds leads those who have too few to more', async () => {
  const row = ShopDataMgr.getShopDataById(121)!
  const { ShopBuyPriceType } = row
  // The row belongs to the table that other tests read too, so it is put back even when this test
  // fails.
  onTestFinished(() => void Object.assign(row, { ShopBuyPriceType, CurrencyType: undefined }))
  Object.assign(row, { ShopBuyPriceType: SBPTCurrency, CurrencyType: CURTDiamond })
  const { world } = await offer({ 121: { left_count: 1 } })
  world.tap('pack/btnBuy')
  world.advance(0.5)
  // The player was given no diamonds, so the purchase stops at a question, and agreeing to it
  // leads to the payment window.
  expect(world.texts('confirmWin')).toEqual(expect.arrayContaining(['您的钻石不足！', words_ch.confirm]))
  world.tap('confirmWin/ok')
  world.advance(1)
  expect(WinMgr.isPopWin(WinMgr.RECHARGE)).toBe(true)
})

// In the second of the end itself the offer still counts down, at zero; one second later it has
// expired and cannot be bought.
test('an offer ends before the eyes of the player', async () => {
  const end_time = clock('2026-01-05 12:00:01')
  const { world, pass } = await offer({ 121: { left_count: 1, end_time } })
  pass(1)
  expect(world.texts('time')).toEqual(['00:00:00后礼包消失'])
  pass(1)
  expect(world.texts('time')).toEqual([words_ch.btn_expire])
  expect(() => world.tap('pack/btnBuy')).toThrow('off')
})

// Counted from 12:00 on the 5th: 15:00 on the 7th is 2 days and 3 hours away, and 17:00 the same
// day leaves 5 hours and no days. An empty date becomes 0, which means for ever.
test.each([
  ['2026-01-07 15:00', '权益剩余：2天  03:00:00'],
  ['2026-01-05 17:00', '权益剩余：  05:00:00'],
  ['', '权益剩余：永久  '],
])('a token until %s reads %s', async (end, text) => {
  const expire_time = end ? clock(end) : 0
  const { world, show, pass } = await enter({ items: [{ item_id: 10061, count: 1, expire_time }] })
  show(WinMgr.ZSLWin)
  expect(world.texts('zslWin')).toEqual(expect.arrayContaining([text, words_ch.zsl_active_label]))
  world.tap('zslWin/thirty')
  // While a token is valid no other can be bought.
  expect(() => world.tap('zslWin/btnBuy')).toThrow('off')
  if (!end) return
  // Noon on the 8th lies behind both dates, so the button names its price again.
  pass(3 * daySeconds)
  expect(world.texts('btnBuy')).toEqual(['￥25'])
})

test("tomorrow's deck: two pages while it waits, one touch once it is there", async () => {
  const { world, server, sent, show } = await enter({ quests: [quest(372)] })
  show(WinMgr.RewardTomorrowWin)
  // Opening the window is enough to note that it was shown.
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.mrfl_shown, true)).toBe(1)
  world.tap('RewardTomorrowWin/deckPage')
  world.advance(0.5)
  expect(world.need('deckIntroWin/cards').children).toHaveLength(8)
  WinMgr.closeWin()
  const press = () => {
    world.tap('RewardTomorrowWin/btnGet')
    world.advance(1)
  }
  // While the quest is open the button first turns to the second page and then closes the window,
  // without a request.
  press()
  expect(world.find('godsPage')).toBeTruthy()
  press()
  expect([WinMgr.hasPopup, sent('CReqQuestReward')]).toEqual([false, []])
  show(WinMgr.RewardTomorrowWin)
  press()
  world.tap('RewardTomorrowWin/godsPage')
  world.advance(1)
  // A touch on the second page itself leads on to the beginners' window, at its second tab.
  expect(world.texts('newBieWin/title')).toEqual([words_ch.newbie_tab_2])
  WinMgr.closeWin()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id: 372, status: complete })
  show(WinMgr.RewardTomorrowWin)
  press()
  // Once the quest is complete the first press asks for the reward and closes the window; the
  // pages are left out.
  expect([WinMgr.hasPopup, sent('CReqQuestReward')]).toMatchObject([false, [{ quest_id: 372 }]])
  expect(UserDataMgr.questData.questIsComplete(372)).toBe(true)
})
