import { make } from '../build'
import { Component } from '../component'
import type { Node } from '../node'
import { pictured } from './sprite'

/** Makes a bar as long as its share of the whole, in whole units. */
export class Progress extends Component {
  private _bar!: Node
  #total = 0
  #value = 1
  #reverse = false

  get bar(): Node {
    return this._bar
  }
  set bar(bar: Node) {
    this._bar = bar
    this.#show()
  }

  /** The length at the value 1; without one the bar's first length. */
  get total(): number {
    return this.#total
  }
  set total(total: number) {
    this.#total = total
    this.#show()
  }

  get value(): number {
    return this.#value
  }
  set value(value: number) {
    this.#value = Math.min(1, Math.max(0, value || 0))
    this.#show()
  }

  /** It grows from the right. */
  get reverse(): boolean {
    return this.#reverse
  }
  set reverse(reverse: boolean) {
    if (reverse === this.#reverse) return
    this.#reverse = reverse
    if (this.bar) this.bar.x += (reverse ? 1 : -1) * (this.#total - this.bar.width)
  }

  #show(): void {
    const { bar } = this
    if (!bar) return
    this.#total ||= bar.width
    const width = Math.trunc(this.#total * this.#value)
    // One end stays where it is, wherever the bar's anchor lies.
    bar.x += (width - bar.width) * (this.#reverse ? bar.anchorX - 1 : bar.anchorX)
    bar.width = width
  }
}

export const progress = pictured(make(Progress))
