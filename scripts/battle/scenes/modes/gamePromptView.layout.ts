import { GamePromptView } from '#battle/scenes/modes/GamePromptView'
import { Align, label, sprite } from '#engine'
import { color, roundButton } from '#ui/look/look'

/** Below the round, at the left edge. */
export default () => {
  const lb_prompt = label('text', { size: 20, bold: true, color: color.gold, outline: 2, x: -14 })
  const question = roundButton('question', 'help', { w: 36, x: 188 }).node
  const root = sprite('gamePromptView', { picture: 'kit/chip', w: 430, h: 44 }, lb_prompt, question).node
  root.add(Align, { left: 16, top: 128 })
  const view = root.add(GamePromptView, { lb_prompt, questionNode: question })
  question.on('click', view.clickQuestion, view)
  return root
}
