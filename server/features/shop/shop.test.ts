/*
 * Tests the shop through a running server and a connected client: buying with in-game currency,
 * ordering for money, and what reaches the player afterwards. beforeEach puts a fresh server and a
 * logged-in client into two shared variables; tests that restart or log in again must assign to
 * these, since the helpers and afterEach read them. A payment on a page goes from order() through
 * visit() to paidAfter(). Where delays matter, holdTime() comes before the order, so that the
 * server's later timeouts move only when paidAfter() advances them.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopItemConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { weekSeconds } from '#common/time/seconds'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { diamondId } from '#server/inventory/bag'
import { levelToUse } from '#server/inventory/reach'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { lobbyReadyMs } from './payment'

const { ItemChangeReason, PayChannelType } = gamedef
/**
 * The server's delays shrink by this factor, and paidAfter() applies it too: 5 seconds become 5 ×
 * 1000 × 0.1 = 500 ms. Both must use the same value.
 */
const pace = 0.1
const weekCard = 104
const diamonds = 190

let server: RunningServer
let client: TestClient

beforeEach(async () => {
  server = await startTestServer({ pace })
  client = await TestClient.login(server.port)
})
afterEach(() => {
  // Real timers come back first: with faked ones, any timeout that closing relied on would never
  // fire.
  vi.useRealTimers()
  return server.close()
})

/**
 * Looked up anew on each call, because some tests replace the server, and a state held from before
 * would belong to the closed one.
 */
const stateOf = () => server.game.player(client.id)!.state
const shopRow = (id: number) => row('shop', 'ShopItemConf', 'Id', id)!
/**
 * A missing or zero SpecialPrice falls back to Price, and with a count of 1 the total equals the
 * unit price. An order on the default channel waits for visit(), whereas those through VIVO or
 * HUAWEI are confirmed without a page.
 */
const order = (shop_item_id: number, pay_channel = PayChannelType.PAY_CT_ALIPAY) => {
  const { SpecialPrice, Price } = shopRow(shop_item_id)
  const price = SpecialPrice || Price
  const request = { shop_item_id, count: 1, price, total_price: price, pay_channel }
  return client.ask(cmsg.CReqPayCreateOrder, cmsg.CRespPayCreateOrder, request)
}
/** What the server does later waits until `paidAfter` says how late it is, however long the test takes. */
async function holdTime(): Promise<void> {
  // The login has already put off what it hands out.
  await new Promise<void>(done => void server.game.later(lobbyReadyMs, done))
  // Only these two are faked, so sockets, fetch and the clock go on while delayed work stands
  // still. Timeouts started before this line stay real, which is why the wait comes first.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
}
/** The orders that the player knows to be paid once so many seconds have passed. */
async function paidAfter(seconds: number): Promise<string[]> {
  // Advancing needs faked timers, so a test that has not called holdTime() may only pass 0.
  if (seconds) vi.advanceTimersByTime(seconds * 1000 * pace)
  // The server first finds out whether somebody is there.
  await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  // The list is cumulative for one client: later calls return earlier orders again, so an
  // unchanged list means that nothing new came. The client of a new login starts with an empty
  // one.
  return (await client.heardOf(cmsg.CNotifyOrderPaySuccess)).map(each => each.order_no)
}

test('goods cost their price, and their limit holds', async () => {
  const isOnSale = (each: ShopItemConfRow) =>
    DateUtils.isValidDate(each.SellStartTime, each.SellEndTime, server.game.now)
  // Found by its sale times rather than by a fixed id, as it depends on the server's time which of
  // these goods are on sale.
  const goods = rows('shop', 'ShopItemConf').find(
    each => each.ShopType === gameconf.ShopType.STSeckill && isOnSale(each),
  )!
  const buy = (price: number) =>
    client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: goods.Id, count: 1, price })
  const diamonds = () => stateOf().user.currency[gameconf.CurrencyType.CURTDiamond]!
  const before = diamonds()
  // The price in the request must match the table. A wrong one is answered with 10451 and takes
  // nothing.
  expect((await buy(1)).error_code).toBe(10451)
  expect(diamonds()).toBe(before)
  expect((await buy(goods.SpecialPrice!)).error_code).toBe(0)
  const gained = await client.next(cmsg.CNotifyGetItems)
  expect(gained).toMatchObject({ change_reason: ItemChangeReason.ICR_BUY, get_items: goods.ItemPack })
  expect((await client.next(cmsg.CNotifyShopItemBuyLimit)).limit_datas[0]!.data!.buy_count).toBe(1)
  // The limit is one piece, so the second try gets 10452, and the balance below has paid one
  // price, not two.
  expect((await buy(goods.SpecialPrice!)).error_code).toBe(10452)
  expect(diamonds()).toBe(before - goods.SpecialPrice!)
})

test('what is on the shelf before it is sold has not been taken off it', async () => {
  // This holds as long as the sale of item 57 starts later than the server's time.
  const { Id, Price } = shopRow(57)
  const reply = await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: Id, count: 1, price: Price })
  expect(reply.error_code).toBe(errors.notYetForSale)
})

test('a pack brings other cards in place of those that the player has', async () => {
  const { buildCards, user } = stateOf()
  const { Id: shop_id, Price: price = 0, ItemPack = [] } = rows('shop', 'ShopItemConf').find(({ Id }) => Id === 82)!
  // An item refers to its card through EffectId. Items of other kinds give an empty list and drop
  // out.
  const cards = ItemPack.flatMap(({ Id }) => {
    const { ItemType, EffectId = 0 } = row('item', 'ItemConf', 'Id', Id)!
    return ItemType === gameconf.ItemType.ITCardBuild ? EffectId : []
  })
  for (const card_id of cards) buildCards[card_id] = new gamedef.BuildCard({ card_id })
  user.currency[gameconf.CurrencyType.CURTDiamond]! += price
  // Counted after he was given every card of the pack, so growth by cards.length proves that each
  // duplicate was replaced by a card new to him.
  const before = Object.keys(buildCards).length
  expect((await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id, count: 1, price })).error_code).toBe(
    0,
  )
  expect(Object.keys(buildCards)).toHaveLength(before + cards.length)
})

test('what the player has for good is not sold to him again', async () => {
  const skin = rows('shop', 'ShopItemConf').find(({ ItemPack: [one] = [], CantBuyIfAllOwned }) => {
    return CantBuyIfAllOwned && row('item', 'ItemConf', 'Id', one?.Id ?? 0)?.ItemType === gameconf.ItemType.ITSkinHero
  })!
  const skin_id = row('item', 'ItemConf', 'Id', skin.ItemPack![0]!.Id)!.EffectId!
  stateOf().skins[skin_id] = new gamedef.Skin({ skin_id })
  const reply = await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: skin.Id, count: 1, price: 1 })
  expect(reply.error_code).toBe(10101)
})

test('things for the adventure are sold once it is open', async () => {
  // Chosen by the level that its contents demand. The same request is sent twice, and only the
  // player's level changes in between.
  const [ticket] = rows('shop', 'ShopItemConf').filter(each => levelToUse(each.ItemPack ?? []) === 20)
  const request = { shop_id: ticket!.Id, count: 1, price: ticket!.Price }
  const buy = async () => (await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, request)).error_code
  expect(await buy()).toBe(errors.levelTooLow)
  server.console('level 20')
  expect(await buy()).toBe(0)
})

test('an offer that one can take once is not made again', async () => {
  const state = stateOf()
  const gifts = () => Object.keys(state.personalShops[gameconf.ShopType.STTriggerGift]!.shop_items).map(Number)
  const taken: number[] = []
  server.console('level 60')
  // Each round offers a gift, orders it and marks it as bought, until deal() finds nothing more to
  // offer. No payment is made: the limit entry is written by hand and must keep the gift out of
  // later offers. gifts() reads the state afresh because deal() stores a new shop object each
  // time.
  for (server.console('gift'); gifts().length; server.console('gift')) {
    const [shop_id] = gifts()
    expect(taken).not.toContain(shop_id)
    expect((await order(shop_id!)).error_code).toBe(0)
    state.shopLimits[shop_id!] = new gamedef.UserShopItemLimitData({ data: { shop_item_id: shop_id, buy_count: 1 } })
    taken.push(shop_id!)
  }
  // Guards against a loop that ended at once and so checked nothing.
  expect(taken.length).toBeGreaterThan(2)
})

test('some goods are only for those with the advanced pass', async () => {
  const { Id, Price, MinBattlePassLevelReq } = rows('shop', 'ShopItemConf').find(each => each.BattlePassAdvanceReq)!
  // The level requirement is met beforehand, so that it cannot be the reason for the refusal.
  stateOf().battlePass.level = MinBattlePassLevelReq!
  server.console('grant 10014 9999')
  const buy = () => client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: Id, count: 1, price: Price })
  expect((await buy()).error_code).toBe(10456)
  server.console('grant 10016 1')
  expect((await buy()).error_code).toBe(0)
})

test('nobody pays for experience of the pass behind its last level', async () => {
  const [exp, Price] = [60, shopRow(60).Price]
  const buy = async () =>
    (await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: exp, count: 1, price: Price })).error_code
  const { battlePass } = stateOf()
  battlePass.level = 50
  expect(await buy()).toBe(10452)
  battlePass.level = 49
  expect(await buy()).toBe(0)
  // Ten levels come with the richer pass.
  battlePass.level = 41
  // 41 + 10 = 51 would go beyond level 50 and is refused; 40 + 10 = 50 just fits.
  expect((await order(63)).error_code).toBe(10452)
  battlePass.level = 40
  expect((await order(63)).error_code).toBe(0)
})

// Items 62 and 63 both bring the advanced pass, so one blocks the other; 97 blocks itself.
test.each([
  { paid: 62, next: 63 },
  { paid: 97, next: 97 },
])('whoever has paid for $paid reads that it is on its way when he orders $next', async ({ paid, next }) => {
  await holdTime()
  const { order_no } = await order(paid)
  // With time held, a 'lost' payment stays under way: the player has paid, but the server has not
  // been told yet.
  await visit(order_no, 'lost', '')
  expect((await order(next)).error_code).toBe(errors.onItsWay)
  // Older servers did not note what was ordered.
  delete stateOf().orders[order_no]!.goods
  expect((await order(next)).error_code).toBe(errors.onItsWay)
})

test('an advanced pass that was paid in the last hour of a season brings its rewards, whenever its player comes back', async () => {
  // The server from beforeEach runs without an adjustable clock, so it is closed and replaced.
  // afterEach then closes the new one.
  await server.close()
  // Months count from 0, so this is 31 December 2026, 23:00 local time. The server reads the
  // variable through the closure, and assigning to it moves the clock.
  let now = +new Date(2026, 11, 31, 23)
  server = await startTestServer({ pace, clock: () => now })
  client = await TestClient.login(server.port)
  // Remembered before the year turns, because the old season's pass is afterwards looked up under
  // otherPasses.
  const { season_id } = stateOf().battlePass
  const { order_no } = await order(62)
  client.socket.close()
  // The server notices a closed socket with some delay. Without this wait the payment could still
  // find the player online.
  await expect.poll(() => server.game.online.length).toBe(0)
  await visit(order_no, 'paid', '')
  now = +new Date(2027, 0, 1, 12)
  client = await TestClient.login(server.port)
  const { otherPasses, orders } = stateOf()
  expect(otherPasses[season_id]!.pass.rewards[1]!.advance_reward_time).toBeGreaterThan(0)
  expect(orders).toEqual({})
})

test('only members buy in their guild’s shop', async () => {
  const state = stateOf()
  const shop_type = gameconf.ShopType.STZhanGong
  // Relies on this shop having been dealt by the time the login is done; otherwise there would be
  // no first item to take.
  const { Id, Price, RequireItemId } = shopRow(Number(Object.keys(state.personalShops[shop_type]!.shop_items)[0]))
  for (const item of [RequireItemId, 10_036]) server.console(`grant ${item} 9999`)
  const buy = async () =>
    (await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: Id, count: 1, price: Price })).error_code
  expect(await buy()).toBe(10425)
  server.console('guild')
  expect(await buy()).toBe(0)
})

test('a payment is confirmed a moment after its order', async () => {
  // This channel needs no visit(), and time is not held: the client waits for each message while
  // the shortened delays really pass.
  const { order_no } = await order(weekCard, PayChannelType.PAY_CT_VIVO)
  expect((await client.next(cmsg.CNotifyOrderPaySuccess)).order_no).toBe(order_no)
  expect((await client.next(cmsg.CNotifyGetItems)).change_reason).toBe(ItemChangeReason.ICR_PAY_BUY)
  expect((await client.next(cmsg.CNotifyWeekCardUpdate)).week_card!.expire_time).toBeGreaterThan(0)
  expect((await client.next(cmsg.CNotifyUpdateVipLevelInfo)).active_time).toBeGreaterThan(0)
})

test('a payment that was on its way when the server ended is confirmed by the next one', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'shop-'))
  // Both calls open the same data file, so the second server finds the order that the first left
  // unconfirmed. The first call is needed because the server from beforeEach was started without
  // that file.
  const again = async () => {
    await server.close()
    server = await startTestServer({ pace, dataFile: join(folder, 'accounts.mdb') })
    client = await TestClient.login(server.port)
  }
  try {
    await again()
    const { order_no } = await order(diamonds, PayChannelType.PAY_CT_HUAWEI)
    await again()
    expect((await client.next(cmsg.CNotifyOrderPaySuccess)).order_no).toBe(order_no)
  } finally {
    // The server must let go of its file before the folder is removed. afterEach closes the same
    // server again, so close() has to bear a second call.
    await server.close()
    rmSync(folder, { recursive: true })
  }
})

test('cards and VIP end in time, and their player hears of it', async () => {
  const { weekCard, vip } = stateOf()
  // Both times lie far in the past. The test sends no request, so the server has to find the end
  // by itself.
  Object.assign(weekCard, { active_time: 1, expire_time: 2 })
  Object.assign(vip, { active_time: 1, expire_time: 2 })
  expect((await client.next(cmsg.CNotifyWeekCardUpdate)).week_card!.active_time).toBe(0)
  expect((await client.next(cmsg.CNotifyUpdateVipLevelInfo)).active_time).toBe(0)
})

test('the token of the gods can be bought again when its time is over', async () => {
  const ordered = server.game.now
  await order(182, PayChannelType.PAY_CT_VIVO)
  const { limit_datas } = await client.next(cmsg.CNotifyShopItemBuyLimit)
  // The confirmation comes at an unknown moment between ordering and reading the message, so the
  // end must lie within a week counted from each of the two.
  expect(limit_datas[0]!.end_time).toBeGreaterThanOrEqual(ordered + weekSeconds)
  expect(limit_datas[0]!.end_time).toBeLessThanOrEqual(server.game.now + weekSeconds)
})

/** What the player's browser does with the payment page. */
async function visit(order_no: string, outcome: string, price = '￥7.00'): Promise<string> {
  // Only the first question mark starts the query of a URL. The others are part of its text, so
  // the server has to pick out tradeId itself.
  const page = `http://127.0.0.1:${server.port}/wechat_pay/index.html?code=x?tradeId=${order_no}?cur=7`
  // The default price is that of the week card. visit() rejects when the page does not show the
  // expected price, and then sends no outcome.
  expect(await (await fetch(page)).text()).toContain(price)
  return (await fetch(page, { method: 'POST', body: new URLSearchParams({ outcome }) })).text()
}

test.each(['cancelled', 'failed'])('nothing comes of an order that is %s', async outcome => {
  await holdTime()
  const { order_no } = await order(weekCard)
  await visit(order_no, outcome)
  // A second visit is expected to fail, and the catch turns the rejection into a word to compare.
  expect(await visit(order_no, 'paid').catch(() => 'closed')).toBe('closed')
  // In the next test a lost payment is reported within 10 seconds, so silence after 30 means that
  // none is coming.
  expect(await paidAfter(30)).toEqual([])
  expect(stateOf().weekCard.expire_time).toBe(0)
})

test('a payment of which nobody tells at first, and then more than once, is handed out once', async () => {
  await holdTime()
  const { order_no } = await order(weekCard)
  await visit(order_no, 'lost')
  // Nothing has come after 5 seconds, the order after 10. With 30 more the list still holds one
  // entry, and the unchanged expire_time shows that the card was not extended again.
  expect(await paidAfter(5)).toEqual([])
  expect(await paidAfter(5)).toEqual([order_no])
  const { expire_time } = stateOf().weekCard
  expect(await paidAfter(30)).toEqual([order_no])
  expect(stateOf().weekCard.expire_time).toBe(expire_time)
})

test('who taps once more on the page of a payment reads that he has paid', async () => {
  await holdTime()
  const { order_no } = await order(weekCard)
  await visit(order_no, 'lost')
  // The page says that the payment succeeded. It must say so both before and after the server has
  // confirmed the order.
  expect(await visit(order_no, 'paid', '')).toContain('支付成功')
  expect(await paidAfter(30)).toEqual([order_no])
  expect(await visit(order_no, 'paid', '')).toContain('支付成功')
})

test('what is paid while the connection is broken arrives after the next login, once', async () => {
  await holdTime()
  const leave = async () => {
    client.socket.close()
    await expect.poll(() => server.game.online.length).toBe(0)
  }
  const { order_no } = await order(weekCard)
  await leave()
  await visit(order_no, 'paid')
  client = await TestClient.login(server.port)
  // Time is still held after the login, so the order stays out until 5 seconds are advanced. The
  // login after that must bring nothing, even in 30 seconds.
  expect(await paidAfter(0)).toEqual([])
  expect(await paidAfter(5)).toEqual([order_no])
  const { expire_time } = stateOf().weekCard
  expect(expire_time).toBeGreaterThan(0)
  await leave()
  client = await TestClient.login(server.port)
  expect(await paidAfter(30)).toEqual([])
  expect(stateOf().weekCard.expire_time).toBe(expire_time)
})

test('what is paid while the connection is broken, and nobody has noticed yet, is shown after the next login', async () => {
  const { order_no } = await order(weekCard)
  // Pausing stops the reading but leaves the connection open, so the server may send to a client
  // that no longer listens. The next login has to show the purchase all the same.
  client.socket.pause()
  await visit(order_no, 'paid')
  client = await TestClient.login(server.port)
  expect((await client.next(cmsg.CNotifyOrderPaySuccess)).order_no).toBe(order_no)
  expect((await client.next(cmsg.CNotifyGetItems)).change_reason).toBe(ItemChangeReason.ICR_PAY_BUY)
})

test('goods that are not sold any more when they are paid come as they were ordered', async () => {
  const { order_no } = await order(weekCard)
  // The order now names an id that is not sold, while the goods noted in it are untouched.
  // Delivery must work from those.
  stateOf().orders[order_no]!.shop_item_id = 77_777_777
  expect(await visit(order_no, 'paid')).toContain('支付成功')
  expect(await paidAfter(0)).toEqual([order_no])
  expect(stateOf().weekCard.expire_time).toBeGreaterThan(0)
})

test('who buys diamonds twice, before the platform has told of the first payment, gets both', async () => {
  await holdTime()
  // Unlike the pass, diamonds can be ordered again while a payment is under way. The confirmations
  // must come in the order of the purchases.
  const orders = [await order(diamonds, PayChannelType.PAY_CT_VIVO), await order(diamonds, PayChannelType.PAY_CT_VIVO)]
  expect(await paidAfter(5)).toEqual(orders.map(each => each.order_no))
})

test.each([
  { what: 'both kinds of the advanced pass', ids: [62, 63], worth: 980 },
  { what: 'a weekly offer more often than it is sold', ids: [90, 90, 90, 90], worth: 600 },
  { what: 'a gift that one can have once', ids: [120, 120], worth: 60 },
])('whoever is charged by a platform for $what gets the rest in diamonds', async ({ ids, worth }) => {
  server.console('level 60')
  // Gifts are dealt at random, so the offer is repeated until item 120 turns up. The shop may be
  // absent before that, as dailyReset() leaves gifts out on a player's first day.
  while (ids[0] === 120 && !(120 in (stateOf().personalShops[gameconf.ShopType.STTriggerGift]?.shop_items ?? {})))
    server.console('gift')
  await holdTime()
  const orders = []
  // All orders are placed before the first is confirmed, so none is refused on account of an
  // earlier one already delivered.
  for (const id of ids) orders.push((await order(id, PayChannelType.PAY_CT_VIVO)).order_no)
  const owned = () => stateOf().user.currency[gameconf.CurrencyType.CURTDiamond]!
  const before = owned()
  expect(await paidAfter(5)).toEqual(orders)
  // Diamonds inside the pack arrive as ordinary goods and come on top of the compensation: if the
  // first case held 60, the gain would be 980 + 60 = 1040.
  const held = shopRow(ids[0]!).ItemPack!.find(({ Id }) => Id === diamondId)?.Count ?? 0
  expect(owned() - before).toBe(worth + held)
  expect((await order(ids[0]!)).error_code).toBeGreaterThan(0)
})

test('of two pages for what one can have once only the last one can be paid', async () => {
  const first = await order(62)
  const last = await order(63)
  const pages = []
  // Paying starts only when both orders exist, so the second order must already have closed the
  // page of the first.
  for (const { order_no } of [first, last]) pages.push(await visit(order_no, 'paid', ''))
  expect(pages.map(page => page.includes('支付成功'))).toEqual([false, true])
})

// The week card adds 700 to the month. At 14, 19,300 + 700 = 20,000 still passes and 20,001 does
// not; at 17 the edge lies at 40,000. At 11 the order is refused even with nothing spent, under
// another code, and at 18 even 90,000 does not stop it.
test.each([
  { age: 11, month: 0, code: 10454 },
  { age: 14, month: 19_300, code: 0 },
  { age: 14, month: 19_301, code: 10455 },
  { age: 17, month: 39_300, code: 0 },
  { age: 17, month: 39_301, code: 10455 },
  { age: 18, month: 90_000, code: 0 },
])('whoever is $age and has spent $month this month is answered with $code', async ({ age, month, code }) => {
  const { user } = stateOf()
  user.age = age
  user.pay_record = new gamedef.UserInfoForClient.PayRecord({ monthly_consumption: month })
  expect((await order(weekCard)).error_code).toBe(code)
})

test('orders that a minor may pay one by one do not get him beyond the limit together', async () => {
  const { user } = stateOf()
  user.age = 14
  user.pay_record = new gamedef.UserInfoForClient.PayRecord({ monthly_consumption: 19_300 })
  // Orders on a page count only once they are paid. The first brings the month to 19,300 + 700 =
  // 20,000, so the page of the second must refuse.
  const orders = [await order(weekCard), await order(diamonds)]
  const pages = []
  for (const { order_no } of orders) pages.push(await visit(order_no, 'paid', ''))
  expect(pages.map(page => page.includes('支付成功'))).toEqual([true, false])
  expect(await paidAfter(0)).toEqual([orders[0]!.order_no])
  expect(stateOf().user.pay_record!.monthly_consumption).toBe(20_000)
})

test('what a platform has taken from a minor is not refused; he orders nothing beyond the limit meanwhile', async () => {
  await holdTime()
  const { user } = stateOf()
  user.age = 14
  user.pay_record = new gamedef.UserInfoForClient.PayRecord({ monthly_consumption: 19_300 })
  const { order_no } = await order(weekCard, PayChannelType.PAY_CT_VIVO)
  // On this channel the 700 under way count already, so the limit of 20,000 is reached although
  // nothing has been confirmed.
  expect((await order(diamonds, PayChannelType.PAY_CT_VIVO)).error_code).toBe(errors.paysTooMuch)
  // At this age a new order would be refused, yet the one already charged must still be delivered.
  user.age = 11
  expect(await paidAfter(5)).toEqual([order_no])
})

test('what a minor pays counts for the month in which he pays, not for the one in which he gets it', async () => {
  await server.close()
  let now = +new Date(2027, 0, 31, 23, 59)
  server = await startTestServer({ pace, clock: () => now })
  client = await TestClient.login(server.port)
  stateOf().user.age = 14
  const { order_no } = await order(weekCard)
  client.socket.close()
  await expect.poll(() => server.game.online.length).toBe(0)
  await visit(order_no, 'paid')
  // Counted at the moment of payment, although the player is offline and has received nothing.
  expect(stateOf().user.pay_record!.monthly_consumption).toBe(700)
  now = +new Date(2027, 1, 1, 12)
  client = await TestClient.login(server.port)
  await client.next(cmsg.CNotifyOrderPaySuccess)
  // The new month starts at 0, and handing out the card must not add the 700 again.
  expect(stateOf().user.pay_record!.monthly_consumption).toBe(0)
})

test('a deck costs less and holds less for whoever has some of its cards', async () => {
  const deck = rows('shop', 'ShopItemConf').find(each => each.ShopType === gameconf.ShopType.STBuildCardDeck)!
  const cards = deck.ItemPack!.map(each => row('item', 'ItemConf', 'Id', each.Id)!.EffectId!)
  const state = stateOf()
  state.user.currency[gameconf.CurrencyType.CURTDiamond] = 100_000
  // He is left with exactly one card of the deck, whatever he had before, so the price drops by
  // the worth of that card alone.
  const [owned, ...missing] = cards
  for (const id of missing) delete state.buildCards[id]
  state.buildCards[owned!] = new gamedef.BuildCard({ card_id: owned!, count: 1 })
  // The deduction follows the card's quality: one of quality 2 takes 300 off. The type assertion
  // only satisfies the compiler; the other keys can occur as well.
  const worth = { 1: 100, 2: 300, 3: 800, 4: 2000 }[row('cards', 'BuildCardConf', 'Id', owned!)!.Quality as 1]!
  const buy = (price: number) =>
    client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: deck.Id, count: 1, price })
  expect((await buy(deck.Price!)).error_code).toBe(10451)
  expect((await buy(deck.Price! - worth)).error_code).toBe(0)
  const { get_items, replace_items } = await client.next(cmsg.CNotifyGetItems)
  expect([get_items.length, replace_items.length]).toEqual([missing.length, 0])
})

test('a purchase on an adventure counts for the tasks of the day as well', async () => {
  server.console('adventure 112')
  const quest = stateOf().quests[113]!
  // Put back to incomplete with a count of 0, so that the 1 at the end can only stem from this
  // purchase.
  quest.status = gamedef.QuestStatus.QUEST_STATUS_INCOMPLETE
  quest.progress[0]!.count = 0
  const request = { map_id: 1, shop_id: 142, count: 1, price: shopRow(142).Price! }
  expect((await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, request)).error_code).toBe(0)
  expect(quest.progress[0]!.count).toBe(1)
})
