/*
 * Builds the goal line as a plate with text and question button, held near the upper left, and
 * ties the button to GamePromptView, whose setData decides if it is seen.
 */
import { GameCore } from '#core/GameCore'
import { Align, label, node, sprite } from '#engine'
import { coverLater } from '#ui/look/frames'
import { color, roundButton } from '#ui/look/look'
import { GamePromptView } from './GamePromptView'

/** Below the round, at the left edge. */
export default () => {
  const lb_prompt = label('text', { size: 20, bold: true, color: color.gold, outline: 2, x: -14 })
  // Larger letters need a longer one.
  const w = GameCore.isNative ? 470 : 430
  // Counted from the plate's middle, so the button keeps its distance to the right end: its centre
  // is at 188 on a plate of 430 and at 208 on one of 470.
  const question = roundButton('question', 'help', { w: 36, x: w / 2 - 27 }).node
  const plate = sprite('plate', { picture: 'kit/chip', w, h: 44 }, lb_prompt, question).node
  plate.add(Align, { left: 16, top: 128 })
  const root = node('gamePromptView', {}, plate)
  coverLater(root, plate)
  const view = root.add(GamePromptView, { lb_prompt, questionNode: question })
  question.on('click', view.clickQuestion, view)
  return root
}
