import { LocalDataMgr } from '#common/device/LocalDataMgr'
import type { HandlerData } from '#common/HandlerData'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node } from '#engine'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'
import { moneyText } from '#features/shop/money'
import type { PriceComp } from '#features/shop/shelf/PriceComp'
import { gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getCurrencyName } from '#ui/describe/paths'
import { startBuy } from '#ui/ways/startBuy'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { STTriggerGift } = gameconf.ShopType

function priceText({ ShopBuyPriceType, CurrencyType = 0 }: ShopItemConfRow, price: number): string {
  if (ShopBuyPriceType === gameconf.ShopBuyPriceType.SBTLegalTender) return moneyText(price)
  return price + getCurrencyName(CurrencyType)
}

/** A pack that the player has earned by his level: for some hours it costs far less than it is worth. */
export class ActTiggerGiftWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  packName!: Label
  itemLayout!: RewardTiles
  /** How much more the pack is worth than it costs, in percent. */
  numLabel!: NumLabel
  originPrice!: PriceComp
  timeNode!: Node
  limitTime!: Label
  btnBuy!: CommonBtn
  private row: ShopItemConfRow | null = null

  override show(closed: HandlerData | null = null): void {
    super.show()
    this._cb = closed
    GameCore.on(GameCore.NOTIFY_UPDATE_PERSON_SHOP, this.onBought, this)
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    this.redrawOn(GameCore.NOTIFY_UPDATE_ACT_BTN)
    this.redraw()
  }

  private get offer(): gamedef.PersonalShop.ShopItem | undefined {
    return UserDataMgr.activityData.tiggerGiftShop?.shop_items[this.row?.Id ?? 0]
  }

  private get isExpired(): boolean {
    const end = this.offer?.end_time ?? 0
    return end > 0 && end < GameCore.serverTimeStamp
  }

  /** The first that can be bought; when all are over, the first of them. */
  private findRow(): ShopItemConfRow | null {
    const { activityData } = UserDataMgr
    const [first = 0] = Object.keys(activityData.tiggerGiftShop?.shop_items ?? {}).map(Number)
    const live = activityData.hasTiggerGift()
    return ShopDataMgr.getShopDataById(live > 0 ? live : first) ?? null
  }

  /** The offer stays until it is taken back, also when its time is over; then the next one takes its place. */
  protected override redraw(): void {
    if (!this.offer) {
      this.row = this.findRow()
      if (!this.row) {
        this.handleClose(false)
        return
      }
      this.showPack(this.row)
    }
    this.updateTime()
  }

  private showPack(row: ShopItemConfRow): void {
    const { Name, Price = 0, SpecialPrice = Price } = row
    this.packName.text = Name
    this.itemLayout.show(ShopDataMgr.getShopItemPack(row) ?? [])
    const worth = Math.ceil((Price * 100) / SpecialPrice)
    this.numLabel.num = worth
    this.numLabel.node.scale = Math.min(1, 3 / String(worth).length)
    this.originPrice.text = priceText(row, Price)
  }

  private updateTime(): void {
    const { row, offer, isExpired } = this
    if (!row || !offer) return
    const isSold = offer.left_count === 0
    this.timeNode.active = offer.end_time > 0 && !isSold
    const left = offer.end_time - GameCore.serverTimeStamp
    this.limitTime.text = isExpired
      ? words_ch.btn_expire
      : StringUtils.Format(words_ch.limit_time_end, DateUtils.countdownFormatToDate(left))
    this.btnBuy.interactable = !isExpired && !isSold
    this.btnBuy.labelstring = isSold ? words_ch.ShopSeckillItem : priceText(row, row.SpecialPrice ?? 0)
  }

  /** The lobby hears when the offer has run out, and takes its button away. */
  private onSecond(): void {
    this.updateTime()
    if (this.isExpired) GameCore.emit(GameCore.NOTIFY_UPDATE_ACT_BTN, STTriggerGift)
  }

  private onBought(type?: number): void {
    if (type !== STTriggerGift) return
    this.btnBuy.interactable = false
    this.btnBuy.labelstring = words_ch.ShopSeckillItem
    this.handleClose(false)
  }

  onClickBuy(): void {
    const { row } = this
    if (row) startBuy(row, row.SpecialPrice ?? 0, { shortage: words_ch.buy_currency_notenough2 })
  }

  /** The lobby does not come back to an offer that was looked at. */
  override handleClose(byUser = true): void {
    if (this.row) LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Tigger_Gift, this.row.Id, true)
    super.handleClose(byUser)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/actTiggerGiftWin': [closed?: HandlerData]
  }
}
