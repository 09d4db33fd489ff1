/*
 * Turns the place of a finger on the node into a value from 0 to 1 and puts the handle there.
 * Touches go through `slide` into the `value` setter, which clamps and calls `place`; code that
 * sets `value` takes the same way, but no 'slide' is emitted for it.
 */
import { clamp } from '#engine/clamp'
import type { Touch } from '#engine/input'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { pictured } from './sprite'

/** Emits 'slide' (value) while a finger moves it, from 0 at the left or bottom to 1. */
export class Slider extends Component {
  vertical = false
  private _handle!: Node
  private _value = 0

  get handle(): Node {
    return this._handle
  }
  set handle(handle: Node) {
    this._handle = handle
    this.place()
  }

  get value(): number {
    return this._value
  }
  set value(value: number) {
    this._value = clamp(value, 0, 1)
    this.place()
  }

  override onLoad(): void {
    this.node.on('touch-start', this.slide, this)
    this.node.on('touch-move', this.slide, this)
    this.node.on('touch-end', this.slide, this)
    this.node.on('touch-cancel', this.slide, this)
    this.place()
  }

  override onResize(): void {
    this.place()
  }

  private slide(touch: Touch): void {
    if (!this.enabled) return
    touch.stop()
    const { node, vertical } = this
    const { x, y } = node.toLocal(touch.x, touch.y)
    const before = this._value
    // At width 200 and anchor 0.5, x = 50 gives 0.75.
    this.value = vertical ? y / node.height + node.anchorY : x / node.width + node.anchorX
    // Compared after clamping, so a finger that moves on beyond an end emits nothing more.
    if (this._value !== before) node.emit('slide', this._value)
  }

  private place(): void {
    const { node, handle, vertical } = this
    // `value` and the node's size may be set before there is a handle; its setter places it later.
    if (!handle) return
    if (vertical) handle.y = (this._value - node.anchorY) * node.height
    else handle.x = (this._value - node.anchorX) * node.width
  }
}

export const slider = pictured(make(Slider))
