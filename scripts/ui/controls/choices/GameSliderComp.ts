/*
 * Sizes the fill to the slider's value, on load, on a slide and when code sets the value. A drag
 * is passed on as 'onSlide', while the value setter only redraws. Turning it off also greys the
 * fill and the handle.
 */
import { Button, Component, type Node, Slider, Sprite } from '#engine'

/** A slider with a fill that follows its handle. 'onSlide' on its node. */
export class GameSliderComp extends Component {
  track!: Node
  fill!: Node
  handle!: Node
  private isOn = true

  override onLoad(): void {
    this.track.width = this.node.width
    this.node.on('slide', this.onSlide, this)
    this.draw()
  }

  private onSlide(): void {
    this.draw()
    this.node.emit('onSlide')
  }

  private draw(): void {
    // At 0.5 on a track of 300 the fill is 150 wide.
    this.fill.width = this.value * Math.trunc(this.track.width)
  }

  get value(): number {
    return this.node.need(Slider).value
  }
  set value(value: number) {
    this.node.need(Slider).value = value
    this.draw()
  }

  set interactable(on: boolean) {
    if (on === this.isOn) return
    this.isOn = on
    this.node.need(Slider).enabled = on
    for (const part of [this.fill, this.handle]) part.need(Sprite).grey = !on
    const button = this.handle.get(Button)
    if (button) button.interactable = on
  }
}
