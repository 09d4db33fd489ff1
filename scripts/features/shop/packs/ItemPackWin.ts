/*
 * Fills a window with a title and one tile for each pair of item id and count. What show receives
 * goes straight into the labels and the list, which is measured once after the last tile.
 */
import type { HandlerData } from '#common/HandlerData'
import type { ItemPair } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import type { Label } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** What a pack or a reward holds. */
export class ItemPackWin extends BaseWindow {
  override hideBanner = true
  titleLabel!: Label
  descLabel!: Label
  ctrl!: ListViewCtrl

  /** Packs that are for sale say that all of it comes. */
  override show(
    items: readonly ItemPair[] = [],
    title = '',
    isForSale = true,
    closed: HandlerData | null = null,
  ): void {
    super.show()
    this._cb = closed
    this.titleLabel.text = title
    // Otherwise the label keeps the text of its layout.
    if (isForSale) this.descLabel.text = words_ch.ItemPackWin
    for (const { Id, Count } of items) {
      const node = createItem()
      if (!node) return
      const tile = node.need(ItemComp)
      Object.assign(tile, { enableName: true, enableTips: true, item: { item_id: Id, count: Count } })
      this.ctrl.addItem(node)
    }
    this.ctrl.resizeContent()
  }
}

/**
 * Ties the arguments for this prefab path to show, so a change to its parameters reaches the typed
 * callers too.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/itemPackWin': Parameters<ItemPackWin['show']>
  }
}
