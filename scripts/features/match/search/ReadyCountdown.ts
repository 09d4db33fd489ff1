import { Component, type Node, type Sprite } from '#engine'

/** The server's clock may be ahead. */
const maxClockLeadMs = 1500

/** A ring that runs out clockwise, with a mark at its end. */
export class ReadyCountdown extends Component {
  ring!: Sprite
  handle!: Node
  private seconds = 0
  private end = 0

  run(seconds: number): void {
    this.seconds = seconds
    this.end = performance.now() + seconds * 1000
  }

  /** Whoever is told now that he has not accepted has let the time pass. */
  get isOver(): boolean {
    return performance.now() > this.end - maxClockLeadMs
  }

  /** By the clock: the server waits no longer for somebody whose page was in the background. */
  override update(): void {
    if (!this.seconds) return
    const left = Math.max(0, this.end - performance.now()) / 1000 / this.seconds
    this.ring.share = left
    this.handle.angle = -360 * (1 - left)
  }
}
