import { app } from '#engine/events'
import type { Touch } from '#engine/input'
import type { Timer } from '#engine/loop'
import { type Tween, tween } from '#engine/motion/tween'
import { type Build, make, type NodeProps } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import type { Point } from '#engine/nodes/transform'
import { label } from './label'
import { Sprite } from './sprite'

const pressSeconds = 0.08
const releaseSeconds = 0.16

/** Emits 'click' (touch) on its node when it is released inside. */
export class Button extends Component {
  /** the scale while it is pressed */
  zoom = 0.95
  /** Seconds in which a second tap counts as part of the first: nobody wants to pay or claim twice. */
  pause = 0
  /** It takes no taps for a while, and does not look so: what its owner decides meanwhile holds afterwards. */
  rests = false
  private _interactable = true
  private _greyWhenOff = true
  private _pictures: [normal: string, pressed: string, off: string] | null = null
  private pressed = false
  /** the scale to go back to */
  private rest: Point | null = null
  /** The scale that the button has given; with any other one the owner has decided. */
  private given = 0
  private motion: Tween<object> | null = null
  private pausing: Timer | null = null

  get interactable(): boolean {
    return this._interactable
  }
  set interactable(on: boolean) {
    if (on === this._interactable) return
    this._interactable = on
    if (!on) this.letGo()
    this.showState()
    if (this._greyWhenOff) this.setGrey(!on)
  }

  get takesTaps(): boolean {
    return this.enabled && this._interactable && !this.rests
  }

  get greyWhenOff(): boolean {
    return this._greyWhenOff
  }
  set greyWhenOff(grey: boolean) {
    if (grey === this._greyWhenOff) return
    this._greyWhenOff = grey
    if (!this._interactable) this.setGrey(grey)
  }

  get pictures(): [normal: string, pressed: string, off: string] | null {
    return this._pictures
  }
  set pictures(pictures: [normal: string, pressed: string, off: string] | null) {
    this._pictures = pictures
    this.showState()
  }

  override onLoad(): void {
    const { node } = this
    node.on('touch-start', this.press, this)
    node.on('touch-end', this.release, this)
    node.on('touch-cancel', this.letGo, this)
    node.on('mouse-enter', this.light, this)
    node.on('mouse-leave', this.dim, this)
    this.showState()
    if (!this._interactable && this._greyWhenOff) this.setGrey(true)
  }

  override onDisable(): void {
    this.pressed = false
    this.pausing?.stop()
    this.pausing = null
    this.dim()
    this.motion?.stop()
    this.settle()
    this.showState()
  }

  protected clicked(touch: Touch): void {
    this.node.emit('click', touch)
  }

  private press(touch: Touch): void {
    if (!this.takesTaps || touch.button !== 0) return
    touch.stop()
    this.pressed = true
    this.showState()
    const { node, zoom } = this
    if (!this.isScaled) this.rest = null
    const rest = (this.rest ??= { x: node.scaleX, y: node.scaleY })
    this.given = node.scaleX
    this.scaleTo(pressSeconds, rest.x * zoom, rest.y * zoom)
  }

  private release(touch: Touch): void {
    if (!this.pressed) return
    touch.stop()
    this.letGo()
    if (this.pausing) return
    if (this.pause > 0) {
      this.pausing = this.after(this.pause, () => {
        this.pausing = null
      })
    }
    this.clicked(touch)
    app.emit('clicked')
  }

  private letGo(): void {
    if (!this.pressed) return
    this.pressed = false
    this.showState()
    if (this.rest) this.scaleTo(releaseSeconds, this.rest.x, this.rest.y)
  }

  private scaleTo(seconds: number, scaleX: number, scaleY: number): void {
    this.motion?.stop()
    const { node } = this
    const from = { x: node.scaleX, y: node.scaleY }
    const move = (share: number) => {
      if (!this.isScaled) return
      node.scaleX = from.x + (scaleX - from.x) * share
      node.scaleY = from.y + (scaleY - from.y) * share
      this.given = node.scaleX
    }
    // A tween of the button, not of its node: whoever stops the node's tweens must not leave it half pressed.
    this.motion = tween(this as object)
      .run(seconds, move, this.pressed ? 'linear' : 'backOut')
      .call(() => {
        if (!this.pressed) this.settle()
      })
      .start()
  }

  private get isScaled(): boolean {
    return this.rest !== null && this.node.scaleX === this.given
  }

  private settle(): void {
    if (this.rest && this.isScaled) {
      this.node.scaleX = this.rest.x
      this.node.scaleY = this.rest.y
    }
    this.rest = null
    this.motion = null
  }

  private light(): void {
    const sprite = this.node.get(Sprite)
    if (sprite && this.takesTaps) sprite.lit = true
  }

  private dim(): void {
    const sprite = this.node.get(Sprite)
    if (sprite) sprite.lit = false
  }

  private setGrey(grey: boolean): void {
    const sprite = this.node?.get(Sprite)
    if (sprite) sprite.grey = grey
  }

  private showState(): void {
    const sprite = this._pictures && this.node.get(Sprite)
    if (sprite) sprite.picture = this._pictures![this._interactable ? (this.pressed ? 1 : 0) : 2]
  }
}

interface Face {
  picture?: string
  text?: string
}

const bare = make(Button)

/** With a picture of its own and a text in its middle. */
export const button: Build<Button, Face> = (name, props = {}, ...kids) => {
  const { picture = props.pictures?.[0] ?? 'button/primary', text, ...rest } = props
  const { w = 0, h = 64 } = rest
  const words =
    text !== undefined &&
    label('text', {
      text,
      size: Math.round(Math.min(26, h * 0.42)),
      bold: true,
      color: 0x4a2206,
      ...(w > 0 && { w: w - 24 }),
    })
  const made = bare(name, rest as NodeProps, words, ...kids)
  made.node.add(Sprite, { picture })
  return made
}
