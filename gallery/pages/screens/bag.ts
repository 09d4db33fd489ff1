// The bag, and what is done with single items.

import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node, sprite } from '#engine'
import { BagWin } from '#features/collection/bag/BagWin'
import bagWin from '#features/collection/bag/bagWin.layout'
import { ChestWin } from '#features/collection/bag/ChestWin'
import { ItemChooseGiftWin } from '#features/collection/bag/ItemChooseGiftWin'
import { ItemInfoWin } from '#features/collection/bag/ItemInfoWin'
import ItemInfoWindow from '#features/collection/bag/ItemInfoWin.layout'
import { ItemUseWin } from '#features/collection/bag/ItemUseWin'
import itemChooseGiftWin from '#features/collection/bag/itemChooseGiftWin.layout'
import itemUseWin from '#features/collection/bag/itemUseWin.layout'
import { QuickBuyWin } from '#features/collection/bag/QuickBuyWin'
import quickBuy from '#features/collection/bag/quickBuy.layout'
import chestPreviewWin from '#features/collection/reward/chestPreviewWin.layout'
import { gamedef } from '#schema/messages'
import currencyBar from '#ui/look/currencyBar'
import { page } from '../../page'

/** By item: how many, and for how many days. */
const owned: [itemId: number, count: number, days?: number][] = [
  [10061, 1, 1.4],
  [4444449, 320],
  [4222229, 1260],
  [4333339, 85],
  [4777779, 12],
  [4666669, 8],
  [700004, 1],
  [700003, 3],
  [700002, 12],
  [10078, 1],
  [310004, 1, 7],
  [210001, 1, 7],
  [10045, 6],
  [10017, 48],
  [10012, 2],
  [710002, 1],
  [10060, 2, 0.5],
  [10039, 5],
]
/**
 * Shared by the use, sell, contents and info pages. The count of 12 they pass matches the row in
 * the list above, but it goes straight to the window, not through the player's items.
 */
const chest = 700002

/**
 * Common backdrop of these pages. The picture is 2000 wide on a page of 1600, so it reaches 200
 * beyond either side.
 */
function shown(window: Node): Node {
  const night = sprite('night', { picture: 'bg/window', w: 2000, h: 900 })
  return node('page', { w: 1600, h: 900 }, night, window)
}

function bag(): Node {
  const items = owned.map(([item_id, count, days]) => {
    // Days become an absolute time in whole seconds, counted from the server's clock: with a day
    // of 86400 seconds, 0.5 ends 43200 seconds from now. Without days the field stays undefined,
    // so the item carries no end.
    const expire_time = days && Math.floor(GameCore.serverTimeStamp + days * daySeconds)
    return new gamedef.Item({ item_id, count, expire_time })
  })
  // Comes before show, which takes no items as an argument, so that the bag finds them in the
  // player's data.
  UserDataMgr.itemData.updateItem(items)
  const window = bagWin()
  window.need(BagWin).show()
  const page = shown(window)
  // Added to the page and not to the window, so the position counts from the page's centre: 776 of
  // 800 to the right and 407 of 450 up, close to the corner.
  page.addChild(Object.assign(currencyBar(), { x: 776, y: 407 }))
  return page
}

function useItem(isSold: boolean): Node {
  const window = itemUseWin()
  // One window serves both using and selling; the flag alone tells the two pages apart.
  window.need(ItemUseWin).show({ item_id: chest, count: 12 }, isSold)
  return shown(window)
}

function gift(): Node {
  const window = itemChooseGiftWin()
  // Takes the bare id, unlike the use and info windows, which want an item with its count.
  window.need(ItemChooseGiftWin).show(710002)
  return shown(window)
}

function buy(): Node {
  const window = quickBuy()
  // The last argument is the ready message that there are too few trumpets; the window does not
  // have to word it from the item's id.
  window.need(QuickBuyWin).show(1, 10011, 2, '喇叭不足')
  return shown(window)
}

function contents(): Node {
  const window = chestPreviewWin()
  window.need(ChestWin).show(chest)
  return shown(window)
}

function info(): Node {
  const window = ItemInfoWindow()
  window.need(ItemInfoWin).show({ item_id: chest, count: 12 })
  return shown(window)
}

export default [
  page('bag', bag),
  page('item_use', () => useItem(false)),
  page('item_sell', () => useItem(true)),
  page('item_gift', gift),
  page('item_quick_buy', buy),
  page('item_contents', contents),
  page('item_info', info),
]
