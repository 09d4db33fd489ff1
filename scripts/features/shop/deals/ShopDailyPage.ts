/*
 * Shows the daily goods as a list, with the present first, and the player's own offer in a panel
 * of its own. `fill` builds the list anew, while quest events merely refresh the limits of the
 * cells already there. The offer follows its own notification and ticks every second. A press on a
 * paid good travels as `requestBuy` from the cell or panel to the page's handler.
 */
import { ClientShopTagType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { questEvents } from '#features/quest/data/questEvents'
import { goodsOnTab } from '#features/shop/data/goodsOnTab'
import { ShopPage } from '#features/shop/window/ShopPage'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ShopSpecialDailyItem } from './ShopSpecialDailyItem'
import type { ShopSpecialGiftItem } from './ShopSpecialGiftItem'

/** What changes each day: a present, goods for money, and one offer that is the player's own. */
export class ShopDailyPage extends ShopPage {
  ctrlSpecialDaily!: ListViewCtrl
  shopDailySuperInfo!: ShopSpecialGiftItem

  override onLoad(): void {
    // A new day brings the present back, and another offer.
    for (const event of questEvents) GameCore.on(event, this.updateLimits, this)
    // `fill` calls `showOffer` too, so the offer appears whether its data arrives before the page
    // is filled or after.
    GameCore.on(GameCore.NOTIFY_UPDATE_PERSON_SHOP, this.showOffer, this)
    this.shopDailySuperInfo.node.on('requestBuy', this.requestBuy, this)
  }

  override fill(): void {
    // The list is rebuilt from nothing; without this, a second `fill` would show everything twice.
    this.ctrlSpecialDaily.removeAllItems()
    // This cell gets a quest and no row, which is how it later knows itself to be the present.
    this.addCell(cell => {
      cell.freeGiftQuestId = GameCore.globalData.SpecialShopQuestId
    })
    for (const row of goodsOnTab(ClientShopTagType.dailyspecial)) {
      this.addCell(cell => {
        cell.shopItem = row
      })
    }
    this.ctrlSpecialDaily.resizeContent()
    this.ctrlSpecialDaily.appear()
    this.showOffer()
  }

  /**
   * The offers are keyed by shop item id and the first key is taken. Keys are strings, hence
   * `Number`: '501' becomes 501. Without an offer the id is NaN, no row is found and the panel
   * stays as it was.
   */
  private showOffer(): void {
    const [id] = Object.keys(UserDataMgr.activityData.specialSuperDailyShop?.shop_items ?? {})
    const offer = ShopDataMgr.getShopDataById(Number(id))
    if (!offer) return
    this.shopDailySuperInfo.node.active = true
    this.shopDailySuperInfo.shopItem = offer
  }

  /**
   * `show` gives the cell its content before it joins the list. If the prefab cannot be made, that
   * cell alone is left out.
   */
  private addCell(show: (cell: ShopSpecialDailyItem) => void): void {
    const node = createPrefabNode('prefabs/win/shop/shopSpecialDailyItem')
    if (!node) return
    show(node.need(ShopSpecialDailyItem))
    node.on('requestBuy', this.requestBuy, this)
    this.ctrlSpecialDaily.addItem(node)
  }

  private get cells(): ShopSpecialDailyItem[] {
    return this.ctrlSpecialDaily.items.map(node => node.need(ShopSpecialDailyItem))
  }

  override updateLimits(): void {
    for (const cell of this.cells) cell.updateBuyLimitData()
  }

  /**
   * Works without an offer as well, since the tick reads nothing but the server's time.
   */
  override onSecond(): void {
    this.shopDailySuperInfo.onTick()
  }
}
