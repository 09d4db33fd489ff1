// The page of goods: shelves, and the chosen good beside them.
import { label, layout, node, sprite } from '#engine'
import { buyRow } from '#ui/look/controls'
import { hold, listView, page } from '#ui/look/frames'
import { tall } from '#ui/look/higher'
import { color, gilded, panel, rule } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { countdown, oldPrice } from './price.pieces'
import { ShopGoodsPage } from './ShopGoodsPage'
import { ShopItemInfoComp } from './ShopItemInfoComp'

/** Beside what can be chosen on a page. */
export const side = { w: 360, h: 768, x: 596, y: page.top - 8 - 384 }

/**
 * The buying row is made before the column of words, because the column takes its place from the
 * row's position and height.
 */
function info(): ShopItemInfoComp {
  const stage = sprite('stage', { y: 185 }).node
  const { node: countdownNode, words: countdownLabel } = countdown('countdown')
  const shopItemName = label('shopItemName', {
    ...gilded,
    size: 29,
    outline: 2.5,
    outlineColor: 0x140a1c,
    w: 330,
    fit: 'shrink',
    align: 'center',
  })
  const desc = label('desc', {
    size: 16,
    color: color.text,
    w: 300,
    maxWidth: 300,
    lineHeight: 25,
    fit: 'clamp',
    align: 'center',
    h: 56,
  })
  const ctrl = listView('pack', { w: 300, h: 76 }, { raw: 1, itemWidth: 72, itemHeight: 72, alginHorizonCenter: true })
  const originPrice = oldPrice('originPrice', { x: 92 })
  // Anchored at its bottom edge, the row starts 360 below the panel's middle, which leaves 24 free
  // under it in a panel 768 high.
  const row = buyRow('buying', { anchorY: 0, y: -360 }, originPrice)
  const { priceview, countSelect, buyBtn } = row
  // The column grows upwards from 6 above the top of the buying row: with a row 100 high it would
  // start at -360 + 100 + 6 = -254. A higher row therefore pushes the words towards the stage.
  const words = layout(
    'words',
    { dir: 'column', gapY: 6, anchorY: 0, y: row.node.y + row.node.height + 6 },
    countdownNode,
    shopItemName,
    desc,
    rule('rule', { w: 300 }),
    ctrl,
  )
  return tall(panel('shopItemInfo', side, stage, words, row), [], [row]).node.add(ShopItemInfoComp, {
    stage: stage.add(RuntimeImg),
    countdownNode,
    countdownLabel,
    shopItemName,
    desc,
    originPrice,
    ctrl,
    buyRow: row,
    priceview,
    countSelect,
    buyBtn,
  })
}

export function goodsPage(): ShopGoodsPage {
  // 402 is half the height of the list, so its upper edge lies 4 above the top of the page.
  const ctrl = listView('goods', { w: 984, h: 804, x: -96, y: page.top + 4 - 402 })
  // Four cells and three gaps take 4 * 228 + 3 * 14 = 954 of the 984 in width; a fifth cell would
  // not fit.
  Object.assign(ctrl, { itemWidth: 228, itemHeight: 300, spacingx: 14, spacingy: 14 })
  const shopItemInfo = info()
  return node('commoncontent', { active: false }, hold('both', ctrl), hold('right', shopItemInfo)).add(ShopGoodsPage, {
    ctrl,
    shopItemInfo,
  })
}
