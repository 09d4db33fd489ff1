/*
 * Plays the shop window in a simulated lobby, from the tables to the messages that leave for the
 * server. A test hands its rows to open, which stops the clock at noon, fills the table and shows
 * the window. From there it chooses tabs, taps nodes and lets the server tell things, then reads
 * the texts on the screen or the last message sent. Time moves only when a test says so:
 * world.advance lets the window catch up, while tick sets the clock and emits the second.
 */
import { expect, test, vi } from 'vitest'
import { FunctionId } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { RichText } from '#engine'
import shop from '#features/shop/feature'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { StartOptions } from '#test/harness'
import { clock } from '#test/players/player'
import { putTable } from '#test/tables'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'

const { STSpecialPrice, STSpecialPriceGift, STSeckill, STDailySuperSpecialPrice } = gameconf.ShopType
const { SBPTCurrency, SBTLegalTender } = gameconf.ShopBuyPriceType
const { CURTDiamond, CURTGold } = gameconf.CurrencyType
/**
 * The numbers serve twice: as ClientTags on the rows, and in the names of the tab nodes, so that
 * choose(14) taps tab_14.
 */
const tag = { first: 1, recommend: 3, special: 5, secKill: 6, gold: 13, diamond: 14, monthCard: 998, daily: 999 }

/**
 * Without more, a row costs 200 diamonds and stands on the diamond tab. The spread comes last, so
 * a test overrides just what it names.
 */
const good = (Id: number, more: Partial<ShopItemConfRow> = {}): ShopItemConfRow => ({
  Id,
  Name: `good ${Id}`,
  ShopType: gameconf.ShopType.STNormal,
  ShopBuyPriceType: SBPTCurrency,
  CurrencyType: CURTDiamond,
  Price: 200,
  ClientTags: [tag.diamond],
  ItemPack: [{ Id: 10011, Count: 1 }],
  ...more,
})
/**
 * Makes a pair of fields for one period: window('Sell', '13:00:00', '14:00:00') gives
 * SellStartTime and SellEndTime, both on the date that open sets.
 */
const window = (name: 'Sell' | 'SpecialPrice', from: string, to: string) => ({
  [`${name}StartTime`]: `2026-01-05 ${from}`,
  [`${name}EndTime`]: `2026-01-05 ${to}`,
})

/**
 * Takes diamonds out of the options and passes the others to startLobby. An undefined amount
 * counts as not given, so it becomes 500.
 */
async function open(
  goods: ShopItemConfRow[],
  { diamonds = 500, ...device }: StartOptions & { diamonds?: number } = {},
) {
  clock('2026-01-05 12:00:00')
  vi.spyOn(console, 'error').mockReturnValue() // there may be no packs
  // The diamonds are at index 1. The 100 behind them is less than the default price of 200, which
  // the case of lacking gold rests on.
  const player = { user: { level: 1, guide_step: 9999, currency: [0, diamonds, 100] } }
  const { world, server } = await startLobby(player, device)
  putTable('shop', { ShopItemConf: goods, PersonalShopConf: [] })
  // Must follow putTable, since the manager is to work from these rows. The test of the tabs
  // repeats the pair when it empties the table.
  ShopDataMgr.init()
  // The player is only at level 1, so these two places are opened by hand for the tabs that depend
  // on them.
  for (const id of [FunctionId.FLASH_SALE, FunctionId.DAILY_DEALS]) UserDataMgr.instance.openFuncByType(id)
  WinMgr.clear()
  // Returned as well, so that a test can call WinMgr.clear() and open the window anew after
  // changing something.
  const show = () => {
    WinMgr.showWin(WinMgr.SHOP)
    world.advance(0.5)
  }
  show()
  return {
    world,
    server,
    show,
    last: () => server.sent.at(-1)!,
    choose(value: number) {
      world.tap(`shopWin/tab_${value}`)
      world.advance(0.3)
    },
    // Emits a single second however far the clock jumps: from noon to 12:10:00 the window gets one
    // tick, not six hundred. What it shows must therefore come from the clock and not from counted
    // ticks.
    tick(time: string) {
      clock(`2026-01-05 ${time}`)
      GameCore.emit(GameCore.SECOND_TICK)
      world.advance(0.3)
    },
    // The number is the total bought so far, not an addition: buyCount(1, 2) with a limit of 3
    // leaves one.
    buyCount(shop_item_id: number, buy_count: number) {
      const data = { shop_item_id, buy_count }
      server.tell(ProtoBufId.CMSG_CNOTIFYSHOPITEMBUYLIMIT, { limit_datas: [{ data, end_time: 0 }] })
      world.advance(0.1)
    },
  }
}

test('goods for a closed place are not on the shelf before it opens', async () => {
  const call = good(2, { Name: '英灵召唤券', ItemPack: [{ Id: 10039, Count: 1 }] })
  const { world, choose, show } = await open([good(1, { Name: '小喇叭' }), call])
  // Filters a fixed list, so the result tells which of the two are shown but nothing about their
  // order on the shelf.
  const names = () => {
    choose(tag.diamond)
    return ['小喇叭', '英灵召唤券'].filter(name => world.texts('shopWin').includes(name))
  }
  expect(names()).toEqual(['小喇叭'])
  WinMgr.clear()
  // The level is changed without a message from the server, so the window has to be opened again
  // before the shelf can differ.
  GameCore.myUserData.baseInfo!.level = 20
  show()
  expect(names()).toEqual(['小喇叭', '英灵召唤券'])
})

test('goods are on the shelf from the day that they name, and those that name none before they are sold', async () => {
  // Both are sold from 10 February, and the clock stands at 5 January. The first names no day for
  // showing and is there already; the second names 5 February and is still hidden.
  const soon = { SellStartTime: '2026-02-10 00:00:00', SellEndTime: '2026-02-28 00:00:00' }
  const festive = good(2, { Name: '节日礼盒', ShowStartTime: '2026-02-05 00:00:00', ...soon })
  const { world, choose } = await open([good(1, { Name: '灯礼', ...soon }), festive])
  choose(tag.diamond)
  expect(['灯礼', '节日礼盒'].filter(name => world.texts('shopWin').includes(name))).toEqual(['灯礼'])
})

test('a pack that can be bought once more is not called sold out while the first one is on its way', async () => {
  // The row sets no limit, so it can be bought again after the first purchase.
  const { world, server } = await open([good(1, { ClientTags: [tag.first] })])
  const isSoldOut = () => world.texts('shopRecommendPageView').includes(words_ch.ShopSeckillItem)
  world.tap('shopRecommendPageView/btn')
  world.advance(0.4)
  world.tap('confirmWin/ok')
  world.advance(0.4)
  const get_items = [{ Id: 10011, Count: 1 }]
  // The goods arrive before the answer to the purchase. The page must not take either message for
  // the end of the stock.
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason: gamedef.ItemChangeReason.ICR_BUY, get_items })
  server.tell(ProtoBufId.CMSG_CRESPBUYSHOPITEM)
  world.advance(0.4)
  expect(isSoldOut()).toBe(false)
})

test('on a long phone the packs keep clear of the tabs, also where another window has led to the shop', async () => {
  const { world, show } = await open([good(1, { ClientTags: [tag.first] })], { touch: true, width: 2000 })
  const stage = () => {
    const { width, x } = world.need('shopRecommendPageView/stage')
    return [x, width]
  }
  // The place of the stage with the shop as the only window is the measure for the second opening,
  // which has the settings window before it.
  const alone = stage()
  WinMgr.clear()
  WinMgr.showWin(WinMgr.SETTING)
  world.advance(0.5)
  show()
  expect(stage()).toEqual(alone)
})

test('the shop has a tab for each kind of goods that is on sale', async () => {
  // The first row carries two tags and so accounts for two tabs, 3 and 13. The fourth is sold only
  // from 13:00 but shown from 11:00, which is enough for the flash tab at noon.
  const offers = [
    good(1, { ClientTags: [tag.recommend, tag.gold] }),
    good(2, { ShopType: STSpecialPrice, ...window('SpecialPrice', '10:00:00', '14:00:00') }),
    good(3, { ShopType: STSpecialPriceGift }),
    good(4, { ShopType: STSeckill, ShowStartTime: '2026-01-05 11:00:00', ...window('Sell', '13:00:00', '14:00:00') }),
  ]
  const { world } = await open(offers)
  const tabs = () =>
    world
      .need('shopWin/tabGroup/tabs')
      .children.flatMap(({ name }) => (name.startsWith('tab_') ? Number(name.slice(4)) : []))
  // The order is that of the strip and not of the numbers. No row carries tag 1, 14 or 998: these
  // tabs stay even with an empty table, as the end of the test shows.
  expect(tabs()).toEqual([1, 3, 14, 13, 5, 999, 998, 6])
  WinMgr.clear()
  putTable('shop', { ShopItemConf: [], PersonalShopConf: [] })
  ShopDataMgr.init()
  WinMgr.showWin(WinMgr.SHOP)
  world.advance(0.5)
  expect(tabs()).toEqual([1, 14, 998])
})

// Each case has one outcome: sent is the order that leaves, asks is a text in the question, opens
// is another window. With 500 diamonds at 200 each, three presses stop at a count of 2, as a third
// would need 600. With a limit of 3 and 2 bought, two presses leave it at 1.
test.each([
  { name: 'two for 400 of 500 diamonds', presses: 3, sent: { shop_id: 1, count: 2, price: 200, buy_param: 0 } },
  { name: 'the way to more diamonds', diamonds: 0, asks: '前往充值' },
  { name: 'gold that the player lacks', row: { CurrencyType: CURTGold }, sent: { count: 1, currency_type: CURTGold } },
  {
    name: 'one more where one is left',
    presses: 2,
    row: { BuyLimitType: 1, BuyLimitCount: 3 },
    bought: 2,
    sent: { count: 1 },
  },
  { name: 'an order for money', row: { ShopBuyPriceType: SBTLegalTender }, opens: 'rechargeChannelWin' },
])('buying offers $name', async ({ diamonds, presses = 0, row, bought = 0, sent, asks, opens }) => {
  const { world, choose, last, buyCount } = await open([good(1, row)], { diamonds })
  choose(tag.diamond)
  // Has to come before the presses, because the count that may be chosen depends on what was
  // already bought.
  if (bought) buyCount(1, bought)
  for (let i = 0; i < presses; i++) world.need('countSelect/add').emit('click')
  world.tap('shopItemInfo/buyBtn')
  world.advance(0.4)
  // An order for money leads to the choice of a channel, so there is no question to confirm and
  // the test ends here.
  if (opens) {
    expect(world.find(opens)).not.toBeNull()
    return
  }
  if (asks) {
    expect(world.texts('confirmWin').join()).toContain(asks)
    return
  }
  world.tap('confirmWin/ok')
  expect(last()).toMatchObject({ name: 'CReqBuyShopItem', message: sent })
})

// The balance decides: 300 left of 500 means that the price of 200 was taken, so the player is
// told. With 500 left nothing was spent. A new day or another user_id keeps the notice away even
// at 300.
test.each([
  ['whoever loses the line amid a purchase', 300, true, false],
  ['whoever loses the line amid a purchase', 500, false, false],
  ['whoever closes the page amid a purchase', 300, true, false],
  ['whoever closes the page amid a purchase and comes back the next day', 300, false, false],
  ['somebody else who logs in then', 300, false, true],
])('%s and has %i of 500 diamonds reads of it: %s', async (who, left, isTold, isOther) => {
  const { world, server, choose } = await open([good(1)])
  choose(tag.diamond)
  world.tap('shopItemInfo/buyBtn')
  world.advance(0.4)
  world.tap('confirmWin/ok')
  // The words of the case steer the test: those with "page" keep the connection, and "next day"
  // moves the server time on. Rewording a case can change what it runs.
  if (!who.includes('page')) server.drop()
  // The purchase gets no answer here; only the balance, set by hand, can show that it went
  // through.
  GameCore.myUserData.baseInfo!.currency = [0, left, 100]
  if (isOther) GameCore.myUserData.baseInfo!.user_id++
  if (who.includes('next day')) GameCore.serverTimeStamp += daySeconds
  // Runs the feature's own hook by hand, at the moment when the notice is due.
  shop.ready()
  world.advance(0.1)
  expect(world.texts('actionInfo').includes(words_ch.purchase_unseen)).toBe(isTold)
})

// Good 1 loses its discount at 12:10 and leaves at 12:20, good 4 gets its discount at 12:05, and
// good 3 would get one only at 15:00. The ticks below step over these limits one after another.
test('prices and goods change by themselves when their time is over', async () => {
  const { world, choose, tick, buyCount } = await open([
    good(1, {
      SortIndex: 3,
      SpecialPrice: 90,
      ...window('SpecialPrice', '11:00:00', '12:10:00'),
      ...window('Sell', '11:00:00', '12:20:00'),
    }),
    good(2, {
      SortIndex: 2,
      BuyLimitType: 1,
      BuyLimitCount: 1,
      IsItemIcon: true,
      ItemPack: [{ Id: 10011, Count: 50 }],
    }),
    // Cheaper later: until then the server asks the old price.
    good(3, {
      SortIndex: 1,
      SpecialPrice: 50,
      ...window('SpecialPrice', '15:00:00', '16:00:00'),
      ...window('Sell', '11:00:00', '18:00:00'),
    }),
    good(4, { SpecialPrice: 70, ...window('SpecialPrice', '12:05:00', '16:00:00') }),
  ])
  choose(tag.diamond)
  const cell = (id: number) => world.texts(`good_${id}`).join(' ')
  tick('12:00:01')
  // From 12:00:01 to the end of the discount at 12:10:00 it is 9 minutes and 59 seconds. The
  // pattern also wants the new price ahead of the old one.
  expect(cell(1)).toMatch(/9分59秒后折扣结束.* 90.* 200/)
  // Nearly six hours remain until 18:00, but only whole hours are shown, so it reads 5.
  expect(cell(3)).toMatch(/5小时后下架.* 200/)
  expect(cell(3)).not.toContain('50')
  expect(cell(4)).not.toContain('70')
  expect(cell(2)).toContain('×50')
  tick('12:10:00')
  expect(cell(4)).toMatch(/3小时后折扣结束.* 70.* 200/)
  // At exactly 12:10:00 the discount already counts as over, and the countdown turns to the end of
  // the sale ten minutes later.
  expect(cell(1)).toMatch(/10分0秒后下架.* 200/)
  expect(world.texts('shopItemInfo').join(' ')).toContain('10分0秒后下架')
  buyCount(2, 1)
  expect(world.find('good_2/buySold')).not.toBeNull()
  tick('12:20:01')
  expect(world.find('good_1')).toBeNull()
  // The panel showed good 1. When that goes, the panel passes to good 2, which stays on the shelf
  // although it is sold out.
  expect(world.texts('shopItemInfo').join(' ')).toContain('good 2')
})

test('a purchase whose answer was lost with the connection is seen after it', async () => {
  const { world, server, choose } = await open([good(1, { BuyLimitType: 1, BuyLimitCount: 1 })])
  choose(tag.diamond)
  const shop_item_limits = [{ data: { shop_item_id: 1, buy_count: 1 } }]
  // The new counts come as user data, ahead of the notice of the reconnection; the cell is read
  // only after both.
  server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, {
    data_types: [gamedef.UserDataType.UDTShopItemLimit],
    shop_item_limits,
  })
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  world.advance(0.1)
  expect(world.find('good_1/buySold')).not.toBeNull()
})

test('a pack that was bought stands last, and the cards of the chosen one are laid out', async () => {
  const pack = (Id: number) => {
    // The inner Id hides the one of pack: it numbers the items, while the row and its SortIndex
    // use the outer one.
    const ItemPack = [300_004, 200_001, 200_002, 200_003].map(Id => ({ Id, Count: 1 }))
    return good(Id, { SortIndex: Id, ClientTags: [tag.first], BuyLimitType: 4, BuyLimitCount: 1, ItemPack })
  }
  const { world, buyCount, show } = await open([pack(83), pack(84), pack(85)])
  // The count changes while the window is closed, so the order is that of a fresh opening. Pack 83
  // has the lowest SortIndex and would stand first, but its single purchase is used up.
  WinMgr.clear()
  buyCount(83, 1)
  show()
  expect(world.texts('shopWin/packs')).toEqual(['good 84', 'good 85', 'good 83'])
  const cards = () => world.need('buildCardsNode/cards').children.map(({ x, y, angle }) => [x, y, angle])
  // Of the four items in the pack three are laid as cards, in a slanted pile with steps of 8.
  expect(cards()).toEqual([
    [-19, -16, 15],
    [-11, -16, 15],
    [-3, -16, 15],
  ])
  world.tap('buildCardsNode/toggle')
  world.advance(0.7)
  // Spread out, the cards stand upright in steps of 154. Rounding takes away fractions that the
  // movement may leave.
  expect(cards().map(place => place.map(Math.round))).toEqual([
    [-105, 385, 0],
    [-259, 385, 0],
    [-413, 385, 0],
  ])
  // The toggle is away while the cards settle and is back 0.2 seconds later, so the movement
  // cannot be turned round midway.
  expect(world.find('buildCardsNode/toggle')).toBeNull()
  world.advance(0.2)
  expect(world.find('buildCardsNode/toggle')).not.toBeNull()
})

test('all of a pack can be looked through, its chests too, and bought from there', async () => {
  const pack = { ClientTags: [tag.first], ItemPack: [300_004, 700_003].map(Id => ({ Id, Count: 1 })) }
  const { world, last } = await open([good(84, pack)])
  world.tap('offer/all')
  const items = () => world.need('reward/items').children.map(tile => tile.need(ItemComp).itemId)
  // The pack holds two items but four are listed: 700_003 is itself absent, and what it contains
  // stands in its place.
  expect(items()).toEqual([300_004, 100_088, 4_777_779, 4_666_669])
  world.tap('reward/buy')
  world.advance(0.4)
  world.tap('confirmWin/ok')
  expect(last()).toMatchObject({ name: 'CReqBuyShopItem', message: { shop_id: 84, count: 1, price: 200 } })
})

// Prices in money are in hundredths: 600 reads ￥6 and 4550 reads ￥45.5. The saving is the old
// price over the new one, 6000 / 600 = 1000%, or for the offer of the day 3000 of 30,000, which is
// 1折.
test('offers for money tell what they save, and how often they may be had', async () => {
  const money = { ShopBuyPriceType: SBTLegalTender, CurrencyType: 0 }
  const { world, server, choose, tick, buyCount } = await open([
    good(1, {
      ...money,
      ShopType: STSpecialPrice,
      Price: 6000,
      SpecialPrice: 600,
      ItemPack: [10_011, 10_012, 4_777_779, 100_099].map(Id => ({ Id, Count: 7 })),
      ...window('SpecialPrice', '10:00:00', '14:00:00'),
    }),
    good(5, {
      ...money,
      ShopType: STSpecialPrice,
      Price: 6000,
      SpecialPrice: 700,
      ...window('SpecialPrice', '14:00:00', '15:00:00'),
    }),
    good(2, { ...money, ShopType: STSpecialPriceGift, Price: 4550, BuyLimitType: 1, BuyLimitCount: 1 }),
    good(3, { ...money, ShopType: STDailySuperSpecialPrice, Price: 30_000, SpecialPrice: 3000 }),
    good(4, { ...money, ShopType: STDailySuperSpecialPrice, Price: 30_000, SpecialPrice: 6000 }),
  ])
  choose(tag.special)
  expect(world.texts('specialcontent')).toEqual(expect.arrayContaining(['超值 1000%', '￥6']))
  expect(world.texts('specialcontent/items'), 'all that is paid for').toEqual(['7', '7', '7', '7'])
  const shop_type = STDailySuperSpecialPrice
  const offer = { left_count: 2, total_count: 2 }
  // Sends the player's own offer under the id of its row; the price comes from the row, the stock
  // from the message.
  const deal = (id: number) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE, { shop: { shop_type, shop_items: { [id]: offer } } })
  deal(3)
  choose(tag.daily)
  const daily = () => world.texts('specialdailycontent')
  // The limit is shown as bought of total. The player's own offer has 2 left of 2, which makes
  // 0/2.
  expect(daily()).toEqual(expect.arrayContaining(['￥45.5', '今日限量 0/1', '1折', '￥30', '今日限量 0/2']))
  buyCount(2, 1)
  expect(daily()).toEqual(expect.arrayContaining(['今日限量 1/1', '已购买']))
  // Tells only what is left. The total of 2 must survive from the earlier message, or 1/2 could
  // not be shown.
  const sell = (left_count: number) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATESHOPITEMINFO, { shop_type, shop_items: { 3: { left_count } } })
  sell(1)
  expect(world.texts('shopDailySuperInfo')).toEqual(expect.arrayContaining(['今日限量 1/2', '￥30']))
  sell(0)
  expect(world.texts('shopDailySuperInfo')).toContain('已购买')
  tick('13:00:00')
  // At 13:00 eleven hours of the day remain. The single tick after the jump must bring the
  // countdown to the right value.
  expect(world.texts('shopDailySuperInfo'), 'after an hour in another app').toContain('限时 10:59:59')
  // A different offer takes the place of the one sold out, with its own price and a fresh count.
  deal(4)
  expect(world.texts('shopDailySuperInfo')).toEqual(expect.arrayContaining(['今日限量 0/2', '￥60']))
  choose(tag.special)
  // One second past 14:00 the period of good 1 is over and that of good 5 has begun, so one price
  // leaves as the other arrives.
  tick('14:00:01')
  const prices = world.texts('specialcontent').filter(text => text.startsWith('￥'))
  expect(prices, 'an order of the first would cost more now').toEqual(['￥7'])
})

test('the present of the day is claimed once', async () => {
  const { world, server, choose, last } = await open([good(1, { ShopType: STSpecialPriceGift })])
  choose(tag.daily)
  // The present stands first in the list, ahead of the goods. Its button sends a request for a
  // quest reward and not a purchase.
  const [present] = world.need('specialdailycontent').find('content')!.children
  world.tap(present!.find('btnBuy')!)
  const quest_id = GameCore.globalData.SpecialShopQuestId!
  expect(last()).toMatchObject({ name: 'CReqQuestReward', message: { quest_id } })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id, rewarded_count: 1 } })
  expect(world.texts('specialdailycontent')).toEqual(expect.arrayContaining(['今日限量 1/1', '已购买']))
  // The next day comes while the line is broken.
  UserDataMgr.questData.clear()
  // The quest comes back complete and without a rewarded count, so the present reads 0/1 and can
  // be claimed again.
  server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, {
    data_types: [gamedef.UserDataType.UDTQuest],
    quests: [{ quest_id, status: gamedef.QuestStatus.QUEST_STATUS_COMPLETE }],
  })
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  world.advance(0.1)
  expect(world.texts('specialdailycontent')).toEqual(expect.arrayContaining(['今日限量 0/1', '领取']))
})

test('a present that came while another tab was open has its dot as soon as its own is chosen', async () => {
  const { world, server, choose } = await open([])
  // Arrives while the tab of the cards is not the chosen one; the dot must be there when the tab
  // is chosen, without another message.
  server.tell(ProtoBufId.CMSG_CNOTIFYWEEKCARDUPDATE, { week_card: { active_time: 1 } })
  choose(tag.monthCard)
  expect(world.find(`shopWin/tab_${tag.monthCard}/warning`)).not.toBeNull()
})

test('of flash sales the stock is asked each second, and what is gone cannot be bought', async () => {
  const sale = (Id: number, from: string, to: string) =>
    good(Id, {
      ShopType: STSeckill,
      SpecialPrice: 100,
      SeckillTotalCount: 50,
      ShowStartTime: '2026-01-05 09:00:00',
      ...window('Sell', from, to),
    })
  const { world, server, choose, tick, last } = await open([
    sale(1, '11:00:00', '12:30:00'),
    sale(2, '12:50:00', '18:00:00'),
  ])
  // At noon only sale 1 is running, so only its stock is asked, and that before the flash tab has
  // been chosen.
  expect(last()).toMatchObject({ name: 'CReqShopItemSellCount', message: { shop_item_ids: [1] } })
  const asked = server.sent.length
  tick('12:00:01')
  expect(server.sent.slice(asked)).toHaveLength(1)
  choose(tag.secKill)
  const [running, coming] = world.need('seckillcontent').find('content')!.children
  expect(running!.find('remainCountInfo')!.need(RichText).plain, 'until the server answers').toBe('总数量：50')
  world.tap(coming!.find('btnBuy')!)
  // The sale begins at 12:50:00 and the clock says 12:00:01, which leaves 49 minutes and 59
  // seconds.
  expect(world.texts().join()).toContain('距离秒杀开始还有49分59秒')
  // More sold than there are, 60 of 50, must still read as sold out and not as a negative rest.
  server.tell(ProtoBufId.CMSG_CRESPSHOPITEMSELLCOUNT, { datas: [{ shop_item_id: 1, total_count: 50, sell_count: 60 }] })
  expect(running!.find('btnBuy')!.active).toBe(false)
  expect(world.texts('seckillcontent')).toContain('已售罄')
  tick('12:30:01')
  expect(world.need('seckillcontent').find('content')!.children).toEqual([coming])
})
