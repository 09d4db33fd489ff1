import { Component, type Node } from '#engine'

/** What stands on one tab of a window. The window shows one page at a time. */
export abstract class TabPageView<Shown extends readonly unknown[] = [owner: Node]> extends Component {
  /** Its tab was chosen. It shows what the window gives it, or has the window's node. */
  init(..._shown: Shown): void {
    this.node.active = true
  }

  updateView(): void {}

  isActive(): boolean {
    return this.node.active
  }

  hide(): void {
    this.node.active = false
  }
}
