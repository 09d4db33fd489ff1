/*
 * Keeps a row of item tiles and the id of the chosen one for the page that owns it. The page calls
 * fill with ids, then choose and updateCounts; a tap only goes back to the page, which decides
 * what to choose.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

/** A row of things that the player can use here. One of them is chosen. */
export class OfferedItems {
  /**
   * 0 while nothing is chosen.
   */
  chosen = 0
  private tiles: ItemComp[] = []

  constructor(private readonly onTap: (tile: ItemComp) => void) {}

  get count(): number {
    return this.tiles.length
  }

  /**
   * Null if the chosen id has no tile.
   */
  get chosenTile(): Node | null {
    return this.tiles.find(({ itemId }) => itemId === this.chosen)?.node ?? null
  }

  /** Whether they are others than before. */
  fill(row: Node, ids: readonly number[]): boolean {
    // The order counts too. The same ids keep their tiles, so marks and running touches are not
    // disturbed.
    if (this.tiles.map(({ itemId }) => itemId).join() === ids.join()) return false
    row.destroyChildren()
    // An id for which no tile can be made is dropped, so count may be lower than the number of
    // ids.
    this.tiles = ids.flatMap(id => this.tile(id) ?? [])
    for (const tile of this.tiles) row.addChild(tile.node)
    return true
  }

  private tile(item_id: number): ItemComp | null {
    const tile = createItem()?.need(ItemComp)
    if (!tile) return null
    Object.assign(tile, { enableTips: true, enableBuy: true })
    tile.item = { item_id, count: UserDataMgr.getItemCount(item_id) }
    tile.enableNativeClickTips = false
    tile.node.name = `item_${item_id}`
    tile.node.on('touch-end', () => this.onTap(tile))
    return tile
  }

  choose(itemId: number): void {
    this.chosen = itemId
    // Goes through the whole row, so that the former choice loses its mark.
    for (const tile of this.tiles) tile.selected = tile.itemId === itemId
  }

  updateCounts(): void {
    for (const tile of this.tiles) tile.itemCount = UserDataMgr.getItemCount(tile.itemId)
  }
}
