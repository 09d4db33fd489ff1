import { LastingEffect } from '#battle/table/LastingEffect'
import { Component } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'

/** The seal on a card that may not be used, with the turns that are left. */
export class CardBanComp extends Component {
  numLabel!: NumLabel
  private seal: LastingEffect | null = null
  private remain = 0

  get turnRemain(): number {
    return this.remain
  }
  set turnRemain(turns: number) {
    if (turns === this.remain) return
    if (this.remain === 0) {
      this.seal = new LastingEffect(this.node, 'battle/buff/jinzhi')
      this.seal.node.index = 0
    }
    this.remain = turns
    this.numLabel.num = turns || Number.NaN
  }

  hide(): void {
    this.numLabel.node.active = false
    if (this.seal) this.seal.leave(() => this.node.destroy())
    else this.node.destroy()
  }
}
