/*
 * Makes the tile for a drawn thing, with name and tips on from the start and 1.2 times its size,
 * or gives null when no tile is made.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { Node } from '#engine'
import type { Received } from '#features/collection/reward/received'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

/** Something drawn that is no card. */
export function thingTile({ item }: Received): Node | null {
  const tile = createItem()?.need(ItemComp)
  if (!tile) return null
  tile.enableName = true
  tile.enableTips = true
  tile.item = ItemDataMgr.createItemData(item)
  tile.node.scale = 1.2
  return tile.node
}
