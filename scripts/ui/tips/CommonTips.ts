import { Component, type RichText } from '#engine'

/** A bubble of text that takes the text's size. */
export class CommonTips extends Component {
  content!: RichText

  show(text: string): void {
    this.content.text = text
    this.resizeContent()
  }

  private resizeContent(): void {
    const { node, textWidth } = this.content
    this.node.width = textWidth + node.x + 15
    this.node.height = node.height - node.y
  }
}
