/*
 * Keeps one cell for each flash sale that may be shown. `updateSeckillData` is the regular pass:
 * it adds missing cells, drops those whose time is over, asks the server for the stock of running
 * sales and reports whether something deserves attention. The answer comes back later through
 * `updateStock`, which hands each figure to its cell.
 */
import { ClientShopTagType } from '#common/GameEnum'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { goodsOnTab } from '#features/shop/data/goodsOnTab'
import { ShopPage } from '#features/shop/window/ShopPage'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ShopSeckillItem } from './ShopSeckillItem'

/** Flash sales, which come and go. The window looks after them every second, whatever page is shown. */
export class ShopFlashPage extends ShopPage {
  ctrl!: ListViewCtrl

  override fill(): void {
    // Cells already there are kept, with the stock they have learnt; they just appear again.
    if (this.ctrl.items.length > 0) this.ctrl.appear()
    else this.updateSecKill()
  }

  /** Those whose cells are missing. */
  updateSecKill(): void {
    const shown = new Set(this.cells.map(({ shopData }) => shopData?.Id))
    const missing = goodsOnTab(ClientShopTagType.secKill).filter(({ Id }) => !shown.has(Id))
    for (const row of missing) {
      const node = createPrefabNode('prefabs/win/shop/shopSeckillItem')
      if (!node) return
      // The row also marks the good as shown: the next pass finds its Id in `shown` and does not
      // add it twice.
      node.need(ShopSeckillItem).shopData = row
      node.on('requestBuy', this.requestBuy, this)
      this.ctrl.addItem(node)
    }
    if (missing.length > 0) this.ctrl.resizeContent()
  }

  private get cells(): ShopSeckillItem[] {
    return this.ctrl.items.map(node => node.need(ShopSeckillItem))
  }

  override updateLimits(): void {
    for (const cell of this.cells) cell.checkHasBuy()
  }

  /** Asks how much is left of what is on sale; answers whether something there is worth a look. */
  updateSeckillData(): boolean {
    // Runs first, so that new goods are asked about in the same pass.
    this.updateSecKill()
    const asked: number[] = []
    let isWorth = false
    // `cells` builds a new array on each reading, so removing from the list does not disturb the
    // loop.
    for (const cell of this.cells) {
      const row = cell.shopData
      // This call also refreshes the countdown and the warning, so it has to come before
      // `warningActive` is read below.
      if (!row || !cell.checkIsLegalTime()) {
        this.ctrl.removeItem(cell.node)
        continue
      }
      const isRunning = ShopDataMgr.isInSellDuration(row)
      if (isRunning) asked.push(row.Id)
      // A running sale counts while stock is left and the player has not bought; one still to come
      // counts in its last hour of waiting. Once true, the answer stays true for the rest of the
      // loop.
      isWorth ||= isRunning ? cell.remainCount > 0 && !cell.hasBuy : cell.warningActive
    }
    if (asked.length > 0) WebSocketMgr.instance.ReqShopItemSellCount(asked)
    return isWorth
  }

  /**
   * An answer may arrive after its cell has been removed; it is then ignored.
   */
  updateStock(datas: readonly cmsg.CRespShopItemSellCount.Data[]): void {
    for (const data of datas) {
      this.cells.find(({ shopData }) => shopData?.Id === data.shop_item_id)?.updateRemainCount(data)
    }
  }
}
