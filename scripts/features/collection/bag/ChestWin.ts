/*
 * Fills a list with one preview tile for each pair of item and count that `chestPreview` gives for
 * the chest's row.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createChestPreviewItemItem } from '#ui/prefabs/widgetFactories'
import { ChestPreviewItem } from '#ui/tips/ChestPreviewItem'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { chestPreview } from './chestContents'

/** What a chest may hold. */
export class ChestWin extends BaseWindow {
  listCtrl!: ListViewCtrl

  override show(itemId: number): void {
    super.show()
    const row = ItemDataMgr.getItemDataById(itemId)
    // An id without a row gives no pairs, so the window opens with an empty list.
    for (const [item, count] of row ? chestPreview(row) : []) {
      const preview = createChestPreviewItemItem()
      if (!preview) return
      preview.need(ChestPreviewItem).setData(ItemDataMgr.createItemData(item), count)
      this.listCtrl.addItem(preview)
    }
    // Once after the loop, when the tiles that determine the content's size are in the list.
    this.listCtrl.resizeContent()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/chestPreviewWin': Parameters<ChestWin['show']>
  }
}
