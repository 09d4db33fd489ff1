/*
 * Opens the item tip for the pieces in a price view. The item id and the player's count are read
 * at the moment the tip opens, so the tip follows whatever priceView shows by then, and nothing
 * has to be updated in between.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Touch } from '#engine'
import { ItemTips } from '#features/collection/bag/ItemTips'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** Tells what the pieces are that something costs. */
export class PriceTips extends BaseComponent {
  priceView!: PriceViewComp

  override onLoad(): void {
    this.nativeEnableTips = true
    this.toolTip = ItemTips
  }

  override showTips(touch?: Touch): Node | null {
    const { itemId: item_id } = this.priceView
    return TipsMgr.showTip(ItemTips, 'ItemTips', { item_id, count: UserDataMgr.getItemCount(item_id) }, touch)
  }
}
