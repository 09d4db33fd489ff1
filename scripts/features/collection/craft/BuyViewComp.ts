/*
 * Shows the price of one shop row and starts its purchase. showShopId picks the row and sets the
 * currency; while the component is enabled, each second tick then works out the price again. Only
 * the id is kept, and the row is looked up anew for each use.
 */
import { GameCore } from '#core/GameCore'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label } from '#engine'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { startBuy } from '#ui/ways/startBuy'

/** One thing of the shop with its price, sold where it is looked at. */
export class BuyViewComp extends Component {
  /** Without the discount. */
  orgprice!: Label
  priceView!: PriceViewComp
  private _shopId = 0

  /** Sales begin and end by themselves. */
  override onEnable(): void {
    GameCore.on(GameCore.SECOND_TICK, this.showPrice, this)
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  showShopId(shopId: number): void {
    this._shopId = shopId
    const row = ShopDataMgr.getShopDataById(shopId)
    if (!row) return
    this.priceView.currencyType = row.CurrencyType ?? 0
    this.priceView.itemId = row.RequireItemId ?? 0
    this.showPrice()
  }

  private showPrice(): void {
    const row = ShopDataMgr.getShopDataById(this._shopId)
    if (!row) return
    const price = ShopDataMgr.getCurrentPrice(row)
    this.priceView.price = price
    // The original price shows only while it differs from the current one.
    this.orgprice.node.active = price !== row.Price
    this.orgprice.text = String(row.Price ?? 0)
  }

  clickBuy(): void {
    const row = ShopDataMgr.getShopDataById(this._shopId)
    // The price is worked out at the click, so a sale that ended since the last tick no longer
    // counts.
    if (row) startBuy(row, ShopDataMgr.getCurrentPrice(row))
  }
}
