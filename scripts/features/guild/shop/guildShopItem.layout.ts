/*
 * Builds the tile of one good: a glow, the picture with its count and sold mark, and below them a
 * plinth with name, limits and price. The texts and pictures that depend on the good start blank,
 * since GuildShopItemComp fills them on refresh.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { color, letters } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { GuildShopItemComp } from './GuildShopItemComp'

export default () => {
  const border = sprite('border', { picture: 'guild/good_glow', y: 64 }).node
  const image = sprite('shopImg', { y: 64 }).node
  const shopItemCountLabel = label('shopItemCountLabel', { size: 22, bold: true, outline: 2.5, x: 66, y: -18 })
  const soldOutNode = sprite('soldOutNode', { picture: 'shop/sold', angle: 8, y: 60 }).node
  const shopItemName = label('shopItemName', { ...letters, size: 22, outline: 2, w: 220, fit: 'shrink', y: 34 })
  const buyLimitLabel = label('buyLimitLabel', { size: 16, color: 0xa9b7dd })
  const lbInventorycount = label('lbInventorycount', { size: 16, color: color.good })
  const price = Object.assign(priceview(), { y: -32 })
  const left = layout('left', { gapX: 14, y: 2 }, buyLimitLabel, lbInventorycount)
  // Name, limits and price are children of the plinth, so their places count from its centre: the
  // name at 34 sits at -68 in the tile.
  const plinth = sprite('plinth', { picture: 'kit/tip', w: 240, h: 116, y: -102 }, shopItemName, left, price)
  const root = node('guildShopItem', { w: 270, h: 356 }, border, image, shopItemCountLabel, soldOutNode, plinth)
  // It belongs on the root, since that is the node whose click GuildShopView listens to.
  root.add(Button, { zoom: 1 })
  root.add(GuildShopItemComp, {
    border,
    plinth,
    shopImg: image.add(RuntimeImg),
    shopItemName,
    shopItemCountLabel,
    buyLimitLabel,
    lbInventorycount,
    soldOutNode,
    priceview: price.need(PriceViewComp),
  })
  return root
}
