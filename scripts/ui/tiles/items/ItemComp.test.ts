/*
 * Checks the item tile through its real layout in a small test world: counts and buying, validity,
 * frames by quality, unknown items, and what taps, long presses and slides bring up. `tile` builds
 * each tile, and the tests then read its labels and sprites, the world's texts or the calls to
 * `WinMgr.showWin`. That method is replaced where a window would open, so only the call is seen.
 */
import { expect, test, vi } from 'vitest'
import { Button, input, scenes, type Touch } from '#engine'
import { startWidgets } from '#test/widgets'
import { createItem } from '#ui/prefabs/widgetFactories'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { ItemComp } from './ItemComp'

/**
 * The fields are assigned in the order they are written, through the setters. `item` therefore
 * comes last, since its setter reads the switches.
 */
const tile = (fields: Partial<ItemComp> = {}) =>
  Object.assign(scenes.root.addChild(createItem()!).need(ItemComp), fields)
const stone = (count: number) => ({ item_id: 10017, count })

test.each([
  { enableBuy: false, count: 0, text: '', mask: false },
  { enableBuy: true, count: 0, text: '0', mask: true },
  { enableBuy: true, count: 123456, text: '123456', mask: false },
])('$count items, more to buy: $enableBuy', async ({ enableBuy, count, text, mask }) => {
  await startWidgets()
  const item = tile({ enableBuy, item: stone(count) })
  // The sign for buying is created only when first needed; until then `find` has nothing, which
  // counts as hidden.
  expect([item.countLabel.text, item.itemMask.active, item.node.find('add')?.active ?? false]).toEqual([
    text,
    mask,
    mask,
  ])
  // From none to three: the count turns white again and the shade goes.
  item.itemCount = 3
  expect([item.countLabel.text, item.countLabel.color, item.itemMask.active]).toEqual(['3', 0xffffff, false])
})

test('more of an item is counted on its tile, and not on its record', async () => {
  await startWidgets()
  const item = tile({ item: stone(5) })
  item.addCount(2)
  item.addCount(2)
  // 5 + 2 + 2 = 9 on the label, while the record still says 5.
  expect([item.countLabel.text, item.itemCount]).toEqual(['9', 5])
})

test("seven gods' tokens to come are one for seven days", async () => {
  const world = await startWidgets()
  tile({ item: { item_id: 10061, count: 7 } })
  // The only text: a token to come shows its time in place of a count.
  expect(world.texts()).toEqual(['7天'])
})

// A common building card, a hero of each rarity, and an item that goes by its own quality.
test.each([
  [200008, 'quality_card_1', 0x52d08e],
  [300013, 'quailty_hero_1', 0xffffff],
  [300001, 'quailty_hero_0', 0xffffff],
  [10017, 'quality_2', 0x31c7ff],
])('item %i has the frame %s', async (item_id, frame, color) => {
  await startWidgets()
  const item = tile({ enableName: true, item: { item_id, count: 1 } })
  expect([item.frame.picture, item.itemName.color]).toEqual([`base/item/${frame}`, color])
})

test('an item that the tables lack leaves nothing of the one before, and opens nothing', async () => {
  const world = await startWidgets({}, { touch: true })
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  // Fills icon, frame, name and time first, so that the unknown item has something to clear.
  const item = tile({ enableName: true, item: { item_id: 10061, count: 1, expire_time: 9e9 } })
  item.item = { item_id: 5, count: 0 }
  expect(world.texts()).toEqual([])
  expect([item.itemImg.node.active, item.frame.picture]).toEqual([false, ''])
  world.tap(item.node)
  expect(open).not.toHaveBeenCalled()
})

test('a long press shows the tip, and its release opens nothing', async () => {
  const world = await startWidgets({}, { touch: true })
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const item = tile({ nativeEnableTips: true, enableTips: true, item: stone(1) })
  const button = item.node.add(Button)
  const clicks = vi.fn()
  item.node.on('click', clicks)
  // Held for 0.5 without moving, which makes it a long press.
  world.drag(item.node, 0, 0, 0.5)
  expect(TipsMgr.currentTip?.name).toBe('ItemNativeTips')
  world.advance(0.5)
  expect([open.mock.calls.length, clicks.mock.calls.length, button.node.scale]).toEqual([0, 0, 1])
  // A short press on the same tile reaches both the window and the button's listener, so the long
  // one has blocked nothing for good.
  world.drag(item.node, 0, 0, 0.05)
  expect([open.mock.calls.length, clicks.mock.calls.length]).toEqual([1, 1])
})

test.each([
  ['slides off', false, 'ItemNativeTips'],
  ['moves a list', true, undefined],
])('a finger that quickly %s', async (_, movesList, tip) => {
  const world = await startWidgets({}, { touch: true })
  const item = tile({ nativeEnableTips: true, enableTips: true, item: stone(1) })
  input.down(0, 0)
  const list = scenes.root
  // The list takes the touch for itself, as a scrolling list does, and the tile's tip must then
  // stay away.
  if (movesList) list.once('touch-move', (touch: Touch) => touch.take(list))
  input.move(300, 0)
  input.up(300, 0)
  // No time passes between touch and release; only now could a delayed tip appear.
  world.advance(0.3)
  expect([item.node.shown, TipsMgr.currentTip?.name]).toEqual([true, tip])
})

test('a tap tells more on phones, unless the owner has other plans', async () => {
  const world = await startWidgets({}, { touch: true })
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const quiet = tile({ enableNativeClickTips: false, item: stone(1) })
  // Out of the way of the second tile, so that each tap meets one tile.
  quiet.node.x = 300
  const item = tile({ item: stone(1) })
  input.down(300, 0)
  input.up(300, 0)
  expect(open).not.toHaveBeenCalled()
  world.tap(item.node)
  // The window gets the tile's place, its parent and its width of 118.
  expect(open).toHaveBeenCalledExactlyOnceWith(WinMgr.ItemInfoWin, 0, item.item, { x: 0, y: 0 }, scenes.root, 118)
})
