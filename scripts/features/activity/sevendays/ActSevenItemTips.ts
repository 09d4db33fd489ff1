import type { ItemRecord } from '#common/tables/ItemDataMgr'
import type { Node, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { ItemNativeTips } from '#ui/tips/ItemNativeTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** Lets the portrait of a god tell the same as the item that brings him. */
export class ActSevenItemTips extends BaseComponent {
  private record: ItemRecord | null = null

  get data(): ItemRecord | null {
    return this.record
  }

  init(item: ItemRecord): void {
    this.record = item
    this.toolTip = ItemNativeTips
  }

  override showTips(touch?: Touch): Node | null {
    return this.record && TipsMgr.showTip(ItemNativeTips, 'ItemNativeTips', this.record, touch)
  }
}
