/*
 * Lists the goods on special offer and keeps the list true to the time. `fill` remembers the rows
 * it shows, and `onSecond` compares them with what the tab would show now, rebuilding when they
 * differ. A change of limits alone updates the cells in place.
 */
import { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { goodsOnTab } from '#features/shop/data/goodsOnTab'
import { ShopPage } from '#features/shop/window/ShopPage'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ShopSpecialItem } from './ShopSpecialItem'

/** Goods at special prices. */
export class ShopSpecialPage extends ShopPage {
  ctrlSpecial!: ListViewCtrl
  /**
   * The rows at the last `fill`, in the order of the cells.
   */
  private goods: readonly ShopItemConfRow[] = []

  override fill(): void {
    this.ctrlSpecial.removeAllItems()
    this.goods = goodsOnTab(ClientShopTagType.special)
    for (const row of this.goods) {
      const node = createPrefabNode('prefabs/win/shop/shopSpecialItem')
      if (!node) return
      node.need(ShopSpecialItem).shopItem = row
      node.on('requestBuy', this.requestBuy, this)
      this.ctrlSpecial.addItem(node)
    }
    this.ctrlSpecial.resizeContent()
    this.ctrlSpecial.appear()
  }

  /** An order is charged at the price of that moment, so a cell goes as soon as its special price ends. */
  override onSecond(): void {
    const now = goodsOnTab(ClientShopTagType.special)
    // Rows are compared as objects, so this relies on getting the same object for the same good
    // each time; fresh copies would rebuild the list every second. The length is needed as well:
    // if the last of two goods goes, the remaining one still matches and `some` finds no
    // difference.
    if (now.length !== this.goods.length || now.some((row, i) => row !== this.goods[i])) this.fill()
  }

  override updateLimits(): void {
    for (const node of this.ctrlSpecial.items) node.need(ShopSpecialItem).updateBuyLimitData()
  }
}
