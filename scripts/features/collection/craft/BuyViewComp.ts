import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, register } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'
import { getCurrencyName } from '#ui/view/paths'
import { WinMgr } from '#ui/windows/WinMgr'

const { CURTDiamond } = gameconf.CurrencyType

/** One thing of the shop with its price, sold where it is looked at. */
export class BuyViewComp extends Component {
  /** Without the discount. */
  orgprice!: Label
  priceView!: PriceViewComp
  private _shopId = 0

  showShopId(shopId: number): void {
    this._shopId = shopId
    const row = ShopDataMgr.getShopDataById(shopId)
    if (!row) return
    const price = ShopDataMgr.getCurrentPrice(row)
    this.priceView.currencyType = row.CurrencyType ?? 0
    this.priceView.itemId = row.RequireItemId ?? 0
    this.priceView.price = price
    this.orgprice.node.active = price !== row.Price
    this.orgprice.text = String(row.Price ?? 0)
  }

  clickBuy(): void {
    const row = ShopDataMgr.getShopDataById(this._shopId)
    if (!row) return
    const { Id, Name, ShopBuyPriceType, CurrencyType = 0 } = row
    const price = ShopDataMgr.getCurrentPrice(row)
    const currency = getCurrencyName(CurrencyType)
    const isShort = CurrencyType === CURTDiamond && GameCore.myUserData.getCurrencyByType(CURTDiamond) < price
    const buy = () => WebSocketMgr.instance.ReqBuy(Id, 1, price, ShopBuyPriceType, CurrencyType)
    WinMgr.showConfirm(
      isShort
        ? StringUtils.Format(words_ch.buy_currency_notenough, currency)
        : StringUtils.Format(words_ch.buy_confirm, price, currency, Name, 1),
      isShort
        ? { btnName: words_ch.gotoCharge, callback: () => WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide) }
        : { btnName: words_ch.confirm, callback: buy },
      { btnName: words_ch.cancel },
      false,
      false,
    )
  }
}
register('BuyViewComp', BuyViewComp)
