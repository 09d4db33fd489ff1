import { Component, type Node } from '#engine'

/** What stands on one tab of a window. The window shows one page at a time. */
export abstract class TabPageView extends Component {
  /** Its tab was chosen; the owner is the window's node. */
  init(_owner: Node): void {
    this.node.active = true
  }

  updateView(): void {}

  hide(): void {
    this.node.active = false
  }
}
