import { Component, type EditBox, type Label } from '#engine'

/** Proposes another number: 'changed' (number) on its node. Its owner decides and calls `updateView`. */
export class AttriNumSelector extends Component {
  numBox!: EditBox
  /** What the number costs. */
  spentLabel!: Label
  private _num = 0

  /** The number last accepted. */
  get lastnum(): number {
    return this._num
  }

  /** What stands in the box: a whole number, whatever was typed. */
  get currentNum(): number {
    return Number(this.numBox.text.replace(/\D/g, ''))
  }

  updateView(num: number): void {
    this._num = num
    this.numBox.text = String(num)
  }

  clickMinus(): void {
    if (this.currentNum > 0) this.propose(this.currentNum - 1)
  }

  clickPlus(): void {
    this.propose(this.currentNum + 1)
  }

  onInput(): void {
    this.propose(this.currentNum)
  }

  private propose(num: number): void {
    this.node.emit('changed', num)
  }
}
