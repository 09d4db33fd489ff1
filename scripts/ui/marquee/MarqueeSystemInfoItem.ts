import { Component, type Node, type RichText } from '#engine'
import type { gamedef } from '#schema/messages'

const unitsPerSecond = 200

/** A text that wanders through its mask from right to left. */
export class MarqueeSystemInfoItem extends Component {
  /** Its left end is its origin. */
  mask!: Node
  content!: RichText
  private done: (() => void) | null = null

  init({ msg }: Pick<gamedef.ChatMessage, 'msg'>, done: () => void): void {
    if (!msg) {
      done()
      return
    }
    this.content.text = msg
    this.content.node.x = this.mask.width + 10
    this.done = done
  }

  override update(dt: number): void {
    if (!this.isPlay) return
    const { node } = this.content
    node.x -= unitsPerSecond * dt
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
