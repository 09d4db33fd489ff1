import type { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { Component } from '#engine'

/** What the shop shows on one of its tabs, or on several. Emits 'requestBuy' (row, unit price, count). */
export abstract class ShopPage extends Component {
  /** The tab was chosen; the page is shown already. */
  abstract fill(tab: ClientShopTagType): void

  /** For the cells of the page, which emit the same. */
  protected requestBuy(row: ShopItemConfRow, unitPrice: number, count: number): void {
    this.node.emit('requestBuy', row, unitPrice, count)
  }

  /** The player has bought something, or may buy it again. */
  updateLimits(): void {}

  /** Each second while the page is shown. */
  onSecond(): void {}
}
