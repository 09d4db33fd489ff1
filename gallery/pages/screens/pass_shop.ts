// The shop of the pass: what the coins of the season buy.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { ShopItemConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { label, type Node, node, richText, sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { goodPicture } from '#features/shop/shelf/goodPicture'
import { ShopCommonItem } from '#features/shop/shelf/ShopCommonItem'
import { gamedef } from '#schema/messages'
import { buyRow } from '#ui/look/controls'
import { fullScreen, listView, page as place } from '#ui/look/frames'
import { color, countdownDigits, gold, panel, rule } from '#ui/look/look'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { page } from '../../page'
import { amount, onGround, signTab } from '../../parts'

/**
 * This one id stands for the stock in the player's bag, the currency of the offer and the icon
 * beside the balance.
 */
const coin = 10014
/**
 * The order is that of the shelf, and the first id is also the good that is marked as selected and
 * described in the side panel.
 */
const goods = [64, 65, 66, 67, 68, 69, 70, 71]
/**
 * Shared by the list and the stall behind it, so that both stay centred on the same x.
 */
const shelf = { w: 952, x: -96 }
/**
 * Purchases already made, by shop item id. Goods that are not listed get no record from prepare.
 */
const bought: Record<number, number> = { 65: 2, 67: 5 }

/**
 * Writes the season, the coins and the purchases into the shared stores. It has to run before the
 * parts of the screen are built, since they read the level and the coins back while being built.
 */
function prepare(): void {
  UserDataMgr.bpData.data = new gamedef.BattlePass({ season_id: 3, level: 19, exp: 1860 })
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: coin, count: 1450 })])
  // Object.entries hands the ids back as strings, hence the Number around them in the record.
  for (const [id, buy_count] of Object.entries(bought)) {
    const data = { shop_item_id: Number(id), buy_count }
    UserDataMgr.purchaseData.updateShopLimitData(new gamedef.UserShopItemLimitData({ data }))
  }
}

function shelves(): Node {
  const list = listView('goods', { w: shelf.w, h: 626, x: shelf.x, y: -128 })
  list.initListCtrl(228, 300, 8, 8)
  for (const id of goods) {
    const cell = createPrefabNode('prefabs/win/shop/shopCommonItem')!
    const good = cell.need(ShopCommonItem)
    good.shopItem = ShopDataMgr.getShopDataById(id)!
    // Has to agree with the row passed to info, which is that of goods[0] as well; otherwise the
    // panel would describe another good than the marked one.
    good.selected = id === goods[0]
    list.addItem(cell)
  }
  list.resizeContent()
  return list.node
}

/**
 * The row needs at least one entry in ItemPack, and that item must exist in the item table,
 * because the description is taken from it without a fallback.
 */
function info(row: ShopItemConfRow): Node {
  const buying = buyRow('buying', { y: -274 })
  // Both limits come straight from the table row. That fits the good shown, 64, which has no entry
  // in bought and so has its full limit left.
  buying.offer = { price: row.Price ?? 0, itemId: coin, most: row.MaxBuyCount, left: row.BuyLimitCount }
  // Half of the height of 768 is 384, so the upper edge lies 8 below the top of the page.
  return panel(
    'itemInfoNode',
    { w: 360, h: 768, x: 596, y: place.top - 8 - 384 },
    sprite('shopItemImg', { picture: goodPicture(row, 'stage'), y: 185 }),
    label('shopItemName', { text: row.Name, font: 'serif', bold: true, size: 34, gradient: gold, outline: 3, y: -18 }),
    label('desc', {
      text: ItemDataMgr.getItemDataById(row.ItemPack![0]!.Id)!.Desc,
      size: 17,
      color: color.text,
      maxWidth: 300,
      lineHeight: 27,
      align: 'center',
      y: -74,
    }),
    rule('rule', { w: 300, y: -118 }),
    richText('limit', { text: `限购 <color=#FFD076>${row.BuyLimitCount}</color> 次`, size: 18, y: -148 }),
    buying,
  ).node
}

/** It opens what is locked. */
function passLevel(): Node {
  const digits = countdownDigits('level', { y: 4 }, 50)
  // Read from the store and not written as a number here, so it follows what prepare has put
  // there.
  digits.num = UserDataMgr.bpData.currentLevel
  return node(
    'level',
    { x: -686, y: -354 },
    sprite('laurels', { picture: 'pass/laurels' }),
    digits,
    label('caption', { text: '通行证等级', size: 18, bold: true, outline: 2, y: -68 }),
  )
}

function passShop(): Node {
  // The arguments of fullScreen are evaluated right after this, and passLevel, shelves and amount
  // among them depend on the filled stores.
  prepare()
  return fullScreen(
    'passShop',
    '通行证',
    sprite('keeper', { picture: 'god/unarmed/赫尔墨斯', w: 600, h: 800, scale: 0.55, x: -200, y: 228 }),
    sprite('clouds', { picture: 'shop/clouds_neutral', w: 2000, h: 325, y: -300 }),
    passLevel(),
    sprite('stall', { picture: 'pass/stall', w: 980, h: 700, x: shelf.x, y: -122 }),
    label('title', {
      text: '战令商店',
      font: 'serif',
      size: 50,
      bold: true,
      gradient: gold,
      outline: 4,
      anchorX: 0,
      x: 0,
      y: 304,
    }),
    richText('time', {
      text: StringUtils.Format(words_ch.bp_remainTime, '9天13小时'),
      size: 21,
      bold: true,
      outline: 2.5,
      anchorX: 0,
      x: 2,
      y: 256,
    }),
    shelves(),
    info(ShopDataMgr.getShopDataById(goods[0]!)!),
    signTab(words_ch.battlepass_tab_1, 'present', { x: -686, y: place.top - 36 }, { dot: true }),
    signTab(words_ch.battlepass_tab_3, 'shop', { x: -686, y: place.top - 108 }, { chosen: true }),
    signTab(words_ch.battlepass_tab_2, 'tied-scroll', { x: -686, y: place.top - 180 }, { dot: true }),
    amount(`item/${coin}`, UserDataMgr.getItemCount(coin), { x: 690, y: 407 }),
  ).root
}

export default [page('pass_shop', () => onGround('popup/bg_battlepass', passShop()))]
