/*
 * Shows one line of the record in a row that grows with its text.
 */
import type { RecordData } from '#battle/state/RecordData'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type RichText } from '#engine'

const lineHeight = 32

/** A line of the battle's record; long ones take several rows. */
export class RecordWordsComp extends Component {
  text!: RichText
  private line: RecordData | null = null

  get data(): RecordData | null {
    return this.line
  }
  set data(line: RecordData | null) {
    // A line without text is ignored, and the row keeps the line it had.
    if (!line?.desc) return
    this.line = line
    const { text, node } = this
    text.text = line.desc + (line.cause ? StringUtils.Format(words_ch.recordCause, line.cause) : '')
    text.align = line.alignCenter ? 'center' : 'left'
    text.node.anchorX = line.alignCenter ? 0.5 : 0
    text.node.x = line.alignCenter ? 0 : -node.width / 2
    // Read after the text is set, since the rows follow from it: three of them make 96.
    node.height = lineHeight * text.lineCount
  }
}
