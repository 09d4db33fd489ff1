/*
 * A deal cell for a good at a special price, which adds to the shared pack display how much the
 * good is worth against its price and the last day of sale. Setting `shopItem` fills in what is
 * fixed; `updateBuyLimitData` can then run alone after each purchase.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node } from '#engine'
import { moneyText } from '#features/shop/money'
import { DealItem } from './DealItem'

/** A good at its special price. */
export class ShopSpecialItem extends DealItem {
  sellOutNode!: Node
  lb_sellout!: Label
  private row: ShopItemConfRow | null = null

  set shopItem(row: ShopItemConfRow) {
    this.row = row
    this.showPack(row.Name, ShopDataMgr.getShopItemPack(row))
    // The old price as a percentage of the special one, rounded up: 60 against 30 gives 200. A
    // special price of 0 or none is replaced by 1 to avoid dividing by zero. At 100 or less there
    // is no gain to praise, so the mark is hidden.
    const percent = Math.ceil(((row.Price ?? 0) * 100) / (row.SpecialPrice || 1))
    this.bonus = percent > 100 ? StringUtils.Format(words_ch.btn_chaozhi, percent) : ''
    this.sellOutNode.active = !ShopDataMgr.isSellForever(row)
    // The timestamp is in seconds and Date wants milliseconds. Months count from 0, hence the 1
    // added below; the day is that of the device's time zone.
    const end = new Date(ShopDataMgr.getSellEndTimestamp(row) * 1000)
    this.lb_sellout.text = StringUtils.Format(words_ch.lb_shopitem_sellout, end.getMonth() + 1, end.getDate())
    this.updateBuyLimitData()
  }

  override updateBuyLimitData(): void {
    const { row } = this
    // Can be called before a good is set, and then changes nothing.
    if (!row) return
    const isSold = isSoldOut(row)
    this.limit = ShopDataMgr.isBuyLimit(row)
      ? StringUtils.Format(words_ch.common_buyLimitLabel3, '#316f8f', row.BuyLimitCount)
      : ''
    this.offer(isSold ? words_ch.ShopSeckillItem : moneyText(row.SpecialPrice), !isSold)
  }

  override buyShopItem(): void {
    if (this.row) this.node.emit('requestBuy', this.row, this.row.SpecialPrice ?? 0, 1)
  }
}
