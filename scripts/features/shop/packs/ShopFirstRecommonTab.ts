/*
 * Shows one pack as a tab with picture and name, and with a mask and a mark once it is sold out.
 * Setting shopItem fills the tab and puts it at rest, so selected has to be set afterwards.
 * Selection moves the parts sideways, while updateLimitInfo alone handles the sold state and can
 * be repeated after a purchase.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { isSoldOut } from '#core/shop/isSoldOut'
import { Component, type Label, type Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Where picture and sold mark lie; the chosen one stands out to the left. */
const places = { chosen: { picture: -25, sold: -101 }, resting: { picture: 3, sold: -65 } }

/** Chooses one of the packs. */
export class ShopFirstRecommonTab extends Component {
  selectNode!: Node
  itemIcon!: RuntimeImg
  /** Darkens what was bought. */
  maskIcon!: RuntimeImg
  packName!: Label
  sold!: Node
  private row: ShopItemConfRow | null = null

  get shopItem(): ShopItemConfRow | null {
    return this.row
  }
  set shopItem(row: ShopItemConfRow | null) {
    this.row = row
    this.itemIcon.load(`shop/firstRecommend/shop_item_${row?.Id}`)
    this.packName.text = row?.Name ?? ''
    this.selected = false
    this.updateLimitInfo()
  }

  set selected(selected: boolean) {
    const { picture, sold } = selected ? places.chosen : places.resting
    this.selectNode.active = selected
    for (const node of [this.selectNode, this.itemIcon.node, this.maskIcon.node]) node.x = picture
    // The name keeps its distance to the picture: -91 when chosen, -63 at rest.
    this.packName.node.x = picture - 66
    this.sold.x = sold
  }

  updateLimitInfo(): void {
    const { row } = this
    const isSold = !!row && isSoldOut(row)
    if (isSold) this.maskIcon.load(`shop/firstRecommend/shop_mask_${row.Id}`)
    this.maskIcon.node.active = isSold
    this.sold.active = isSold
    // Raised to leave room for the mark below it.
    this.packName.node.y = isSold ? 20 : 0
  }
}
