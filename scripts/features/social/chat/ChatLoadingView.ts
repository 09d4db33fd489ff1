import { words_ch } from '#common/texts/words_ch'
import { Component, type Label } from '#engine'

const framesEach = 6
const dotSteps = 4

/** Says, while a long history is being put together, that something happens. */
export class ChatLoadingView extends Component {
  infoLabel!: Label
  private frame = 0

  show(): void {
    this.frame = 0
    this.node.active = true
  }

  hide(): void {
    this.node.active = false
  }

  override update(): void {
    const dots = Math.floor(this.frame++ / framesEach) % dotSteps
    this.infoLabel.text = words_ch.chat_loading + '.'.repeat(dots)
  }
}
