/*
 * Shows one offer of the pass and starts its payment. Assigning `rechargeData` keeps the row and
 * redraws at once; null hides the whole card.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Layout, type Node } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'

/** One of the two kinds of the advanced pass. */
export class BuyAdvanceItem extends Component {
  itemName!: Label
  desc!: Label
  rewardContent!: Layout
  /**
   * Has to be set before the first row is assigned, as `updateView` calls it for the rewards.
   */
  makeReward!: (reward: ItemPair, name: string) => Node
  buyBtn!: CommonBtn
  private row: ShopItemConfRow | null = null

  set rechargeData(row: ShopItemConfRow | null) {
    this.row = row
    this.updateView()
  }

  updateView(): void {
    const { row } = this
    this.node.active = !!row
    if (!row) return
    this.itemName.text = row.Name
    this.desc.text = row.Desc ?? ''
    // Price is in hundredths: 6800 becomes ¥68 and 1250 becomes ¥12.5.
    this.buyBtn.labelstring = `¥${(row.Price ?? 0) / 100}`
    // A card can be given rows repeatedly; without this the rewards would pile up.
    this.rewardContent.node.destroyChildren()
    for (const reward of row.ShowItemPack ?? []) {
      const name = ItemDataMgr.getItemDataById(reward.Id)?.Name
      // A reward whose item has no name in the tables is left out.
      if (name) this.rewardContent.node.addChild(this.makeReward(reward, name))
    }
  }

  clickBuy(): void {
    GameCore.startRecharge(this.row)
    this.node.emit('clickBuy')
  }
}
