// The treasury of a guild: its goods stand in the niches of the hall, paid for in merit.

import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { gamedef } from '#schema/messages'
import { buyRow } from '#ui/look/controls'
import { fullScreen, listView } from '#ui/look/frames'
import { color, commonButton, gold, panel, rule } from '#ui/look/look'
import { page } from '../../page'
import { amount, guildTabs, onGround } from '../../parts'

/** By the id of the good: how many are left, and how many the player has bought. */
const offers: [id: number, left: number, bought: number][] = [
  [161, 1, 0],
  [159, 2, 0],
  [150, 3, 0],
  [152, 3, 0],
  [151, 2, 1],
  [155, 1, 0],
  [160, 1, 0],
  [154, 5, 0],
]
/**
 * An id, not an index: good() compares each offer with it and info() looks up the same good. It is
 * read when the module loads, so offers must not be empty.
 */
const chosen = offers[0]![0]
/**
 * One source for three readers: price() judges by the merit, money() shows both figures, and
 * guildShopView() writes the merit into the player's items. A change here reaches them all.
 */
const purse = { merit: 2480, refreshes: 3 }

/**
 * Four tiles fill the list's width of 1080, and two rows take 712 of its 720, so the eight offers
 * fit.
 */
const tile = { w: 270, h: 356 }

/**
 * The price is always held against the merit, whatever item the icon shows. An exact match is
 * enough: at 2480 the figure is white, at 2481 it takes the bad colour.
 */
function price(itemId: number, count: number): Kid {
  const enough = count <= purse.merit
  return layout(
    'priceview',
    { gapX: 6, y: -32 },
    sprite('icon', { picture: `item/${itemId}`, w: 28, h: 28 }),
    label('price', { text: String(count), size: 22, bold: true, color: enough ? 0xffffff : color.bad }),
  )
}

/**
 * The offer brings only the numbers of the moment; name, price and limit come from the shop data
 * under the same id. The id must exist there, since an undefined row would throw while being taken
 * apart.
 */
function good([id, left, bought]: (typeof offers)[number]): Node {
  const { Name, ItemPack, RequireItemId, Price, BuyLimitCount } = ShopDataMgr.getShopDataById(id)!
  // Only the first item of the pack is shown, so the pack must not be empty.
  const { Id, Count } = ItemPack![0]!
  // The player's own purchases against the limit decide, not the stock. The offer [151, 2, 1] is
  // sold out if its limit is 1, although two are left.
  const soldOut = bought >= BuyLimitCount!
  // The glow and the bright plinth both follow the chosen id. The picture turns grey and gets the
  // sold mark when the limit is reached. The count is written only above 1, so a single item
  // carries no x1.
  const made = node(
    'guildShopItem',
    tile,
    id === chosen && sprite('border', { picture: 'guild/good_glow', y: 64 }),
    sprite('shopImg', { picture: `guild/good/${Id}`, y: 64, grey: soldOut }),
    Count > 1 && label('shopItemCountLabel', { text: `x${Count}`, size: 22, bold: true, outline: 2.5, x: 66, y: -18 }),
    soldOut && sprite('soldOutNode', { picture: 'shop/sold', angle: 8, y: 60 }),
    sprite(
      'plinth',
      { picture: id === chosen ? 'kit/chip_ready' : 'kit/tip', w: 240, h: 116, y: -102 },
      label('shopItemName', { text: Name, font: 'serif', size: 22, bold: true, gradient: gold, outline: 2, y: 34 }),
      layout(
        'left',
        { gapX: 14, y: 2 },
        label('buyLimitLabel', {
          text: StringUtils.Format(words_ch.common_buyLimitLabel2, bought, BuyLimitCount!),
          size: 16,
          color: 0xa9b7dd,
        }),
        label('lbInventorycount', { text: `${words_ch.guildInventory}${left}`, size: 16, color: color.good }),
      ),
      price(RequireItemId!, Price!),
    ),
  )
  made.add(Button, { zoom: 1 })
  return made
}

function info(): Kid {
  const { Name, ItemPack, RequireItemId, Price, BuyLimitCount, MaxBuyCount } = ShopDataMgr.getShopDataById(chosen)!
  const row = buyRow('buying', { y: -270 })
  // The row is made first and then told what it sells. It gets the full limit as what is left,
  // which fits the chosen offer because its bought count is 0.
  row.offer = { price: Price!, itemId: RequireItemId!, most: MaxBuyCount!, left: BuyLimitCount! }
  return panel(
    'itemInfoNode',
    { w: 440, h: 776, x: 556, y: -42 },
    sprite('shopItemImg', { picture: `shop/stage/${ItemPack![0]!.Id}`, w: 426, h: 473, y: 144 }),
    label('shopItemName', { text: Name, font: 'serif', size: 36, bold: true, gradient: gold, outline: 3, y: -34 }),
    label('desc', {
      text: '猫首女神，一半温柔，一半利爪，全凭心情。',
      size: 18,
      color: color.text,
      maxWidth: 380,
      lineHeight: 28,
      y: -82,
    }),
    rule('rule', { w: 340, y: -114 }),
    label('limitCountLabel', { text: `限购${BuyLimitCount}次`, size: 18, color: 0xa9b7dd, y: -140 }),
    row,
  )
}

function foot(): Kid {
  // The buttons stand 206 apart and are 190 wide, which leaves 16 between them. The label is
  // anchored on its left, so a longer text grows towards them.
  return node(
    'foot',
    { y: -402 },
    label('nextRefreshLabel', {
      text: StringUtils.Format(words_ch.guildNextTime, '08:12:45'),
      size: 20,
      color: color.ice,
      outline: 2,
      anchorX: 0,
      x: -764,
    }),
    commonButton('gotoCharge', { text: '充值', kind: 'second', w: 190, h: 62, x: -203 }),
    commonButton('gotoPreviewWin', { text: '商店预览', kind: 'second', w: 190, h: 62, x: 3 }),
    commonButton('refresh', { text: '刷新商品', kind: 'second', w: 190, h: 62, x: 209 }),
  )
}

function money(): Kid {
  const both = [amount('item/10037', purse.refreshes), amount('item/10032', purse.merit)]
  // Anchored on the right at 776, which is also the right edge of the info panel, 556 + 220.
  // Larger amounts therefore widen the row to the left.
  return layout('money', { gapX: 16, anchorX: 1, x: 776, y: 407 }, ...both)
}

function guildShopView(): Node {
  // This writes to the shared player data, which outlives the page. It comes before the views are
  // built, so whatever reads item 10032 while they are being made finds the same 2480 that money()
  // shows.
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: 10032, count: purse.merit })])
  const list = listView('ctrl', { w: 1080, h: 720, x: -236, y: -1 })
  list.initListCtrl(tile.w, tile.h, 0, 0)
  // The list is given the tile size first, then filled, then measured; the tiles follow the order
  // of offers.
  for (const offer of offers) list.addItem(good(offer))
  list.resizeContent()
  const { root } = fullScreen('MyGuildWin', '公会', list, info(), foot(), money(), guildTabs(3))
  return onGround('guild/wall', root)
}

export default [page('guild_shop', guildShopView)]
