import { Component, register, type Touch } from '#engine'

const LONG = 0.3

/** Tells a long press from a short one; a button on the same node clicks after short ones only. */
export class ClickComponet extends Component {
  /** While it is still held, once. */
  LongPress: (() => void) | null = null
  /** After every press, long or short. */
  endCallback: (() => void) | null = null
  private held = 0
  private press: Touch | null = null

  override onEnable(): void {
    this.node.on('touch-start', this.onPress, this)
    this.node.on('touch-end', this.onRelease, this)
    this.node.on('touch-cancel', this.onRelease, this)
  }

  override onDisable(): void {
    this.node.offAll(this)
    this.press = null
  }

  private onPress(touch: Touch): void {
    this.press = touch
    this.held = 0
  }

  private onRelease(): void {
    this.press = null
    this.endCallback?.()
  }

  override update(dt: number): void {
    if (!this.press) return
    if (this.held <= LONG) {
      this.held += dt
      return
    }
    if (this.LongPress) this.press.useUp()
    this.press = null
    this.LongPress?.()
  }
}
register('ClickComponet', ClickComponet)
