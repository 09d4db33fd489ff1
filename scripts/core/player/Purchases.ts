/*
 * Keeps what the player bought in two maps by shop item id: limited goods with an end time, and
 * purchase records. Server data fills them, shops read them through the getters, and events
 * announce single updates, new records and limits removed by the tick. Times are compared with
 * GameCore.serverTimeStamp.
 */
import { GameCore } from '#core/GameCore'
import type { gamedef } from '#schema/messages'

/** What the player has bought of goods that are limited or paid for with money. All shops ask for it. */
export class Purchases {
  private readonly shopLimits = new Map<number, gamedef.UserShopItemLimitData>()
  private readonly shopRecords = new Map<number, gamedef.ShopItemBuyRecord>()

  onShopLimitData(limits: readonly gamedef.UserShopItemLimitData[]): void {
    for (const limit of limits) {
      // Entries without data have no id to be stored under.
      if (limit.data && !this.isOver(limit)) this.shopLimits.set(limit.data.shop_item_id, limit)
    }
  }

  private isOver({ end_time }: gamedef.UserShopItemLimitData): boolean {
    // An end_time of 0 never runs out; an end_time of 100 is over at 100 itself.
    return end_time > 0 && end_time <= GameCore.serverTimeStamp
  }

  getBuyCount(shopItemId: number): number {
    const limit = this.shopLimits.get(shopItemId)
    // A limit that ran out may still lie in the map until the next tick, so it is checked here as
    // well.
    return limit && !this.isOver(limit) ? (limit.data?.buy_count ?? 0) : 0
  }

  updateShopLimitData(limit: gamedef.UserShopItemLimitData): void {
    this.shopLimits.set(limit.data?.shop_item_id ?? 0, limit)
    GameCore.emit(GameCore.UPDATE_SHOP_LIMIT_DATA, limit)
  }

  shopLimitDataTick(): void {
    const before = this.shopLimits.size
    for (const [id, { end_time }] of this.shopLimits) {
      if (end_time > 0 && end_time < GameCore.serverTimeStamp) this.shopLimits.delete(id)
    }
    // One event covers all removals of a tick, and none is sent if the map kept its size.
    if (this.shopLimits.size < before) GameCore.emit(GameCore.UPDATE_SHOP_LIMIT_DATA)
  }

  getShopItemBuyRecord(shopItemId: number): gamedef.ShopItemBuyRecord | undefined {
    return this.shopRecords.get(shopItemId)
  }

  updateShopItemBuyRecord(records: readonly gamedef.ShopItemBuyRecord[]): void {
    for (const record of records) this.shopRecords.set(record.shop_item_id, record)
    GameCore.emit(GameCore.UPDATE_SHOP_RECORD_DATA)
  }

  clear(): void {
    this.shopLimits.clear()
    this.shopRecords.clear()
  }
}
