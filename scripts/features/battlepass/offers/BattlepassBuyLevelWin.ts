/*
 * Sells levels by number: the player picks a count and sees the total price, the level before and
 * after, and the rewards between. `show` looks up the shop row first, as currency, price and
 * maximum come from it. `redraw` sets the selector's maximum and then calls `onCountChanged`,
 * which also answers the selector's own event, so that one method fills the view in both cases.
 * The window closes at the last level or when the purchase has succeeded.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CountSelect } from '#ui/controls/choices/CountSelect'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getCurrencyName } from '#ui/describe/paths'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { startBuy } from '#ui/ways/startBuy'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { sumOfLevels } from './sumOfLevels'

/** Levels of the pass for diamonds, with everything that lies on the way. */
export class BattlepassBuyLevelWin extends BaseWindow {
  override hideBanner = true
  override updateCurrency = false
  countSelector!: CountSelect
  priceView!: PriceViewComp
  now!: NumLabel
  next!: NumLabel
  rewards!: ListViewCtrl
  /**
   * Null if the shop has no such id; the unit price is then 0 and `clickBuy` does nothing.
   */
  private row: ShopItemConfRow | null = null

  override show(shopItemId: number): void {
    super.show()
    this.row = ShopDataMgr.getShopDataById(shopItemId) ?? null
    this.priceView.currencyType = this.row?.CurrencyType ?? 0
    this.priceView.showOwnCount = true
    this.countSelector.node.on('valueChanged', this.onCountChanged, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPBUYSHOPITEM, this.onBuyShopItem, this)
    this.redrawOn(GameCore.NOTIFY_UPDATEBATTLEPASS, GameCore.UPDATE_ITEM)
    this.redraw()
  }

  protected override redraw(): void {
    const { maxLevel, currentLevel } = UserDataMgr.bpData
    // Also reached while the window is open, when a change of the pass brings the player to the
    // last level.
    if (currentLevel >= maxLevel) {
      this.handleClose(false)
      return
    }
    // With `||` a MaxBuyCount of 0 means no limit, just like a missing one. At level 95 of 100, a
    // MaxBuyCount of 3 allows 3, while 10 or 0 allows the 5 that remain.
    this.countSelector.max = Math.min(maxLevel - currentLevel, this.row?.MaxBuyCount || Number.POSITIVE_INFINITY)
    this.onCountChanged()
  }

  private get unitPrice(): number {
    return this.row ? ShopDataMgr.getCurrentPrice(this.row) : 0
  }

  /** One piece is one level. */
  private onCountChanged(): void {
    const { currentLevel, hasAdvanced } = UserDataMgr.bpData
    const { num } = this.countSelector
    this.priceView.price = this.unitPrice * num
    this.now.num = currentLevel
    this.next.num = currentLevel + num
    this.rewards.removeAllItems()
    // The current level is already reached, so the sum starts one above it: at level 12 with a
    // count of 3 it takes 13, 14 and 15. Advanced rewards count only for a player who has the
    // advanced pass.
    const all = sumOfLevels(currentLevel + 1, currentLevel + num, ({ Reward = [], AdvanceReward = [] }) =>
      hasAdvanced ? [...Reward, ...AdvanceReward] : Reward,
    )
    for (const { Id, Count } of all) {
      const tile = createItem()
      if (!tile) return
      Object.assign(tile.need(ItemComp), { enableTips: true, item: { item_id: Id, count: Count } })
      tile.scale = 0.78
      this.rewards.addItem(tile)
    }
    this.rewards.resizeContent()
  }

  clickBuy(): void {
    const { row, priceView, unitPrice } = this
    if (!row) return
    // Too little of another currency ends here with a notice. Too few diamonds do not: that case
    // goes on to `startBuy`.
    if (!priceView.isEnough && priceView.currencyType !== gameconf.CurrencyType.CURTDiamond) {
      const currency = getCurrencyName(priceView.currencyType)
      GameCore.addActionInfo(StringUtils.Format(words_ch.item_notenough, currency))
      return
    }
    // Takes the price of one level and the count apart, not the total that is on display.
    startBuy(row, unitPrice, { count: this.countSelector.num, isDecided: true })
  }

  private onBuyShopItem({ shop_id, error_code }: cmsg.CRespBuyShopItem): void {
    // Replies to other purchases arrive here too, hence the comparison of ids. After an error the
    // window stays open.
    if (shop_id === this.row?.Id && !error_code) this.handleClose(false)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battlepass/bpBuyLevelWin': Parameters<BattlepassBuyLevelWin['show']>
  }
}
