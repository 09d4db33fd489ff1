/*
 * Builds the tile of one good for the shop's preview: an item, its name and its price on a common
 * background. The item and price come from shared layouts, and are only moved into place here.
 */
import { label, sprite } from '#engine'
import { letters } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { GuildShopItemPreview } from './GuildShopItemPreview'

export default () => {
  const tile = Object.assign(item(), { y: 34 })
  const itemName = label('itemName', { ...letters, size: 20, outline: 2, w: 170, fit: 'shrink', y: -46 })
  const price = Object.assign(priceview(), { y: -78 })
  const root = sprite('shopPreviewItem', { picture: 'kit/row', w: 176, h: 212 }, tile, itemName, price).node
  // The components of the two shared layouts are looked up and passed on, so the row component can
  // fill them without searching the nodes.
  root.add(GuildShopItemPreview, { item: tile.need(ItemComp), itemName, preview: price.need(PriceViewComp) })
  return root
}
