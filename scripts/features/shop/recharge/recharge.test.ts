/*
 * Plays purchases through a whole lobby: begin() opens the shop window on one row, number 190,
 * whose fields each test bends to its case. The tests then tap nodes by name and look at the texts
 * on screen or at the last message sent to the server. They cover the age limits, the listing of
 * rows, the price that is ordered, the ways between the tabs and the opening of payment pages.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { NativePhoneApi } from '#core/host/NativePhoneApi'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import type { cmsg, Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { CurrencyView } from '#ui/tiles/money/CurrencyView'
import { WinMgr } from '#ui/windows/WinMgr'
import type { RechargeWin } from './RechargeWin'

/**
 * Age 30 is above the limits tested below, so a test that says nothing about age can buy. The
 * clock is fixed because special prices depend on the date.
 */
async function begin(user: Init<cmsg.CNotifyUserData>['user'] = {}, change: Partial<ShopItemConfRow> = {}, tab = 1) {
  clock('2026-01-05 12:00')
  const begun = await startLobby({ user: { age: 30, ...user } })
  const row = ShopDataMgr.getShopDataById(190)!
  // A copy from before the change. ChannelLimit is taken out with undefined as its fallback, so
  // that restoring writes it even if the row had no such key; otherwise the limit of one test
  // would still hide the row in the next.
  const { ChannelLimit, ...before } = { ChannelLimit: undefined, ...row }
  // The row belongs to the shared table and is changed in place, before the window opens and reads
  // it. The change comes last and so wins over the two cleared times.
  Object.assign(row, { SpecialStartTs: undefined, SpecialEndTs: undefined }, change)
  onTestFinished(() => {
    Object.assign(row, { ChannelLimit, ...before })
  })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide, tab)
  begun.world.advance(0.5)
  return begun
}

// Amounts are in hundredths of a yuan. The rows sit on the edges: at 17 a price of 10000 passes
// and at 16 one of 10001 does not; at 14 a month of 15000 plus 5000 passes, while at 12 a month of
// 15001 plus 5000, one more than 20000, is refused. Below 12 even a price of 1 is refused, and an
// age of 0 is treated the same way.
test.each([
  { age: 18, price: 64_800, month: 90_000, why: null },
  { age: 17, price: 10_000, month: 30_000, why: null },
  { age: 16, price: 10_001, month: 0, why: words_ch.UserConfMgr1 },
  { age: 14, price: 5000, month: 15_000, why: null },
  { age: 14, price: 5001, month: 0, why: words_ch.UserConfMgr },
  { age: 12, price: 5000, month: 15_001, why: words_ch.UserConfMgr },
  { age: 11, price: 1, month: 0, why: words_ch.recharge_unAdult },
  { age: 0, price: 1, month: 0, why: words_ch.recharge_unAdult },
])('at $age, $price after $month this month: $why', async ({ age, price, month, why }) => {
  const { world } = await begin({ age, pay_record: { monthly_consumption: month } }, { Price: price })
  world.tap('recharge_190')
  world.advance(0.5)
  // The choice of payment opens exactly when there is no reason to refuse.
  expect(world.find('rechargeChannelWin') === null).toBe(why !== null)
  if (why) expect(world.texts('confirmWin')).toContain(why)
})

test('whoever taps the purse on another page of the window is led to the diamonds', async () => {
  await begin({}, {}, 2)
  const { titleLabel } = WinMgr.getWin<RechargeWin>(WinMgr.RECHARGE)!
  const before = titleLabel.text
  // The window is already open on its second tab, so this has to turn the tab of the same window.
  scenes.root.getDeep(CurrencyView)!.showRecharge()
  expect([before, titleLabel.text]).toEqual([words_ch.recharge_tab_2, words_ch.recharge_tab_1])
})

test('prices are written short, and what the first purchase adds is gone after it', async () => {
  const { world, server } = await begin({}, { Price: 680 })
  // 680 is written as 6.8, without a closing zero. The wide gap in the second text is kept free
  // for the picture of the gem.
  expect(world.texts('recharge_190')).toEqual(['60钻石', '额外赠送        60', '￥6.8'])
  server.tell(ProtoBufId.CMSG_CNOTIFYSHOPITEMBUYRECORDUPDATE, { data: [{ shop_item_id: 190, buy_count: 1 }] })
  world.advance(0.1)
  expect(world.texts('recharge_190')).toEqual(['60钻石', '￥6.8'])
})

// A limit that names another channel as well hides the row: [1, 3] is not listed, although 1 is in
// it. The odd count of 77 makes the row easy to tell from its neighbours.
test.each([
  { limit: [1], isListed: true },
  { limit: [3], isListed: false },
  { limit: [1, 3], isListed: false },
])('a row for the channels $limit is listed on channel 1: $isListed', async ({ limit, isListed }) => {
  const { world } = await begin({}, { ChannelLimit: limit, ItemPack: [{ Id: 100088, Count: 77 }] })
  expect(world.texts('recharge/content').includes('77钻石')).toBe(isListed)
})

// The clock stands in 2026, so an end in 2999 leaves the special price of 300 in force, and one in
// 2001 brings back 600. The total shows the full price in both cases.
test.each([
  { end: '2999-01-01', total: '（商品总价）￥6', price: '￥3', ordered: 300 },
  { end: '2001-01-01', total: '（商品总价）￥6', price: '￥6', ordered: 600 },
])('a special price until $end is charged as $ordered', async ({ end, total, price, ordered }) => {
  const change = { Price: 600, SpecialPrice: 300, SpecialPriceStartTime: '2000-01-01', SpecialPriceEndTime: end }
  const { world, server } = await begin({}, change)
  world.tap('recharge_190')
  world.advance(0.5)
  const texts = world.texts('rechargeChannelWin')
  expect(texts).toContain(total)
  // Once beside the goods and once on the button. The total has words before its number and is not
  // counted.
  expect(texts.filter(text => text === price)).toHaveLength(2)
  world.tap('rechargeChannelWin/pay')
  expect(server.sent.at(-1)!.message).toMatchObject({
    shop_item_id: 190,
    count: 1,
    price: ordered,
    total_price: ordered,
    pay_channel: 1,
  })
  expect(world.find('rechargeChannelWin')).toBeNull()
  expect(world.texts('loadingView').join()).toContain(words_ch.orderCreating)
})

// Without the tap on the other app the order would carry pay channel 1, as in the test above.
test('the other app is paid with once it is chosen', async () => {
  const { world, server } = await begin()
  world.tap('recharge_190')
  world.advance(0.5)
  world.tap('rechargeChannelWin/wechat')
  world.tap('rechargeChannelWin/pay')
  expect(server.sent.at(-1)!.message).toMatchObject({ pay_channel: 2, pay_trade_type: 1 })
})

test('the bar of the currencies leads back from the levels to the diamonds', async () => {
  const { world } = await begin({}, {}, 2)
  expect(world.texts('rechargeWin/corner')).toEqual(['神力特权'])
  expect(world.find('rechargeWin/recharge_190')).toBeNull()
  world.tap('currencyview/diamonds/add')
  world.advance(0.1)
  expect(world.texts('rechargeWin/corner')).toEqual(['充值'])
  expect(world.find('rechargeWin/recharge_190')).not.toBeNull()
})

test('a phone without payment apps opens the page that an order names, and nothing else', async () => {
  await startLobby({}, { touch: true })
  // Replaced by a stub, so that no page really opens and the calls can be counted.
  const opened = vi.spyOn(GameCore.currentScene!, 'openWeb').mockReturnValue()
  NativePhoneApi.instance.aliPay('http://pay.example/?tradeId=no1')
  NativePhoneApi.instance.wechatPay('javascript:alert(1)')
  // One call for two requests: the second address is no web page and has to be dropped. The trade
  // number is read out of the first and handed on beside it.
  expect(opened.mock.calls).toEqual([['http://pay.example/?tradeId=no1', 'no1']])
})
