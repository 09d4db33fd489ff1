import { Component, type EditBox } from '#engine'

/** Little faces for the line that is being written. */
export class EmojiView extends Component {
  edit!: EditBox

  /** Half a face says nothing. */
  onSelectEmoji(face: string): void {
    const { edit } = this
    const text = edit.text + face
    if (!edit.max || text.length <= edit.max) edit.typed(text)
    else edit.node.emit('full', edit)
  }
}
