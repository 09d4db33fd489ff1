import { Component, type Node, register, type Sprite, stopTweens, tween } from '#engine'

/** A ring that runs out clockwise, with a mark at its end. */
export class ReadyCountdown extends Component {
  ring!: Sprite
  handle!: Node

  run(seconds: number): void {
    stopTweens(this.ring)
    this.ring.share = 1
    tween(this.ring)
      .to(seconds, { share: 0 }, 'linear', elapsed => {
        this.handle.angle = -360 * elapsed
      })
      .start()
  }
}
register('ReadyCountdown', ReadyCountdown)
