import { Button, Component, type Timer, type Touch } from '#engine'

/** Until a held button is pressed again, and from then on. */
const firstDelaySeconds = 0.4
const repeatSeconds = 0.07

/** Lets a button that counts go on while it is held. */
export class HoldRepeat extends Component {
  private timer: Timer | null = null

  override onLoad(): void {
    this.node.on('touch-start', this.begin, this)
    this.node.on('touch-end', this.end, this)
    this.node.on('touch-cancel', this.end, this)
  }

  override onDisable(): void {
    this.end()
  }

  private begin(touch: Touch): void {
    this.end()
    if (touch.button === 0) this.timer = this.after(firstDelaySeconds, () => this.repeat(touch))
  }

  private repeat(touch: Touch): void {
    if (!this.node.need(Button).takesTaps) return
    // Its release is no further tap.
    touch.useUp()
    this.node.emit('click', touch)
    this.timer = this.after(repeatSeconds, () => this.repeat(touch))
  }

  private end(): void {
    this.timer?.stop()
    this.timer = null
  }
}
