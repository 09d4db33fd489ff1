import { clamp } from '#engine/clamp'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { pictured } from './sprite'

/** Makes a bar as long as its share of the whole, in whole units. */
export class Progress extends Component {
  private _bar!: Node
  private _total = 0
  private _value = 1
  private _reverse = false

  get bar(): Node {
    return this._bar
  }
  set bar(bar: Node) {
    this._bar = bar
    this.show()
  }

  /** The length at the value 1; without one the bar's first length. */
  get total(): number {
    return this._total
  }
  set total(total: number) {
    this._total = total
    this.show()
  }

  get value(): number {
    return this._value
  }
  set value(value: number) {
    this._value = clamp(value || 0, 0, 1)
    this.show()
  }

  /** It grows from the right. */
  get reverse(): boolean {
    return this._reverse
  }
  set reverse(reverse: boolean) {
    if (reverse === this._reverse) return
    this._reverse = reverse
    if (this.bar) this.bar.x += (reverse ? 1 : -1) * (this._total - this.bar.width)
  }

  private show(): void {
    const { bar } = this
    if (!bar) return
    this._total ||= bar.width
    const width = Math.trunc(this._total * this._value)
    // One end stays where it is, wherever the bar's anchor lies.
    bar.x += (width - bar.width) * (this._reverse ? bar.anchorX - 1 : bar.anchorX)
    bar.width = width
  }
}

export const progress = pictured(make(Progress))
