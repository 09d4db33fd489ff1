import { GameCore } from '#core/GameCore'
import { Component } from '#engine'
import type { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CountSelect } from '#ui/controls/choices/CountSelect'
import type { PriceViewComp } from './PriceViewComp'

export interface Offer {
  /** Of one piece. */
  price: number
  /** Paid in this currency, or in this item. */
  currencyType?: gameconf.CurrencyType
  itemId?: number
  /** Fewer are of no use; more than the player can pay are not asked of him. */
  least?: number
  /** At once. */
  most?: number
  /** How many more the player may buy at all. */
  left?: number
  /** Any count can be chosen: the shop says what the player cannot pay. */
  isFree?: boolean
}

const stepsFrom = 5

/**
 * How many, for how much, and the button that buys: the same in every shop. Picker, price and button follow the purse.
 * 'buy' (count) on its node.
 */
export class BuyRow extends Component {
  countSelect!: CountSelect
  priceview!: PriceViewComp
  buyBtn!: CommonBtn
  /** The picker also jumps to its least and its most. */
  hasEnds = false
  private offered: Offer = { price: 0 }

  override onLoad(): void {
    this.countSelect.node.on('valueChanged', this.showTotal, this)
    this.buyBtn.node.on('click', this.buy, this)
    GameCore.listenOwned(this.updateView, this)
  }

  get count(): number {
    return this.countSelect.num
  }

  /** Starts over at the least. */
  set offer(offer: Offer) {
    this.offered = offer
    const { priceview, countSelect } = this
    if (!offer.itemId) priceview.currencyType = offer.currencyType ?? 0
    priceview.itemId = offer.itemId ?? 0
    countSelect.min = 1
    countSelect.num = 1
    this.updateView()
  }

  /** Something was bought meanwhile; the number stays, as far as it may. */
  set left(left: number | undefined) {
    this.offered.left = left
    this.updateView()
  }

  /** Who cannot pay is offered one piece all the same: the shop then tells where to get more. */
  updateView(): void {
    const { countSelect, buyBtn, priceview } = this
    const { price, least = 1, left = Number.POSITIVE_INFINITY, isFree } = this.offered
    const most = this.offered.most || GameCore.MAX_COUNT_BUY
    const affordable = price > 0 ? Math.floor(priceview.owned / price) : 0
    const possible = isFree ? Math.min(most, left) : Math.max(1, Math.min(most, affordable, left))
    countSelect.min = Math.min(least, possible)
    countSelect.max = possible
    if (this.count < countSelect.min) countSelect.num = countSelect.min
    countSelect.showStep = most >= stepsFrom
    countSelect.showMax = this.hasEnds && most >= stepsFrom
    buyBtn.interactable = left > 0
    this.showTotal()
  }

  /** What is sold out still has its price. */
  private showTotal(): void {
    this.priceview.price = this.offered.price * Math.max(1, this.count)
  }

  private buy(): void {
    this.node.emit('buy', this.count)
  }
}
