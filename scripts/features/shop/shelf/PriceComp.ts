/*
 * Shows an old price with its currency and draws a line through it, fitted anew whenever the text
 * changes.
 */
import { Component, type Drawing, type Label, type Sprite } from '#engine'
import type { gameconf } from '#schema/messages'
import { getCurrencyIconPath } from '#ui/describe/paths'

const margin = 6

/** The price before the discount, struck through. */
export class PriceComp extends Component {
  iconCurrency!: Sprite
  priceLabel!: Label
  /** Lies in the label. */
  labelGraphics!: Drawing

  set currencyType(type: gameconf.CurrencyType) {
    this.iconCurrency.picture = getCurrencyIconPath(type)
  }

  set price(price: number) {
    this.text = String(price)
  }

  set text(text: string) {
    this.priceLabel.text = text
    // Measured after the new text is set. A width of 81 gives floor(87 / 2) = 43, so the line runs
    // from -43 to 43.
    const half = Math.floor((this.priceLabel.node.width + margin) / 2)
    const ends = [-half, half].map(x => ({ x, y: 0 }))
    this.labelGraphics.clear().line(ends, 2, 0xff6b6b)
  }
}
