/*
 * Fills the shelf of a tab with tiles, keeps one of them chosen and mirrors it in the large view
 * beside the shelf. Every fill starts from nothing: tiles are replaced and the first one is
 * chosen. Each second the tiles and the large view update their countdowns, and the shelf is
 * filled again if the goods of the tab have changed. A tile whose sale ended reports it through
 * GameCore, which leads to a refill shortly after.
 */
import { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Node, Timer } from '#engine'
import { goodsOnTab } from '#features/shop/data/goodsOnTab'
import { ShopPage } from '#features/shop/window/ShopPage'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ShopCommonItem } from './ShopCommonItem'
import type { ShopItemInfoComp } from './ShopItemInfoComp'

const { diamond, gold, recommend } = ClientShopTagType
/** Several sales may end in one second. */
const refillDelaySeconds = 0.1

/**
 * Joins the ids in shelf order, such as 3,7,12, so a changed order counts as a change just like a
 * good that comes or goes.
 */
const idsOf = (goods: readonly ShopItemConfRow[]) => goods.map(({ Id }) => Id).join()

/** Shelves of goods with the chosen one beside them. */
export class ShopGoodsPage extends ShopPage {
  ctrl!: ListViewCtrl
  shopItemInfo!: ShopItemInfoComp
  private tab = diamond
  private selected: ShopCommonItem | null = null
  private refill: Timer | null = null
  private onSale = ''

  override onLoad(): void {
    GameCore.on(GameCore.NOTIFY_DELETE_SHOP, this.onDeleteShop, this)
  }

  override fill(tab: ClientShopTagType): void {
    // A refill still waiting would only repeat this one and reset the player's choice again.
    this.refill?.stop()
    this.tab = tab
    // Forgotten before the tiles go, so that selectDefault does not touch a removed tile or take
    // it for the chosen one.
    this.selected = null
    this.ctrl.removeAllItems()
    const goods = goodsOnTab(tab)
    this.onSale = idsOf(goods)
    this.ctrl.addTiles(goods, row => this.createCell(row))
    this.ctrl.appear()
    this.selectDefault()
  }

  private selectDefault(): void {
    // On an empty shelf nothing is chosen and the large view keeps what it had.
    const [first] = this.ctrl.items
    if (first) this.selectShopItem(first.need(ShopCommonItem))
  }

  private createCell(row: ShopItemConfRow): Node | null {
    const node = createPrefabNode('prefabs/win/shop/shopCommonItem')
    if (!node) return null
    node.name = `good_${row.Id}`
    const cell = node.need(ShopCommonItem)
    cell.isSpecial = ShopDataMgr.isInSpecialDuration(row)
    cell.shopItem = row
    node.on('click', () => this.selectShopItem(cell))
    return node
  }

  private selectShopItem(cell: ShopCommonItem): void {
    if (cell === this.selected) return
    if (this.selected) this.selected.selected = false
    this.selected = cell
    cell.selected = true
    // Comes before shopData, whose setter draws at once and reads this flag for the price.
    this.shopItemInfo.isSpecial = cell.isSpecial
    this.shopItemInfo.shopData = cell.shopItem
  }

  private get cells(): ShopCommonItem[] {
    return this.ctrl.items.map(node => node.need(ShopCommonItem))
  }

  /**
   * Refreshes only the limits, so tiles and choice stay as they are after a purchase.
   */
  override updateLimits(): void {
    for (const cell of this.cells) cell.updateBuyLimitData()
    this.shopItemInfo.updateBuyLimit()
  }

  override onSecond(): void {
    for (const cell of this.cells) cell.onSecond()
    this.shopItemInfo.updateCountDown()
    if (this.tab !== recommend && idsOf(goodsOnTab(this.tab)) !== this.onSale) this.fill(this.tab)
  }

  /** A sale is over: the good goes, or has its old price again. What is recommended stays. */
  private onDeleteShop(): void {
    if (!this.node.shown || ![diamond, gold].includes(this.tab)) return
    // Each report starts the wait anew: three sales that end within 0.1 seconds of each other lead
    // to one refill, not three.
    this.refill?.stop()
    this.refill = this.after(refillDelaySeconds, () => this.fill(this.tab))
  }
}
