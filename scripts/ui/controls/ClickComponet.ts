import { Component, register } from '#engine'

const LONG = 0.3

/** Tells a long press from a short one. */
export class ClickComponet extends Component {
  /** While it is still held, once. */
  LongPress: (() => void) | null = null
  /** After every press, long or short. */
  endCallback: (() => void) | null = null
  private held = 0
  private isClicked = false

  override onEnable(): void {
    this.node.on('touch-start', this.onPress, this)
    this.node.on('touch-end', this.onRelease, this)
    this.node.on('touch-cancel', this.onRelease, this)
  }

  override onDisable(): void {
    this.node.offAll(this)
    this.isClicked = false
  }

  private onPress(): void {
    this.isClicked = true
    this.held = 0
  }

  private onRelease(): void {
    this.isClicked = false
    this.endCallback?.()
  }

  override update(dt: number): void {
    if (!this.isClicked) return
    if (this.held <= LONG) {
      this.held += dt
      return
    }
    this.isClicked = false
    this.LongPress?.()
  }
}
register('ClickComponet', ClickComponet)
