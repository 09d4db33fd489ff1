/*
 * Shows one flash sale with its countdown, stock and both prices. Setting `shopData` fills the
 * cell from the table; after that the page calls `checkIsLegalTime` for the clock and
 * `updateRemainCount` for the server's figures. Both a purchase and an empty stock lead to
 * `close`, which takes the buy button away. `requestBuy` checks the time once more before it sends
 * the order on to the page.
 */
import { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { countdownText } from '#features/shop/shelf/countdownText'
import type { PriceComp } from '#features/shop/shelf/PriceComp'
import type { cmsg } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'

/** Before the begin and the end the cell calls for attention. */
const warningSeconds = 3600

/** A good of which all players together can buy only so many, for a short time. */
export class ShopSeckillItem extends Component {
  itemName!: Label
  itemIcon!: RuntimeImg
  iconWarning!: Node
  countDownLabel!: Label
  remainCountInfo!: RichText
  killPriveView!: PriceViewComp
  originPrice!: PriceComp
  btnBuy!: Node
  /** Over a good that is gone. */
  bg_disable!: Node
  statuIcon!: Sprite
  statuLabel!: Label
  /**
   * Starts at the table's total and follows the server after its first answer.
   */
  remainCount = 0
  private row: ShopItemConfRow | null = null

  get shopData(): ShopItemConfRow | null {
    return this.row
  }
  set shopData(row: ShopItemConfRow | null) {
    this.row = row
    if (!row) return
    this.itemName.text = row.Name
    // Goods with this tag have a picture named after their own id; the others share the shop's
    // icons.
    const hasOwnPicture = row.ClientTags?.includes(ClientShopTagType.exclusiveIcon)
    this.itemIcon.load(hasOwnPicture ? `shop/seckill/${row.Id}` : ShopDataMgr.getShopIconRes(row.Id))
    this.killPriveView.currencyType = row.CurrencyType ?? 0
    this.killPriveView.price = row.SpecialPrice ?? 0
    this.originPrice.currencyType = row.CurrencyType ?? 0
    this.originPrice.price = row.Price ?? 0
    this.remainCount = row.SeckillTotalCount ?? 0
    this.remainCountInfo.text = StringUtils.Format(words_ch.seckill_totalcount, this.remainCount)
    this.checkIsLegalTime()
    // Has to follow the setting of `remainCount`, which it reads: a total of 0 closes the cell at
    // once.
    this.checkHasBuy()
  }

  get hasBuy(): boolean {
    return UserDataMgr.instance.getBuyCount(this.row?.Id ?? 0) > 0
  }

  get warningActive(): boolean {
    return this.iconWarning.active
  }

  /** Whether the cell still has its place; tells how long until the sale begins or ends. */
  checkIsLegalTime(): boolean {
    const { row } = this
    // Switched off first, so that a cell that has lost its place does not keep an old warning.
    this.iconWarning.active = false
    if (!row || !ShopDataMgr.canShow(row)) return false
    const opens = ShopDataMgr.leftTimeOpen(row)
    // A `leftTimeOpen` of 0 means that the wait is over, and the time until the end is taken
    // instead. With 1800 seconds until the beginning, the text counts down to the start and the
    // warning is on; with 7200 seconds until the end, it is off.
    const left = opens || ShopDataMgr.getSellRemainTime(row)
    this.countDownLabel.text = countdownText(
      opens ? words_ch.seckill_startCoutndown : words_ch.shopsell_endCountdown,
      left,
    )
    this.iconWarning.active = left < warningSeconds
    return true
  }

  updateRemainCount({ total_count, sell_count }: cmsg.CRespShopItemSellCount.Data): void {
    // More may be reported sold than there was: 103 of 100 gives 0, not -3, and `checkHasBuy`
    // tests for exactly 0.
    this.remainCount = Math.max(0, total_count - sell_count)
    // While nothing is sold the text names the total, afterwards the rest.
    const text = this.remainCount === total_count ? words_ch.seckill_totalcount : words_ch.seckill_remaincount
    this.remainCountInfo.text = StringUtils.Format(text, this.remainCount)
    this.checkHasBuy()
  }

  /** What is bought or gone stays so. */
  checkHasBuy(): void {
    // Asked first, so a player who bought the last one sees it as bought rather than sold out.
    if (this.hasBuy) this.close('popup/shop/bg_bought', words_ch.ShopSeckillItem)
    else if (this.remainCount === 0) this.close('popup/shop/bg_sold', words_ch.ShopSeckillItem1)
  }

  /**
   * Nothing in this class undoes it, so another good needs a new cell.
   */
  private close(stamp: string, text: string): void {
    this.statuIcon.picture = stamp
    this.statuLabel.text = text
    this.btnBuy.active = false
    this.bg_disable.active = true
  }

  /**
   * The time is checked at the press, since the cell may be showing a sale that has not begun.
   * Before the beginning the player is told how long to wait; after the end nothing happens.
   */
  requestBuy(): void {
    const { row } = this
    if (!row) return
    const opens = ShopDataMgr.leftTimeOpen(row)
    if (ShopDataMgr.isInSellDuration(row)) this.node.emit('requestBuy', row, row.SpecialPrice ?? 0, 1)
    else if (opens > 0) GameCore.addActionInfo(countdownText(words_ch.seckill_startCountInfo, opens))
  }
}
