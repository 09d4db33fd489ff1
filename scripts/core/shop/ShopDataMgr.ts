/*
 * Holds the shop table in static lists and maps and answers from a row and the server's time
 * whether a good is shown, on sale or reduced, and what it costs. init has to run before the
 * lookups and builds them from one sorted list, so that ids by type and rows by tag keep the same
 * order. The time questions rest on timestamps that are worked out at the first call and stored in
 * the row itself.
 */
import { ClientShopTagType } from '#common/GameEnum'
import { append, indexBy } from '#common/tables/indexing'
import { JsonUtil } from '#common/tables/JsonUtil'
import type { ItemPair, PersonalShopConfRow, ShopItemConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { gameconf } from '#schema/messages'

type Row = ShopItemConfRow

/** Read once, for shelves ask every second. */
const seconds = (text: string | undefined) => (text ? Math.floor(+DateUtils.stringFormatToDate(text) / 1000) : 0)
const has = (row: Row, tag: ClientShopTagType) => row.ClientTags?.includes(tag) ?? false

/** Every good of every shop, and whether it is on sale now. */
export class ShopDataMgr {
  static readonly ConfName = 'shop'
  /** Every list follows this order. */
  static shopItems: Row[] = []
  private static shopMap = new Map<number, Row>()
  static readonly shopTypeItemIds = new Map<gameconf.ShopType, number[]>()
  private static personShopMap = new Map<number, PersonalShopConfRow>()

  static init(): void {
    const table = JsonUtil.get(ShopDataMgr.ConfName)
    // Sorts a copy, so the table keeps its order. The highest SortIndex comes first, a missing one
    // counts as 0, and equal ones keep the order of the table.
    ShopDataMgr.shopItems = [...(table?.ShopItemConf ?? [])].sort((a, b) => (b.SortIndex ?? 0) - (a.SortIndex ?? 0))
    ShopDataMgr.shopMap = indexBy(ShopDataMgr.shopItems, row => row.Id)
    // The map is readonly and is emptied instead of replaced; without this a second init would
    // append the same ids again.
    ShopDataMgr.shopTypeItemIds.clear()
    for (const { ShopType, Id } of ShopDataMgr.shopItems) append(ShopDataMgr.shopTypeItemIds, ShopType, Id)
    ShopDataMgr.personShopMap = indexBy(table?.PersonalShopConf, row => row.ShopType)
  }

  static getShopDataById(id: number): Row | undefined {
    return ShopDataMgr.shopMap.get(id)
  }

  static getShopItemsByType(type: gameconf.ShopType): number[] | undefined {
    return ShopDataMgr.shopTypeItemIds.get(type)
  }

  static getShopItemsByTag(tag: ClientShopTagType): Row[] {
    return ShopDataMgr.shopItems.filter(row => has(row, tag))
  }

  static getPersonShopConfig(type: gameconf.ShopType): PersonalShopConfRow | undefined {
    return ShopDataMgr.personShopMap.get(type)
  }

  // When it is on sale, in server seconds; 0 where the row names no time

  static getSellStartTimestamp(row: Row): number {
    // A stored 0 is kept, as `??=` replaces only null and undefined. Changing the text afterwards
    // has no effect on a row that has been asked before.
    row.SellStartTs ??= seconds(row.SellStartTime)
    return row.SellStartTs
  }

  static getSellEndTimestamp(row: Row): number {
    row.SellEndTs ??= seconds(row.SellEndTime)
    return row.SellEndTs
  }

  static getSpecialStartTimestamp(row: Row): number {
    row.SpecialStartTs ??= seconds(row.SpecialPriceStartTime)
    return row.SpecialStartTs
  }

  static getSpecialEndTimestamp(row: Row): number {
    row.SpecialEndTs ??= seconds(row.SpecialPriceEndTime)
    return row.SpecialEndTs
  }

  static getShowTimestamp(row: Row): number {
    row.ShowStartTs ??= seconds(row.ShowStartTime)
    return row.ShowStartTs
  }

  private static isBetween(start: number, end: number): boolean {
    const now = GameCore.serverTimeStamp
    // Both limits are excluded. A missing start, 0, has long passed; a missing end, also 0, makes
    // this false.
    return start < now && now < end
  }

  private static left(time: number): number {
    // Negative once the time has passed: an end at 1000 gives -5 at 1005. A time of 0 gives 0, the
    // same as the very second of the end.
    return time ? time - GameCore.serverTimeStamp : 0
  }

  static isSellForever(row: Row): boolean {
    return !row.SellEndTime
  }

  static isInSellDuration(row: Row): boolean {
    return ShopDataMgr.isBetween(ShopDataMgr.getSellStartTimestamp(row), ShopDataMgr.getSellEndTimestamp(row))
  }

  static canSell(row: Row): boolean {
    // Without an end the start is not looked at.
    return ShopDataMgr.isSellForever(row) || ShopDataMgr.isInSellDuration(row)
  }

  static getSellRemainTime(row: Row): number {
    return ShopDataMgr.left(ShopDataMgr.getSellEndTimestamp(row))
  }

  static leftTimeOpen(row: Row): number {
    // Cut off at 0, so a sale that has begun and one without a start both read as open.
    return Math.max(0, ShopDataMgr.left(ShopDataMgr.getSellStartTimestamp(row)))
  }

  static isExpireShopData(row: Row): boolean {
    // False for a good without an end, whose remaining time is 0, and in the last second itself.
    return ShopDataMgr.getSellRemainTime(row) < 0
  }

  static isOnShelf(row: Row): boolean {
    // A row without a show time is on the shelf, for 0 lies before any server time; canShow turns
    // the same row away.
    return ShopDataMgr.getShowTimestamp(row) <= GameCore.serverTimeStamp
  }

  /** Flash sales are shown before they begin. */
  static canShow(row: Row): boolean {
    const show = ShopDataMgr.getShowTimestamp(row)
    const now = GameCore.serverTimeStamp
    // Needs a show time and an end, as a missing end counts as 0 and lies before now. The last
    // second still counts, though canSell is already false in it.
    return show > 0 && show <= now && ShopDataMgr.getSellEndTimestamp(row) >= now
  }

  // What it costs and gives

  static isInSpecialDuration(row: Row): boolean {
    return ShopDataMgr.isBetween(ShopDataMgr.getSpecialStartTimestamp(row), ShopDataMgr.getSpecialEndTimestamp(row))
  }

  static getSpecialTimeRemain(row: Row): number {
    return ShopDataMgr.left(ShopDataMgr.getSpecialEndTimestamp(row))
  }

  static getCurrentPrice(row: Row): number {
    // The price that applies now counts as 0 if the row does not name it; the other price does not
    // step in.
    return (ShopDataMgr.isInSpecialDuration(row) ? row.SpecialPrice : row.Price) ?? 0
  }

  static isBuyLimit(row: Row): boolean {
    return !!row.BuyLimitType
  }

  static isFirst(row: Row): boolean {
    return has(row, ClientShopTagType.first)
  }

  static isHidden(row: Row): boolean {
    return has(row, ClientShopTagType.hidden)
  }

  static isBuyAndUse(row: Row): boolean {
    return has(row, ClientShopTagType.buyAndUse)
  }

  static isItemIcon(row: Row): boolean {
    return row.IsItemIcon ?? false
  }

  static getShopItemPack(row: Row): ItemPair[] | undefined {
    // Undefined if the row has no pack, and an empty list if all its items are hidden.
    return row.ItemPack?.filter(({ Id }) => !row.HidenItemId?.includes(Id))
  }

  static getShopIconRes(icon: number): string {
    return `base/shopitem/${icon}`
  }
}
