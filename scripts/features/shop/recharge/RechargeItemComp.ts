import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { moneyText } from '#features/shop/money'

const presentMargin = 28
/** The middle of the blanks in the text of the present, in letters. */
const blanksAt = 5.05

/** Diamonds for money. */
export class RechargeItemComp extends Component {
  diamondIcon!: Sprite
  diamondLabel!: Label
  frame!: Sprite
  pricePlate!: Sprite
  priceLabel!: Label
  /** Both show while the first purchase brings more. */
  firstTimeNode!: Node
  presentNode!: Node
  presentBg!: Sprite
  presentLabel!: Label
  /** Lies in the blanks of the label. */
  presentIcon!: Sprite
  private row: ShopItemConfRow | null = null

  set data(row: ShopItemConfRow) {
    this.row = row
    this.updateView()
  }

  /** The richest offer has the one gold button. */
  stress(): void {
    this.frame.picture = 'kit/quality_4'
    this.pricePlate.picture = 'kit/button_primary'
    this.priceLabel.color = 0x4a2206
  }

  updateView(): void {
    if (!this.row) return
    const { Id, Price, ItemPack, FirstBuyPresented } = this.row
    this.diamondIcon.picture = `popup/recharge/${Id}`
    this.diamondLabel.text = (ItemPack?.[0]?.Count ?? 0) + words_ch.currencyname_1
    this.priceLabel.text = moneyText(Price)
    const present = UserDataMgr.instance.getShopItemBuyRecord(Id)?.buy_count ? undefined : FirstBuyPresented?.[0]
    this.firstTimeNode.active = !!present
    this.presentNode.active = !!present
    this.diamondLabel.node.y = present ? -50 : -68
    if (!present) return
    this.presentLabel.text = StringUtils.Format(words_ch.recharge_present, present.Count)
    const { width } = this.presentLabel.node
    this.presentBg.node.width = width + presentMargin
    this.presentIcon.node.x = blanksAt * this.presentLabel.letters - width / 2
  }
}
