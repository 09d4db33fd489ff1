/*
 * Shows a system message and fits the background and its own node to the wrapped text.
 */
import { Component, type Node, type RichText } from '#engine'
import type { gamedef } from '#schema/messages'

/** A line of the system, with its own markup and links. */
export class ChatSystemContent extends Component {
  lbText!: RichText
  ndTextBg!: Node
  maxWidth = 680

  setContent({ msg }: gamedef.ChatMessage): void {
    // The width limit comes before the text, so the size read below is the wrapped one: 200 by 40
    // gives 235 by 50.
    this.lbText.maxWidth = this.maxWidth
    this.lbText.text = msg
    const { width, height } = this.lbText.node
    Object.assign(this.ndTextBg, { width: width + 35, height: height + 10 })
    Object.assign(this.node, { width: width + 35, height: height + 10 })
  }

  getContentHeight(): number {
    return this.node.height
  }
}
