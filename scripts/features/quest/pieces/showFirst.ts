import type { ItemPair } from '#common/tables/rows'
import type { ItemComp } from '#ui/tiles/items/ItemComp'

/** Of a pack that has room for one tile. A single piece needs no count. */
export function showFirst(tile: ItemComp, [first]: readonly ItemPair[] = []): void {
  tile.enableTips = true
  tile.item = first ? { item_id: first.Id, count: first.Count > 1 ? first.Count : 0 } : null
}
