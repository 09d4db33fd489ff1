import type { Touch } from '#engine/input'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'

const blocked = ['touch-start', 'touch-move', 'touch-end', 'touch-cancel', 'mouse-move', 'wheel']

/** Nothing below or around its node gets a touch while it is enabled. */
export class Blocker extends Component {
  /** When one came or went last, by `performance.now`: something else may lie under the finger since. */
  static changedAt = Number.NEGATIVE_INFINITY

  override onEnable(): void {
    Blocker.changedAt = performance.now()
    for (const type of blocked) this.node.on(type, this.stop, this)
  }

  override onDisable(): void {
    Blocker.changedAt = performance.now()
    this.node.offAll(this)
  }

  private stop(touch: Touch): void {
    touch.stop()
  }
}

export const blocker = make(Blocker)
