/*
 * Lets a sign slide in from the left, rest and slide out to the right while its light fades in and
 * out. Both tweens last 0.8 + 1.8 + 0.8 = 3.4 seconds and must keep the same times.
 */
import { Component, type Opacity, stopTweens, tween } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const outsideX = 300
const slideSeconds = 0.8
const staySeconds = 1.8

/** Whose turn it is, on a sign that passes by. */
export class TurnTip extends Component {
  tips!: RuntimeImg
  light!: Opacity

  pass(picture: string): void {
    const { node, light } = this
    // Stops the tweens of an earlier sign, which would otherwise pull the same node along and
    // switch it off too early.
    this.hide()
    this.tips.load(picture)
    node.active = true
    node.x = -outsideX
    light.value = 0
    tween(node)
      .to(slideSeconds, { x: 0 })
      .wait(staySeconds)
      .to(slideSeconds, { x: outsideX })
      .call(() => {
        node.active = false
      })
      .start()
    tween(light).to(slideSeconds, { value: 255 }).wait(staySeconds).to(slideSeconds, { value: 0 }).start()
  }

  hide(): void {
    stopTweens(this.node)
    stopTweens(this.light)
    this.node.active = false
  }
}
