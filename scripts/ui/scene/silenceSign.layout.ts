/*
 * Builds a row of a small waiting sign and a line of text on a plate, held 10 from the top on the
 * window layer.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Align, label, layout, node, Sprite } from '#engine'
import waitingSign from '#ui/controls/buttons/waitingSign.layout'

/** As long as the server leaves everything unanswered. */
export default () => {
  const glass = Object.assign(waitingSign(), { scale: 0.6 })
  const words = label('words', { text: words_ch.line_silent, size: 22, color: 0xffe7b0 })
  // The holder gives the scaled glass a place of 34 by 34 in the row.
  const plate = layout('silenceSign', { pad: 12, gapX: 12 }, node('glass', { w: 34, h: 34 }, glass), words).node
  plate.add(Sprite, { picture: 'kit/tip' })
  plate.add(Align, { top: 10 })
  plate.layer = GameCore.WIN_LAYER
  return plate
}
