import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label } from '#engine'

/** As what a card is played that is another one. */
export class CardConvertView extends Component {
  targetLabel!: Label

  set label(name: string) {
    if (name) this.targetLabel.text = StringUtils.Format(words_ch.cardConvertLabel, name)
  }
}
