/*
 * Shows the player's offer of the day. The name, prices and pack come from the table row, while
 * the total and what is left come from the activity data, so `updateBuyLimitData` needs both. The
 * page sets `shopItem` again whenever the offer is announced and calls `onTick` every second for
 * the time left. Pressing the button emits `requestBuy` with the special price.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label, type Node, type RichText } from '#engine'
import { moneyText } from '#features/shop/money'
import type { PriceComp } from '#features/shop/shelf/PriceComp'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'

/** The one offer that the server deals the player for today. */
export class ShopSpecialGiftItem extends Component {
  stage!: RuntimeImg
  itemName!: Label
  limitTime!: Label
  itemComp!: ItemComp
  disCount!: Node
  disCountLb!: Label
  orgainPrice!: PriceComp
  limitBuyCount!: RichText
  btnBuy!: CommonBtn
  private row: ShopItemConfRow | null = null

  set shopItem(row: ShopItemConfRow) {
    this.row = row
    // Fills in the time at once, rather than leaving the label stale until the next second.
    this.onTick()
    // The pack may be missing or empty; the stage then shows a general picture and the item tile
    // is emptied.
    const [first] = ShopDataMgr.getShopItemPack(row) ?? []
    this.stage.load(`shop/stage/${first?.Id ?? 'present'}`)
    this.itemName.text = row.Name
    this.itemComp.enableTips = true
    this.itemComp.item = first ? { item_id: first.Id, count: first.Count } : null
    const { SpecialPrice = 0, Price = 0 } = row
    // The price in tenths of the old one: 30 instead of 60 gives 5. At 96 instead of 100 it rounds
    // to 10 and the mark is hidden. An old price of 0 gives NaN or Infinity, neither of which is
    // below 10, so the mark is hidden then too.
    const tenths = Math.round((SpecialPrice / Price) * 10)
    this.disCount.active = tenths < 10
    this.disCountLb.text = tenths + words_ch.disCount
    this.orgainPrice.text = moneyText(Price)
    this.updateBuyLimitData()
  }

  private updateBuyLimitData(): void {
    const { row } = this
    // The entry must belong to this very row; if the server has none for it, count and button stay
    // as they are.
    const offer = row && UserDataMgr.activityData.specialSuperDailyShop?.shop_items[row.Id]
    if (!offer) return
    // A total of 0 is taken as 1. With a total of 3 and 1 left, the text gets 2 of 3.
    const total = offer.total_count || 1
    const isSold = offer.left_count <= 0
    this.limitBuyCount.text = StringUtils.Format(words_ch.free_gift, total - offer.left_count, total)
    this.btnBuy.interactable = !isSold
    this.btnBuy.labelstring = isSold ? words_ch.ShopSeckillItem : moneyText(row.SpecialPrice)
  }

  /** The day ends at local midnight. */
  onTick(): void {
    // Measured from the server's time, so a wrong clock on the device does not shift it.
    const left = DateUtils.getDateZeroLeft(GameCore.serverTimeStamp)
    this.limitTime.text = StringUtils.Format(words_ch.limit_time, DateUtils.countdownFormatToDate(left))
  }

  /** The panel has room for the first thing only. */
  showPack(): void {
    const { row } = this
    if (row) WinMgr.showWin(WinMgr.ITEMPACK, WinMgr.None, ShopDataMgr.getShopItemPack(row), row.Name)
  }

  buyShopItem(): void {
    // The price sent is the one on the button, not the old one.
    if (this.row) this.node.emit('requestBuy', this.row, this.row.SpecialPrice ?? 0, 1)
  }
}
