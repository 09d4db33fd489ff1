/*
 * Fills the tip with an item's name, description and remaining time. `show` keeps the record,
 * because `updateCountdown` reads it again on each second's tick.
 */
import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Label } from '#engine'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { itemLook } from '#ui/tiles/items/itemLook'
import { validity } from '#ui/tips/validity'

/** An item in a few words; `ItemNativeTips` tells more. */
export class ItemTips extends Component {
  item!: ItemComp
  itemName!: Label
  countdownLabel!: Label
  descLabel!: Label
  private record: ItemRecord | null = null

  show(record: ItemRecord): void {
    GameCore.on(GameCore.SECOND_TICK, this.updateCountdown, this)
    this.record = record
    this.item.enableLimit = false
    this.item.enableNativeClickTips = false
    this.item.item = record
    const row = ItemDataMgr.getItemDataById(record.item_id)
    this.itemName.text = row?.Name ?? ''
    if (row) this.itemName.color = itemLook(row).color
    this.descLabel.text = row?.Desc ?? ''
    // Called at once, so that the time doesn't wait for the next tick.
    this.updateCountdown()
    // `y` is negative, so subtracting it adds the room above the description. A text 100 high at
    // -64 gives 100 + 64 + 20 = 184; one 30 high gives 114 and stays at 128.
    this.node.height = Math.max(128, this.descLabel.node.height - this.descLabel.node.y + 20)
  }

  private updateCountdown(): void {
    this.countdownLabel.text = validity(Number(this.record?.expire_time ?? 0))
  }
}
