// The shop of the lobby, one page for each of its kinds of goods.

import { FunctionId } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { type Node, node, sprite } from '#engine'
import { ShopCardPrefabWin } from '#features/shop/decks/ShopCardPrefabWin'
import shopCardPrefabWin from '#features/shop/decks/shopCardPrefabWin.layout'
import { ItemPackWin } from '#features/shop/packs/ItemPackWin'
import itemPackWin from '#features/shop/packs/itemPackWin.layout'
import { ShopWin } from '#features/shop/window/ShopWin'
import shopWin from '#features/shop/window/shopWin.layout'
import { gameconf, gamedef } from '#schema/messages'
import currencyBar from '#ui/look/currencyBar'
import { page } from '../../page'

/** What the player has bought already. */
const bought = [80, 403, 92, 111]

/** By the place of its tab. */
function shop(tab: number): Node {
  // The player's data is filled in before the window is built: purchases first, then the opened
  // functions, then the daily offer.
  const player = UserDataMgr.instance
  for (const shop_item_id of bought) {
    UserDataMgr.instance.updateShopLimitData(
      new gamedef.UserShopItemLimitData({ data: { shop_item_id, buy_count: 1 } }),
    )
  }
  for (const id of [FunctionId.FLASH_SALE, FunctionId.DAILY_DEALS]) player.openFuncByType(id)
  // One offer, item 115, with its single piece still left. Time is counted in seconds, so it ends
  // in 9999 seconds, or 2 h 46 min 39 s.
  UserDataMgr.activityData.specialSuperDailyShop = new gamedef.PersonalShop({
    shop_type: gameconf.ShopType.STDailySuperSpecialPrice,
    shop_items: { 115: { left_count: 1, total_count: 1, end_time: GameCore.serverTimeStamp + 9999 } },
  })
  const window = shopWin()
  const screen = shown(window)
  // `show` runs before the tab is selected, so the choice made here is the last one.
  const { tabGroup } = window.need(ShopWin)
  window.need(ShopWin).show()
  tabGroup.selectTabByIndex(tab)
  // The bar is a child of the page, not of the window, and is added last so that it lies on top.
  screen.addChild(Object.assign(currencyBar(), { x: 776, y: 407 }))
  return screen
}

function shown(window: Node): Node {
  return node('page', { w: 1600, h: 900 }, sprite('night', { picture: 'bg/window', w: 2000, h: 900 }), window)
}

/** All that the chosen pack holds. */
function reward(): Node {
  // Starts from the first tab and only switches on the node `reward`, which must already exist
  // somewhere in the window.
  const screen = shop(0)
  screen.find('reward')!.active = true
  return screen
}

/** The player has some of the cards. */
function decks(tab: number): Node {
  // The cards are handed over before the window is built, one copy of each. From there on the
  // steps are those of `shop`.
  const owned = [1012, 1046, 1025].map(card_id => new gamedef.BuildCard({ card_id, count: 1 }))
  UserDataMgr.buildCardData.addBuildcards(owned, true)
  const window = shopCardPrefabWin()
  const screen = shown(window)
  const { tabGroup } = window.need(ShopCardPrefabWin)
  window.need(ShopCardPrefabWin).show()
  tabGroup.selectTabByIndex(tab)
  screen.addChild(Object.assign(currencyBar(), { x: 776, y: 407 }))
  return screen
}

function pack(): Node {
  const window = itemPackWin()
  // If the table has no entry 48, the window is given undefined as its pack.
  window.need(ItemPackWin).show(ShopDataMgr.getShopDataById(48)?.ItemPack, '岁末福袋')
  return shown(window)
}

/**
 * The numbers are places in the tab group, so a change in the order of the tabs changes what these
 * pages show. Tabs 1 and 3 have no page here.
 */
export default [
  page('shop', () => shop(2)),
  page('shop_first', () => shop(0)),
  page('shop_reward', reward),
  page('shop_special', () => shop(4)),
  page('shop_daily', () => shop(5)),
  page('shop_cards', () => shop(6)),
  page('shop_flash', () => shop(7)),
  page('shop_decks', () => decks(0)),
  page('shop_deck_quest', () => decks(4)),
  page('item_pack', pack),
]
