import { Component, type Label } from '#engine'

/** One line or button of a menu; the menu says what it does. */
export abstract class MenuEntry extends Component {
  lbTitle!: Label
  callback: ((...param: unknown[]) => void) | null = null
  thisArg: unknown = null
  param: unknown[] = []

  init(text: string): void {
    this.lbTitle.text = text
  }

  setCallback(callback: (...param: unknown[]) => void): void {
    this.callback = callback
  }

  setThisArg(thisArg: unknown): void {
    this.thisArg = thisArg
  }

  setParam(...param: unknown[]): void {
    this.param = param
  }

  onClickItem(): void {
    if (!this.callback) return
    this.callback.apply(this.thisArg, this.param)
  }
}
