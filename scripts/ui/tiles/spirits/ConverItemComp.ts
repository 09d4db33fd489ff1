/*
 * Shows one item and its number: assigning a pair loads the icon by the item's id and writes the
 * count as text.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { Component, type Label } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** What a drawn spirit turned into. */
export class ConverItemComp extends Component {
  itemIcon!: RuntimeImg
  countLabel!: Label

  set itemPack({ Id, Count }: ItemPair) {
    this.itemIcon.load(ItemDataMgr.getItemIconRes(Id))
    this.countLabel.text = String(Count)
  }
}
