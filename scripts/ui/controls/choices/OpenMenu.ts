import { Component } from '#engine'

/** On a menu or a hint that any touch beside it closes: the key that goes back closes it before the window below. */
export class OpenMenu extends Component {
  private static readonly open: OpenMenu[] = []

  static get top(): OpenMenu | undefined {
    return OpenMenu.open.at(-1)
  }

  /** 'back' tells its owner. */
  close(): void {
    this.node.emit('back')
  }

  override onEnable(): void {
    OpenMenu.open.push(this)
  }

  override onDisable(): void {
    OpenMenu.open.splice(OpenMenu.open.indexOf(this), 1)
  }
}
