import { Component, type Node, type RichText, register } from '#engine'

const SPEED = 200

/** A text that wanders through its mask from right to left. */
export class MarqueeSystemInfoItem extends Component {
  /** Its left end is its origin. */
  mask!: Node
  content!: RichText
  private done: (() => void) | null = null

  run(text: string, done: () => void): void {
    if (!text) {
      done()
      return
    }
    this.content.text = text
    this.content.node.x = this.mask.width + 10
    this.done = done
  }

  override update(dt: number): void {
    if (!this.isPlay) return
    const { node } = this.content
    node.x -= SPEED * dt
    if (node.x <= -node.width) this.endPlay()
  }

  get isPlay(): boolean {
    return this.done !== null
  }

  endPlay(): void {
    const { done } = this
    this.done = null
    done?.()
  }
}
register('MarqueeSystemInfoItem', MarqueeSystemInfoItem)
