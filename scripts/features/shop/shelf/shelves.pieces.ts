// The page of goods: shelves, and the chosen good beside them.
import { GameCore } from '#core/GameCore'
import { label, node, sprite } from '#engine'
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

function info(): ShopItemInfoComp {
  // The picker is higher on phones.
  const up = GameCore.isNative ? 26 : 0
  const stage = sprite('stage', { y: 185 }).node
  const { node: countdownNode, words: countdownLabel } = countdown('countdown', {
    w: GameCore.isNative ? 216 : 190,
    y: up + 26,
  })
  const shopItemName = label('shopItemName', {
    ...gilded,
    size: 29,
    outline: 2.5,
    outlineColor: 0x140a1c,
    w: 330,
    fit: 'shrink',
    align: 'center',
    y: up - 12,
  })
  const desc = label('desc', {
    size: 16,
    color: color.text,
    w: 300,
    maxWidth: 300,
    lineHeight: 25,
    fit: 'clamp',
    align: 'center',
    h: 50,
    y: up - 62,
  })
  const ctrl = listView(
    'pack',
    { w: 300, h: 76, y: up - 144 },
    { raw: 1, itemWidth: 72, itemHeight: 72, alginHorizonCenter: true },
  )
  const row = buyRow('buying', { y: -274 })
  const { priceview, countSelect, buyBtn } = row
  const originPrice = oldPrice('originPrice', { x: 92, y: GameCore.isNative ? -257 : -263 })
  const parts = [stage, countdownNode, shopItemName, desc, rule('rule', { w: 300, y: up - 98 }), ctrl, row, originPrice]
  return tall(panel('shopItemInfo', side, ...parts), [], [row, originPrice]).node.add(ShopItemInfoComp, {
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
  const ctrl = listView('goods', { w: 984, h: 804, x: -96, y: page.top + 4 - 402 })
  Object.assign(ctrl, { itemWidth: 228, itemHeight: 300, spacingx: 14, spacingy: 14 })
  const shopItemInfo = info()
  return node('commoncontent', { active: false }, hold('both', ctrl), hold('right', shopItemInfo)).add(ShopGoodsPage, {
    ctrl,
    shopItemInfo,
  })
}
