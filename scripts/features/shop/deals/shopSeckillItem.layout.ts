/*
 * Builds the cell of a flash sale: countdown on top, picture and name in the middle, then the
 * remaining count, the old and new price and the buy button. The nodes are made first, put under
 * one root, and handed to ShopSeckillItem as its fields, so the component fills in what is left
 * blank here. A click on the button goes to its requestBuy.
 */
import { label, layout, node, richText, sprite } from '#engine'
import { oldPrice } from '#features/shop/shelf/price.pieces'
import { color, commonButton, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { ShopSeckillItem } from './ShopSeckillItem'

const size = { w: 326, h: 640 }

export default () => {
  const iconWarning = sprite('iconWarning', { picture: 'kit/dot', w: 20, h: 20 }).node
  const sign = sprite('sign', { picture: 'kit/glyph_hourglass', w: 24, h: 24 })
  const countDownLabel = label('countDownLabel', { size: 20, bold: true, color: 0xffd88c, outline: 2 })
  const time = layout('time', { gapX: 7, y: 280 }, sign, countDownLabel, iconWarning)
  const itemIcon = sprite('itemIcon', { w: 240, h: 300, y: 104 }).node
  const itemName = tileName('itemName', { size: 26, w: 296, fit: 'shrink', y: -72 })
  const remainCountInfo = richText('remainCountInfo', { size: 17, bold: true, outline: 1.5, y: -116 })
  const words = (text: string) => label('words', { text, size: 17, color: color.label, outline: 1.5 })
  const originPrice = oldPrice('originPrice', { size: 18, sign: true })
  const before = layout('before', { gapX: 4, y: -156 }, words('原价：'), originPrice)
  // The scale is set on the node itself; the component that shows the amount is fetched from this
  // same node further down.
  const price = Object.assign(priceview(), { scale: 1.3 })
  const now = layout(
    'now',
    { gapX: 16, y: -196 },
    label('words', { text: '秒杀价', size: 20, bold: true, color: 0xff9a80, outline: 2 }),
    price,
  )
  const button = commonButton('btnBuy', { text: '购买', kind: 'second', w: 270, h: 64, size: 27, y: -262 })
  const statuIcon = sprite('statuIcon', { scale: 1.6, y: 104 })
  const statuLabel = label('statuLabel', { size: 24, bold: true, color: color.label, outline: 2, y: -262 })
  // The cover is as large as the cell, comes last among its children and starts inactive. Its icon
  // sits at y 104 like the item's picture, and its label at y -262 like the button, so a state
  // shown here takes the place of both.
  const bg_disable = sprite('bg_disable', { picture: 'shop/dark', ...size, active: false }, statuIcon, statuLabel).node
  // The well is 128 high around y -160, so it reaches from -96 to -224 and backs the remaining
  // count at -116, the old price at -156 and the new one at -196. It has to come before them in
  // this list to lie beneath.
  const root = node(
    'shopSeckillItem',
    size,
    sprite('ground', { picture: 'shop/flash', ...size }),
    time,
    itemIcon,
    itemName,
    sprite('well', { picture: 'kit/tip', w: 282, h: 128, y: -160 }),
    remainCountInfo,
    before,
    now,
    button,
    bg_disable,
  )
  const cell = root.add(ShopSeckillItem, {
    itemName,
    itemIcon: itemIcon.add(RuntimeImg),
    iconWarning,
    countDownLabel,
    remainCountInfo,
    killPriveView: price.need(PriceViewComp),
    originPrice,
    btnBuy: button.node,
    bg_disable,
    statuIcon,
    statuLabel,
  })
  button.node.on('click', cell.requestBuy, cell)
  return root
}
