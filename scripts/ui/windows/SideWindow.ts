import { type Ease, type Node, stopTweens, tween, view } from '#engine'
import { BaseWindow } from './BaseWindow'

const slideSeconds = 0.3

/** A panel that comes in from the right edge of the screen and goes back there. */
export abstract class SideWindow extends BaseWindow {
  /** The panel; its left edge is its place. */
  content!: Node

  override onLoad(): void {
    view.on('resize', () => this.slideIn(true), this)
  }

  protected slideIn(instant = false, ease: Ease = 'linear'): void {
    // What is told meanwhile does not bring it back.
    if (this.isClosing) return
    stopTweens(this.content)
    const x = Math.trunc(view.width / 2 - view.coveredRight) - this.content.width
    if (instant) this.content.x = x
    else {
      this.content.x = Math.trunc(view.width / 2)
      tween(this.content).to(slideSeconds, { x }, ease).start()
    }
  }

  hideDeck(): void {
    this.isClosing = true
    stopTweens(this.content)
    tween(this.content)
      .to(slideSeconds, { x: Math.trunc(view.width / 2) }, 'sineOut')
      .call(() => {
        if (!this.alive) return
        this.node.active = false
        this.handleClose()
      })
      .start()
  }
}
