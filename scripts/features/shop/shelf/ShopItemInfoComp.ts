/*
 * Shows the chosen good in large, with its pack, its countdown and the row for choosing how many
 * to buy. Setting shopData draws everything through updateView, which ends in updateCountDown; the
 * same method runs each second and draws anew when the special price starts or ends. Price and
 * remaining count are worked out from the row whenever they are read, so the buying row must be
 * told when they change. updateBuyLimit does that for the limit alone.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label, type Node } from '#engine'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CountSelect } from '#ui/controls/choices/CountSelect'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import type { BuyRow } from '#ui/tiles/money/BuyRow'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { countdownText } from './countdownText'
import { goodPicture } from './goodPicture'
import type { PriceComp } from './PriceComp'

const tileScale = 0.56

/** The chosen good, large, and all that buying it needs. */
export class ShopItemInfoComp extends Component {
  stage!: RuntimeImg
  shopItemName!: Label
  desc!: Label
  countdownNode!: Node
  countdownLabel!: Label
  /** Of one piece, while it costs less. */
  originPrice!: PriceComp
  ctrl!: ListViewCtrl
  buyRow!: BuyRow
  priceview!: PriceViewComp
  countSelect!: CountSelect
  buyBtn!: CommonBtn
  /**
   * Best set before shopData. If it does not fit the row, updateCountDown corrects it, at the cost
   * of a second drawing.
   */
  isSpecial = false
  private row: ShopItemConfRow | null = null

  get shopData(): ShopItemConfRow | null {
    return this.row
  }
  /**
   * Null empties the row, and price becomes 0, but the last good stays in view because updateView
   * returns early.
   */
  set shopData(row: ShopItemConfRow | null) {
    this.row = row
    this.updateView()
  }

  get price(): number {
    return (this.isSpecial ? this.row?.SpecialPrice : this.row?.Price) ?? 0
  }

  get selectedCount(): number {
    return this.countSelect.num
  }

  updateView(): void {
    const { row } = this
    if (!row) return
    this.stage.load(goodPicture(row, 'stage'), true)
    this.shopItemName.text = row.Name
    // The good's own text goes first, then that of the first item in its pack. Only a missing text
    // falls through; an empty one is kept and shown as it is.
    this.desc.text = row.Desc ?? ItemDataMgr.getItemDataById(row.ItemPack?.[0]?.Id ?? 0)?.Desc ?? ''
    this.showPack(row)
    this.updateCountSelector()
    this.originPrice.node.active = this.isSpecial
    this.originPrice.price = row.Price ?? 0
    this.updateCountDown()
  }

  private showPack(row: ShopItemConfRow): void {
    // The tiles of the good shown before must go first, or the new pack would be added behind
    // them.
    this.ctrl.removeAllItems()
    for (const { Id, Count } of ShopDataMgr.getShopItemPack(row) ?? []) {
      const tile = createItem()
      if (!tile) return
      const view = tile.need(ItemComp)
      view.enableTips = true
      view.item = { item_id: Id, count: Count }
      tile.scale = tileScale
      this.ctrl.addItem(tile)
    }
    this.ctrl.resizeContent()
  }

  updateCountSelector(): void {
    const { buyRow, priceview, price, left } = this
    const { CurrencyType, MaxBuyCount, ShopBuyPriceType } = this.row ?? {}
    // Hands over the price of one piece with two bounds: most, from the row itself, and left, from
    // what the player has already bought.
    buyRow.offer = { price, currencyType: CurrencyType, most: MaxBuyCount, left }
    priceview.node.active = ShopBuyPriceType === gameconf.ShopBuyPriceType.SBPTCurrency
  }

  /** How many more the player may buy; undefined without a limit. */
  private get left(): number | undefined {
    const most = this.row?.BuyLimitCount
    // With a limit of 5 and 3 bought, 2 are left; with 7 bought it is 0, never negative. A limit
    // of 0 or none gives undefined, which is not the same as 0 left.
    return most ? Math.max(0, most - UserDataMgr.instance.getBuyCount(this.row!.Id)) : undefined
  }

  updateBuyLimit(): void {
    // Leaves price and currency of the offer untouched, so it is enough after a purchase, when
    // only the bought count has changed.
    this.buyRow.left = this.left
  }

  /** The special price begins and ends by itself. */
  updateCountDown(): void {
    const { row } = this
    if (!row) return
    const isSpecial = ShopDataMgr.isInSpecialDuration(row)
    if (isSpecial !== this.isSpecial) {
      // Must be set before updateView, which calls this method again at its end: there the flag
      // already matches, so the second call writes the countdown and does not draw once more.
      this.isSpecial = isSpecial
      this.updateView()
      return
    }
    const left = isSpecial ? ShopDataMgr.getSpecialTimeRemain(row) : ShopDataMgr.getSellRemainTime(row)
    const text = isSpecial ? words_ch.shopsell_specialendCountdown : words_ch.shopsell_endCountdown
    // A good that is sold for ever shows no countdown here, even during a special price. At
    // exactly 0 the countdown is still visible; below that it is hidden.
    this.countdownNode.active = !ShopDataMgr.isSellForever(row) && left >= 0
    this.countdownLabel.text = countdownText(text, left)
  }
}
