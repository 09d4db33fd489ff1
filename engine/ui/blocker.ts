import type { Touch } from '#engine/input'
import { loop } from '#engine/loop'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'

const blocked = ['touch-start', 'touch-move', 'touch-end', 'touch-cancel', 'mouse-move', 'wheel']

/** Nothing below or around its node gets a touch while it is enabled. */
export class Blocker extends Component {
  /** When the player saw one come or go last, by `performance.now`: something else may lie under his finger since. */
  static changedAt = Number.NEGATIVE_INFINITY

  override onEnable(): void {
    loop.whenSeen(noteChange)
    for (const type of blocked) this.node.on(type, this.stop, this)
  }

  override onDisable(): void {
    loop.whenSeen(noteChange)
    this.node.offAll(this)
  }

  private stop(touch: Touch): void {
    touch.stop()
  }
}

function noteChange(): void {
  Blocker.changedAt = performance.now()
}

export const blocker = make(Blocker)
