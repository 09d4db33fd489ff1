/*
 * Shows what the advanced pass gives over all levels, the time that is left, a button to the
 * window that sells the pass, and at times a gift. `show` fills the reward list once; shop, item,
 * pass and hero events then run `redraw`, while the tick of each second renews the two time labels
 * alone. The gift is worked out afresh whenever it is needed, so drawing and buying follow the
 * same rule.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node, RichText } from '#engine'
import type { BattleBigRewardComp } from '#features/battlepass/window/BattleBigRewardComp'
import type { PriceComp } from '#features/shop/shelf/PriceComp'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { startBuy } from '#ui/ways/startBuy'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { sumOfLevels } from './sumOfLevels'

/** All that the advanced pass brings in the season. On its last day there is also a gift that makes up for lost time. */
export class BattlepassAdvanceRewardWin extends BaseWindow {
  override isBlur = true
  override hideBanner = true
  override updateCurrency = false
  biggestRewardImg!: BattleBigRewardComp
  rewordContent!: ListViewCtrl
  remainLeft!: RichText
  /** Whole days, the running one included. */
  leftTime!: Label
  buyBtn!: CommonBtn
  giftNode!: Node
  giftLabel!: Label
  priceView!: PriceViewComp
  originPrice!: PriceComp
  private isPreview = true

  override show(isPreview = true): void {
    super.show()
    // Has to be set before `redraw`, because `gift` reads it.
    this.isPreview = isPreview
    // Depends on the season's levels and not on what the player owns, so it is left out of
    // `redraw`.
    this.showItems()
    this.redrawOn(
      GameCore.UPDATE_SHOP_LIMIT_DATA,
      GameCore.UPDATE_ITEM,
      GameCore.NOTIFY_UPDATEBATTLEPASS,
      GameCore.NOTIFY_UPDATEHERO,
    )
    GameCore.on(GameCore.SECOND_TICK, this.updateLabel, this)
    this.redraw()
  }

  private showItems(): void {
    const { maxLevel } = UserDataMgr.bpData
    this.rewordContent.addTiles(
      sumOfLevels(1, maxLevel, ({ AdvanceReward = [] }) => AdvanceReward),
      ({ Id, Count }) => {
        const tile = createItem()
        if (!tile) return null
        Object.assign(tile.need(ItemComp), { enableTips: true, item: { item_id: Id, count: Count } })
        return Object.assign(tile, { scale: 0.9 })
      },
    )
  }

  /** Experience, which is for those who still need all of it. */
  private get gift(): ShopItemConfRow | null {
    // Null in a preview, when the season names no gift that the shop knows, or when the pass has
    // no room for it. Null hides the panel and makes `clickBuyGift` do nothing.
    const { bpData } = UserDataMgr
    const gift = ShopDataMgr.getShopDataById(bpData.currentSeasonData?.GiftShopId ?? 0)
    return !this.isPreview && gift && bpData.hasRoomFor(gift) ? gift : null
  }

  protected override redraw(): void {
    this.biggestRewardImg.setData()
    // Goes away while the window is open, too, since a change of the pass calls `redraw`.
    this.buyBtn.node.active = !UserDataMgr.bpData.hasAdvanced
    this.updateLabel()
    this.updateGiftView()
  }

  private updateLabel(): void {
    const { currentTimeRemain } = UserDataMgr.bpData
    const left = DateUtils.countdownFormatHour(currentTimeRemain)
    this.remainLeft.text = StringUtils.Format(words_ch.bp_remainTime, left)
    this.leftTime.text = DateUtils.countdownFormatDay(currentTimeRemain, true)
  }

  private updateGiftView(): void {
    const { gift } = this
    // Both are needed: a limit that is reported without a single purchase does not count as
    // bought, and the gift stays in view.
    const isBought = !!gift && ShopDataMgr.isBuyLimit(gift) && UserDataMgr.instance.getBuyCount(gift.Id) > 0
    this.giftNode.active = !!gift && !isBought
    if (!gift) return
    const { Name, Price = 0, CurrencyType = 0 } = gift
    const price = ShopDataMgr.getCurrentPrice(gift)
    this.giftLabel.text = Name
    Object.assign(this.priceView, { currencyType: CurrencyType, price })
    // The old price appears only beside a lower one: with a Price of 600 and a current price of
    // 300 it is shown, with 600 and 600 it is not.
    this.originPrice.node.active = price < Price
    this.originPrice.price = Price
  }

  showBuy(): void {
    this.handleClose()
    WinMgr.showWin(WinMgr.BPBuyAdvanceWin)
  }

  clickBuyGift(): void {
    // Asked for again at the click, as the player's levels may have changed since the panel was
    // drawn.
    const { gift } = this
    if (gift) startBuy(gift, ShopDataMgr.getCurrentPrice(gift))
  }
}

/**
 * Merges this window's key into the shared interface. Its arguments are taken from `show`, so a
 * change of that signature reaches the callers' types by itself.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battlepass/bpAdvanceRewardWin': Parameters<BattlepassAdvanceRewardWin['show']>
  }
}
