import { Component, clamp, type Sprite } from '#engine'

/** What a bar leaves free at either end. */
const barRim = 4

/** The bar before a chest; it fills with points. */
export class Way extends Component {
  fill!: Sprite

  /** From 0 to 1. */
  set progress(share: number) {
    const { node } = this.fill
    node.active = share > 0
    node.width = (this.node.width - 2 * barRim) * clamp(share, 0, 1)
  }
}
