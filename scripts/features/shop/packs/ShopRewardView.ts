/*
 * Shows all that a good contains, with its price, its limit and a button to buy it. init takes the
 * row and draws everything; updateLimitInfo redraws only count and button from the row kept there.
 * A click sends requestBuy with that row, the displayed price and a count of one, and leaves the
 * purchase to the listener.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label } from '#engine'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { LayoutComp } from '#ui/lists/LayoutComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'

/** A chest counts as what is in it. */
function unpacked(pack: ItemPair): readonly ItemPair[] {
  const item = ItemDataMgr.getItemDataById(pack.Id)
  // Opened one level deep: a chest inside a chest stays a single tile, as does one without
  // ShowItems.
  return (item?.ItemType === gameconf.ItemType.ITChest && item.ShowItems) || [pack]
}

/** Everything that one good brings, and the button that buys it. */
export class ShopRewardView extends Component {
  itemLayout!: LayoutComp
  buyInfo!: Label
  priceComp!: PriceViewComp
  btn!: CommonBtn
  private row: ShopItemConfRow | null = null

  init(row: ShopItemConfRow): void {
    this.row = row
    this.btn.labelstring = words_ch.btn_buy
    this.priceComp.currencyType = row.CurrencyType ?? 0
    this.priceComp.price = ShopDataMgr.getCurrentPrice(row)
    const items = (ShopDataMgr.getShopItemPack(row) ?? []).flatMap(unpacked)
    this.itemLayout.initLayout(items.map(({ Id, Count }) => ({ item_id: Id, count: Count })))
    this.updateLimitInfo()
  }

  updateLimitInfo(): void {
    const { row } = this
    if (!row) return
    const bought = UserDataMgr.instance.getBuyCount(row.Id)
    // A good without a limit, or with 0, shows no count.
    this.buyInfo.node.active = !!row.BuyLimitCount
    this.buyInfo.text = StringUtils.Format(words_ch.first_buyLimitCount, bought, row.BuyLimitCount)
    this.btn.interactable = !isSoldOut(row)
  }

  buyClick(): void {
    // Before init there is no row, and a click does nothing.
    if (this.row) this.node.emit('requestBuy', this.row, this.priceComp.price, 1)
  }
}
