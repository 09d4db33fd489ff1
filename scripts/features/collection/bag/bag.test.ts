/*
 * Drives the bag, the windows opened from it and quick buying against a test lobby. Each test
 * begins with its own things and currency, opens a window, taps nodes by their path, and checks
 * the texts shown or the last message sent. Answers are given by hand through server.tell, so a
 * test can look at the state between request and answer. Time moves by world.advance, which the
 * windows need before their nodes are looked at.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { RenameWin } from './RenameWin'

/**
 * Expiry times are reckoned from this moment. The helper below sets the same clock again for each
 * test, so both agree.
 */
const now = clock('2026-01-05 12:00:00')
const chest = 700002
const gift = 710002
const trial = 10060

/**
 * Starts a lobby and clears the windows, so that a test meets only what it opens itself. The
 * returned last looks up the newest message whenever it is called, and throws if nothing was sent.
 */
async function begin(items: Init<gamedef.Item>[], currency: number[] = [], level = 30) {
  clock('2026-01-05 12:00:00')
  const begun = await startLobby({ user: { level, guide_step: 9999, currency }, items })
  WinMgr.clear()
  return { ...begun, last: () => begun.server.sent.at(-1)!.message }
}

test('the bag sorts its things, and tells which are there for a time', async () => {
  const { world } = await begin([
    { item_id: 10012, count: 2 },
    { item_id: chest, count: 12 },
    { item_id: 10017, count: 1, expire_time: now + 86_403 },
  ])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  const shown = () => world.need('bagWin/items/content').children.map(tile => tile.need(ItemComp).itemId)
  // The things were handed over in another order, with the chest second, so this shows the bag's
  // own sorting.
  expect(shown()).toEqual([chest, 10012, 10017])
  // The ledge carries the whole row.
  expect(world.need('bagWin/items/shelf').width).toBeGreaterThan(900)
  world.tap('bagWin/tab_2')
  world.advance(0.1)
  expect(shown()).toEqual([10017])
  // 86403 seconds are one day and three seconds. The pattern leaves the last digit open, so the
  // exact second does not matter.
  expect(world.texts('itemInfo').join()).toMatch('剩余有效时间：1天 00:00:0')
  world.tap('bagWin/tab_3')
  world.advance(0.1)
  // None of the three things belongs under this tab, so the hint for an empty list shows and the
  // details go away.
  expect(world.texts('bagWin/noFlag')).toEqual(['暂无物品'])
  expect(world.find('itemInfo')).toBeNull()
})

test('a full bag stays where it was scrolled to while only numbers change', async () => {
  const ids = Array.from({ length: 80 }, (_, i) => 200_001 + i)
  const { world } = await begin(ids.map(item_id => ({ item_id, count: 1 })))
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  const { scrollView } = world.need('bagWin/items').need(ListViewCtrl)
  const chosen = world.need('bagWin/items/content').children[3]!
  world.tap(chosen)
  scrollView.offset = { x: 0, y: 200 }
  world.advance(0.1)
  // The id is read from the tile and not from the list above, as the bag has its own order.
  const { itemId } = chosen.need(ItemComp)
  // The id is in the bag already, so only its count goes from 1 to 7, and the scroll offset of 200
  // has to stay.
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: itemId, count: 7 })])
  world.advance(0.1)
  expect(scrollView.offset.y).toBe(200)
  expect(world.texts('itemInfo')).toContain('拥有：7')
  // Something new lies in the bag: it begins anew.
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: chest, count: 1 })])
  world.advance(0.1)
  // The details no longer show the thing with 7 but one of which there is a single piece: the
  // choice was made anew.
  expect(world.texts('itemInfo')).toContain('拥有：1')
})

test('the bag goes on counting after the connection was lost', async () => {
  const { world } = await begin([{ item_id: chest, count: 12 }])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  const count = (count: number) => new gamedef.Item({ item_id: chest, count })
  // The same id is added again before the reconnect is announced. The later change to 9 must still
  // reach the open window.
  UserDataMgr.itemData.addItem(count(12))
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  world.advance(0.1)
  UserDataMgr.itemData.updateItem([count(9)])
  world.advance(0.1)
  expect(world.texts('itemInfo')).toContain('拥有：9')
})

test('news of the bag are over when it closes', async () => {
  const { world } = await begin([])
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: trial, count: 1 })])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  // Opening the bag leaves the count of new things at 1; only closing it brings the count to 0.
  expect(UserDataMgr.itemData.newGetCount).toBe(1)
  world.tap('bagWin/close')
  world.advance(0.5)
  expect(UserDataMgr.itemData.newGetCount).toBe(0)
})

test('a sale tells what it brings, and a refused one can be tried again', async () => {
  const { world, server, last } = await begin([{ item_id: chest, count: 12 }])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  world.tap('itemInfo/sell')
  world.advance(0.5)
  world.tap('itemUseWin/add')
  // One tap on add makes the count 2. The sum is for both chests: 600 gold and 10 shards for each.
  expect(world.texts('itemUseWin/sale').join()).toBe('您确定要出售白银宝箱 *2，获得1200金币20构筑卡碎片吗？')
  world.tap('itemUseWin/confirm')
  expect(last()).toMatchObject({ item_id: chest, count: 2 })
  // Tapping a button that is off throws. It stays off until the answer comes, so one sale cannot
  // be sent twice; the error below turns it on again.
  expect(() => world.tap('itemUseWin/confirm')).toThrow('is off')
  server.tell(ProtoBufId.CMSG_CRESPSELLITEM, { error_code: 5 })
  world.advance(0.5)
  world.tap('itemUseWin/confirm')
  server.tell(ProtoBufId.CMSG_CRESPSELLITEM, {})
  world.advance(0.5)
  expect(world.find('itemUseWin')).toBeNull()
})

test('a card from the bag gives the player another name', async () => {
  const { world, server, last } = await begin([{ item_id: 10040, count: 1 }])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  world.tap('itemInfo/use')
  world.advance(0.5)
  world.need('renameWin').need(RenameWin).editBox.text = '新名字'
  world.need('renameWin').need(RenameWin).clickConfirm()
  expect(last()).toMatchObject({ nickname: '新名字' })
  server.tell(ProtoBufId.CMSG_CRESPMODIFYNICKNAME, { error_code: 10050 })
  // The refused name is still in the box, so confirming again needs no new text.
  expect(world.find('renameWin')).not.toBeNull()
  world.need('renameWin').need(RenameWin).clickConfirm()
  server.tell(ProtoBufId.CMSG_CRESPMODIFYNICKNAME, {})
  world.advance(0.5)
  expect(world.find('renameWin')).toBeNull()
})

test('of a gift for two the latest choices are taken', async () => {
  const { world, last } = await begin([{ item_id: gift, count: 1 }])
  WinMgr.showWin(WinMgr.BAG)
  world.advance(0.5)
  world.tap('itemInfo/use')
  world.advance(0.5)
  const [a, b, c] = world.need('itemChooseGiftWin/items/content').children
  world.tap(a!)
  // The gift asks for two choices, so one alone leaves the button off.
  expect(() => world.tap('itemChooseGiftWin/confirm')).toThrow('is off')
  // With the third tap the first choice drops out: b and c remain, and their ids are the ones sent
  // below.
  for (const tile of [b!, c!]) world.tap(tile)
  world.tap('itemChooseGiftWin/confirm')
  expect(last()).toMatchObject({ item_id: gift, count: 1, param: { params: [200004, 200012] } })
})

test('whoever buys supplies by the pack reads how many are in it', async () => {
  const { world } = await begin([])
  WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, 142, 6_000_001)
  world.advance(0.5)
  expect(world.texts('quickBuy')).toContain('理智×10')
})

test('as many packs are bought as hold what is missing', async () => {
  const { world, last } = await begin([], [0, 500])
  // 3920 are missing. With 100 to a pack, 39 packs would hold 3900 and fall 20 short, so 40 are
  // bought.
  WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, 23, 100_099, 3920)
  world.advance(0.5)
  expect(world.texts('quickBuy').join()).not.toContain('共缺')
  world.tap('quickBuy/buy')
  expect(last()).toMatchObject({ shop_id: 23, count: 40 })
})

test('nobody is told of a shop that is closed for him', async () => {
  // The player is of level 6 here, not the usual 30, and the text must not mention the shop at
  // all.
  const { world } = await begin([], [0, 50], 6)
  WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, 1, 10_011)
  world.advance(0.5)
  expect(world.texts('quickBuy').join()).not.toContain('商城')
})

// The owned sum goes into the second place of the currency list: 50 pays for two pieces but not
// for the three missing. Where expected is null, the tap buys nothing and leads to a question
// about topping up.
test.each([
  { name: 'as many as are missing', owned: 10_000, missing: 3, told: '', expected: { count: 3 } },
  { name: 'no more than can be paid', owned: 50, missing: 3, told: '共缺3个', expected: { count: 2 } },
  { name: 'nothing without diamonds, but a way to them', owned: 0, missing: 2, told: '共缺2个', expected: null },
])('quick buying offers $name', async ({ owned, missing, told, expected }) => {
  const { world, last } = await begin([], [0, owned])
  WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, 1, 10_011, missing, '每日任务也会送')
  world.advance(0.5)
  expect(world.texts('quickBuy')).toContain('每日任务也会送')
  expect(world.texts('quickBuy').join()).toContain(told)
  expect(world.texts('quickBuy')).toContain('商城还可用金币购买25个')
  world.tap('quickBuy/buy')
  world.advance(0.5)
  if (expected) {
    expect(last()).toMatchObject({ shop_id: 1, ...expected })
    // The button is off while the answer is awaited.
    expect(() => world.tap('quickBuy/buy')).toThrow('is off')
    // The line breaks before the answer: nobody pays twice.
    GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
    world.advance(0.5)
    expect(world.find('quickBuy')).toBeNull()
  } else expect(world.texts('confirmWin').join()).toContain('前往充值')
})
