import { Component, type Sprite } from '#engine'

/** What is left of the price, in tenths: 7.5 for three quarters. */
export class DiscountView extends Component {
  firstNum!: Sprite
  dotNum!: Sprite

  set discount(ratio: number) {
    const digits = (ratio * 10).toFixed(1)
    this.firstNum.picture = `popup/shop/${digits[0]}`
    this.dotNum.picture = `popup/shop/${digits[2]}`
  }
}
