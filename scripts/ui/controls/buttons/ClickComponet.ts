import { Component, type Touch } from '#engine'

const maxClickSeconds = 0.3

/** Tells a long press from a short one; a button on the same node clicks after short ones only. */
export class ClickComponet extends Component {
  /** Presses of what lies on the node count, too, even where a button keeps them to itself. */
  within = false
  /** While it is still held, once. */
  LongPress: ((touch: Touch) => void) | null = null
  /** After every press, long or short. */
  endCallback: (() => void) | null = null
  private held = 0
  private press: Touch | null = null

  override onEnable(): void {
    const phase = this.within ? 'capture:' : ''
    this.node.on(`${phase}touch-start`, this.onPress, this)
    this.node.on(`${phase}touch-end`, this.onRelease, this)
    this.node.on(`${phase}touch-cancel`, this.onRelease, this)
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
    if (this.held <= maxClickSeconds) {
      this.held += dt
      return
    }
    const { press } = this
    this.press = null
    if (!this.LongPress) return
    press.useUp()
    this.LongPress(press)
  }
}
