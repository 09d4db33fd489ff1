/*
 * Shows one good of the shop with its picture, price, limit and countdown, and keeps these right
 * as time passes. Setting shopItem draws everything through updateView; after that
 * updateSellCountDown, called each second, rewrites the countdown and redraws the tile when the
 * special price starts or ends. The flag isSpecial decides which price and which countdown apply,
 * so it must be right before a drawing starts. When a sale has run out, the tile only reports its
 * node through GameCore and leaves the removal to others.
 */
import { ClientShopTagType } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { countdownText } from './countdownText'
import { goodPicture } from './goodPicture'
import type { PriceComp } from './PriceComp'

const { STBattlePass } = gameconf.ShopType
const { SBPTCurrency, SBPTBattlePassCoin } = gameconf.ShopBuyPriceType

/** A good on the shelf. The window sets `isSpecial` before the row, and calls `onSecond`. */
export class ShopCommonItem extends Component {
  shopIcon!: RuntimeImg
  frame!: Sprite
  /** How many pieces the pack holds, beside the picture of one. */
  shopItemCountLabel!: Label
  shopName!: Label
  /** Both lie over what was bought as often as it may be. */
  disableIcon!: Sprite
  buySold!: Node
  selectedIcon!: Node
  buyLimitNode!: Node
  buyLimitLabel!: RichText
  priceview!: PriceViewComp
  originPrice!: PriceComp
  countdownNode!: Node
  sellcountdownLabel!: Label
  newIcon!: Node
  hotIcon!: Node
  /** Only for owners of the advanced pass. */
  bpIcon!: Node
  lockNode!: Node
  lockLabel!: Label
  isSpecial = false
  private row: ShopItemConfRow | null = null

  get shopItem(): ShopItemConfRow | null {
    return this.row
  }
  /**
   * With null the row is dropped but the old view stays, since updateView returns early.
   */
  set shopItem(row: ShopItemConfRow | null) {
    this.row = row
    this.updateView()
  }

  get selected(): boolean {
    return this.selectedIcon.active
  }
  set selected(selected: boolean) {
    this.selectedIcon.active = selected
  }

  /**
   * There is no field behind this: the state is read back from buySold, so whoever toggles that
   * node changes activate too.
   */
  get activate(): boolean {
    return !this.buySold.active
  }
  set activate(on: boolean) {
    this.disableIcon.picture = on ? '' : 'popup/shop/bg_zz_db'
    this.buySold.active = !on
  }

  /**
   * A special good without a SpecialPrice costs 0 here, not its ordinary price.
   */
  get price(): number {
    return (this.isSpecial ? this.row?.SpecialPrice : this.row?.Price) ?? 0
  }

  updateView(): void {
    const { row } = this
    if (!row) return
    this.shopName.text = row.Name
    this.shopIcon.load(goodPicture(row))
    // A count is told only if the picture is that of the item: 50 pieces give ×50, while 1, 0 or a
    // missing pack leave the label empty.
    const count = (ShopDataMgr.isItemIcon(row) && row.ItemPack?.[0]?.Count) || 1
    this.shopItemCountLabel.text = count > 1 ? `×${count}` : ''
    // Without a pack or an item row the frame of quality 1 is used.
    this.frame.picture = `kit/quality_${ItemDataMgr.getItemDataById(row.ItemPack?.[0]?.Id ?? 0)?.QualityType ?? 1}`
    this.newIcon.active = row.ClientTags?.includes(ClientShopTagType.new) ?? false
    this.hotIcon.active = row.ClientTags?.includes(ClientShopTagType.hot) ?? false
    // Shown if the sale is still to open, has an end, or has a special price running. It must be
    // set before updateSellCountDown, which does nothing more for a hidden countdown.
    this.countdownNode.active =
      ShopDataMgr.leftTimeOpen(row) > 0 || !ShopDataMgr.isSellForever(row) || ShopDataMgr.isInSpecialDuration(row)
    // This may switch the price and so run updateView a second time inside this one. The lines
    // below still come out right, because updatePriceView reads isSpecial afresh.
    this.updateSellCountDown()
    this.updateBuyLimitData()
    if (row.ShopType === STBattlePass) this.updateBattlePass()
    else this.updatePriceView()
  }

  updateBuyLimitData(): void {
    const { row } = this
    if (!row) return
    const bought = UserDataMgr.instance.getBuyCount(row.Id)
    const isDaily = row.BuyLimitType === gameconf.BuyLimitType.BLTDay && row.ShopType !== STBattlePass
    const text = isDaily ? words_ch.common_buyLimitLabel_daily : words_ch.common_buyLimitLabel2
    this.buyLimitLabel.text = StringUtils.Format(text, bought, row.BuyLimitCount)
    // Set before the next line, which reads it back: a sold out good shows its cover and no longer
    // its limit.
    this.activate = !isSoldOut(row)
    this.buyLimitNode.active = ShopDataMgr.isBuyLimit(row) && this.activate
  }

  updatePriceView(): void {
    const { row, priceview, originPrice, isSpecial } = this
    if (!row) return
    originPrice.node.active = isSpecial
    if (isSpecial) {
      originPrice.currencyType = row.CurrencyType ?? 0
      originPrice.price = row.Price ?? 0
    }
    const season = UserDataMgr.bpData.currentSeasonData
    // Coins of the pass need a running season, as the icon comes from its CurrencyItem. Without
    // one, a good priced in coins shows no price at all.
    const isForCoins = row.ShopBuyPriceType === SBPTBattlePassCoin && season !== null
    priceview.node.active = row.ShopBuyPriceType === SBPTCurrency || isForCoins
    priceview.color = isSpecial ? '#FFD88C' : GameStyles.hex_text_white
    if (isForCoins) priceview.itemId = season.CurrencyItem
    else priceview.currencyType = row.CurrencyType ?? 0
    // For coins the ordinary Price is shown even while isSpecial is set.
    priceview.price = isForCoins ? (row.Price ?? 0) : this.price
  }

  updateBattlePass(): void {
    const { MinBattlePassLevelReq: level = 0, BattlePassAdvanceReq } = this.row ?? {}
    // Below the needed level the lock tells that level and the price is hidden; a row without a
    // level asks for 0.
    const isOpen = UserDataMgr.bpData.isLevelSatisfy(level)
    this.bpIcon.active = BattlePassAdvanceReq ?? false
    this.lockNode.active = !isOpen
    this.lockLabel.text = StringUtils.Format(words_ch.bp_shop_unlock_prompt, level)
    if (isOpen) this.updatePriceView()
    else this.priceview.node.active = false
  }

  onSecond(): void {
    this.updateSellCountDown()
  }

  /** The special price begins and ends by itself; of a sale that is over the window hears. */
  updateSellCountDown(): void {
    const { row, sellcountdownLabel: label } = this
    if (!row) return
    // Asked before the countdown is looked at, so a special price can start on a good whose
    // countdown was hidden. switchPrice redraws the tile, which writes the new countdown as well,
    // hence the return.
    if (!this.isSpecial && ShopDataMgr.isInSpecialDuration(row)) {
      this.switchPrice(true)
      return
    }
    if (!this.countdownNode.active) return
    // The time until opening goes first: with 30 seconds to go the label counts to the start, and
    // the end is looked at only once this is 0 or less.
    const opens = ShopDataMgr.leftTimeOpen(row)
    if (opens > 0) {
      label.text = countdownText(words_ch.shopsell_startCountdown, opens)
      return
    }
    const left = this.isSpecial ? ShopDataMgr.getSpecialTimeRemain(row) : ShopDataMgr.getSellRemainTime(row)
    if (left > 0) {
      const text = this.isSpecial ? words_ch.shopsell_specialendCountdown : words_ch.shopsell_endCountdown
      label.text = countdownText(text, left)
      return
    }
    // Kept aside because switchPrice(false) clears the flag, and the last condition must know what
    // it was before.
    const wasSpecial = this.isSpecial
    if (wasSpecial) this.switchPrice(false)
    // It was to be sold later, and now is for ever.
    else if (ShopDataMgr.isSellForever(row)) this.countdownNode.active = false
    // After a special price the sale may go on at the old one: its own countdown then tells the end.
    if (!wasSpecial || ShopDataMgr.isSellForever(row)) GameCore.emit(GameCore.NOTIFY_DELETE_SHOP, this.node)
  }

  private switchPrice(isSpecial: boolean): void {
    this.isSpecial = isSpecial
    this.updateView()
  }
}
