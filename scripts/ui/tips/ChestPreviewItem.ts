import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import { Component, type Label } from '#engine'
import type { ItemComp } from '#ui/tiles/items/ItemComp'

/** What a chest may hold. */
export class ChestPreviewItem extends Component {
  item!: ItemComp
  desc!: Label
  itemName!: Label

  /** The count is a text: it may be a range. */
  setData(record: ItemRecord, count: string): void {
    const row = ItemDataMgr.getItemDataById(record.item_id)
    this.item.item = record
    this.item.countLabel.text = count
    this.desc.text = row?.Desc ?? ''
    this.itemName.text = row?.Name ?? ''
  }
}
