import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { label, type Node } from '#engine'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

/** What a chest may hold, and how much of each. Both lists belong together; else nothing can be told. */
export function chestPreview({ ShowItems = [], ItemRandomCount = [] }: ItemConfRow): [item: ItemPair, count: string][] {
  if (ShowItems.length !== ItemRandomCount.length) return []
  return ShowItems.map((item, i) => [item, String(ItemRandomCount[i])])
}

/** The same as small tiles. */
export function chestContents(row: ItemConfRow): Node[] {
  return chestPreview(row).flatMap(([{ Id }, count]) => {
    const tile = createItem()
    if (!tile) return []
    const view = tile.need(ItemComp)
    view.enableTips = true
    view.item = { item_id: Id, count: 0 }
    tile.scale = 0.68
    tile.addChild(label('range', { text: count, size: 24, bold: true, outline: 2, y: -80 }).node)
    return tile
  })
}
