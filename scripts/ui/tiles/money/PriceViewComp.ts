import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type RichText, Sprite } from '#engine'
import type { gameconf } from '#schema/messages'
import { getCurrencyIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A price beside a buy button, red while the player cannot pay it. */
export class PriceViewComp extends Component {
  currencyIcon!: RuntimeImg
  priceLabel!: RichText
  /** Shows what the player has before the price. */
  showOwnCount = false
  /** Of a price that the player can pay. */
  color: string = GameStyles.hex_text_white
  private amount = 0
  private currency: gameconf.CurrencyType = 0
  private item = 0
  private hidden = false

  override onLoad(): void {
    GameCore.listenOwned(this.follow, this)
  }

  get currencyType(): gameconf.CurrencyType {
    return this.currency
  }
  set currencyType(type: gameconf.CurrencyType) {
    this.currency = type
    this.currencyIcon.spriteFrame = GameCore.res.get(getCurrencyIconPath(type))
  }

  /** The price counts in this item, whatever the currency. */
  get itemId(): number {
    return this.item
  }
  set itemId(id: number) {
    this.item = id
    if (id) this.currencyIcon.load(ItemDataMgr.getItemIconRes(id))
  }

  set iconSizeMode(mode: Sprite['size']) {
    this.currencyIcon.node.need(Sprite).size = mode
  }

  get price(): number {
    return this.amount
  }
  set price(price: number) {
    this.amount = price
    this.hidden = false
    this.currencyIcon.gray = false
    this.updateView()
  }

  get owned(): number {
    return this.item ? UserDataMgr.getItemCount(this.item) : GameCore.myUserData.getCurrencyByType(this.currency)
  }

  get isEnough(): boolean {
    return this.owned >= this.amount
  }

  private follow(): void {
    if (!this.hidden) this.updateView()
  }

  updateView(): void {
    const { hex_text_red, hex_text_green } = GameStyles
    const { owned, amount, isEnough } = this
    this.priceLabel.text = this.showOwnCount
      ? StringUtils.Format('<color={0}>{1}</color>/{2}', isEnough ? hex_text_green : hex_text_red, owned, amount)
      : StringUtils.Format('<color={0}>{1}</color>', isEnough ? this.color : hex_text_red, amount)
  }

  /** Until the next price; the window shows the icon again itself. */
  hide(): void {
    this.hidden = true
    this.currencyIcon.gray = true
    this.currencyIcon.node.active = false
    this.priceLabel.text = ''
  }
}
