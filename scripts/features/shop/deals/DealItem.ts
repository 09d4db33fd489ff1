import type { ItemPair } from '#common/tables/rows'
import { Component, type Label, Layout, type Node, type RichText } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { LayoutComp } from '#ui/lists/LayoutComp'

/** Four are smaller than fewer. */
const maxThings = 4
const room = { w: 288, scale: 0.78 }

/** What the cells of goods for money share: a pack, what is special about it, and a button that names the price. */
export abstract class DealItem extends Component {
  shopName!: Label
  buyLimitNode!: Node
  buyLimitLabel!: RichText
  itemLayout!: LayoutComp
  bonusNode!: Node
  bonusLabel!: RichText
  btnBuy!: CommonBtn

  protected showPack(name: string, pack: readonly ItemPair[] = []): void {
    const shown = pack.slice(0, maxThings)
    this.shopName.text = name
    this.itemLayout.initLayout(shown.map(({ Id, Count }) => ({ item_id: Id, count: Count })))
    const { node } = this.itemLayout
    node.need(Layout).gapX = 4 + 8 * (maxThings - shown.length)
    node.scale = Math.min(room.scale, room.w / node.width)
  }

  protected set bonus(text: string) {
    this.bonusNode.active = text !== ''
    this.bonusLabel.text = text
  }

  protected set limit(text: string) {
    this.buyLimitNode.active = text !== ''
    this.buyLimitLabel.text = text
  }

  protected offer(text: string, canBuy: boolean): void {
    this.btnBuy.labelstring = text
    this.btnBuy.interactable = canBuy
  }

  /** The player or the day has changed what may be bought. */
  abstract updateBuyLimitData(): void
  /** The button. */
  abstract buyShopItem(): void
}
