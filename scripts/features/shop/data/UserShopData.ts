/*
 * Holds purchase counts by shop item id: limits that may end, and records that do not. Login and
 * server notices fill the maps, getBuyCount reads them, and the tick clears out ended limits.
 * Changes after login are announced through GameCore events, so views read again instead of
 * keeping copies.
 */
import { GameCore } from '#core/GameCore'
import type { UserPart } from '#core/UserDataMgr'
import type { gamedef } from '#schema/messages'

/**
 * An end_time of 0 means no end. With an end of 100 the limit still counts at 99 and is over at
 * 100.
 */
const isOver = ({ end_time }: gamedef.UserShopItemLimitData) => end_time > 0 && end_time <= GameCore.serverTimeStamp

/** What the player has bought: of goods with a limit, until it starts anew, and ever. */
export class UserShopData implements UserPart {
  private readonly shopLimits = new Map<number, gamedef.UserShopItemLimitData>()
  private readonly shopRecords = new Map<number, gamedef.ShopItemBuyRecord>()

  clear(): void {
    this.shopLimits.clear()
    this.shopRecords.clear()
  }

  initLimits(limits: readonly gamedef.UserShopItemLimitData[]): void {
    for (const limit of limits) {
      // Adds to what is there; entries of an earlier player go only through clear.
      if (limit.data && !isOver(limit)) this.shopLimits.set(limit.data.shop_item_id, limit)
    }
  }

  getBuyCount(shopItemId: number): number {
    const limit = this.shopLimits.get(shopItemId)
    // Checks the end itself, so the count is right even if no tick has run.
    return limit && !isOver(limit) ? (limit.data?.buy_count ?? 0) : 0
  }

  updateShopLimitData(limit: gamedef.UserShopItemLimitData): void {
    this.shopLimits.set(limit.data?.shop_item_id ?? 0, limit)
    // Carries the limit, while the tick below emits the same event without one, so listeners can't
    // rely on it.
    GameCore.emit(GameCore.UPDATE_SHOP_LIMIT_DATA, limit)
  }

  /** The open shop asks every second, and hears when a limit has started anew. */
  shopLimitDataTick(): void {
    const before = this.shopLimits.size
    for (const [id, { end_time }] of this.shopLimits) {
      if (end_time > 0 && end_time < GameCore.serverTimeStamp) this.shopLimits.delete(id)
    }
    // Comparing sizes gives one event however many limits ended, and none if all stayed.
    if (this.shopLimits.size < before) GameCore.emit(GameCore.UPDATE_SHOP_LIMIT_DATA)
  }

  getShopItemBuyRecord(shopItemId: number): gamedef.ShopItemBuyRecord | undefined {
    return this.shopRecords.get(shopItemId)
  }

  updateShopItemBuyRecord(records: readonly gamedef.ShopItemBuyRecord[]): void {
    for (const record of records) this.shopRecords.set(record.shop_item_id, record)
    GameCore.emit(GameCore.UPDATE_SHOP_RECORD_DATA)
  }
}
