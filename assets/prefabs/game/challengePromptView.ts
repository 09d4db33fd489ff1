/*
 * Builds a prompt chip 740 wide; its label is held to 700 and shrinks to fit, so a long prompt
 * stays inside the chip.
 */
import { ChallengePromptComp } from '#battle/scenes/modes/ChallengePromptComp'
import { label, sprite } from '#engine'
import { color } from '../common/_look'

export default () => {
  const lb_prompt = label('text', { size: 20, color: color.text, outline: 2, w: 700, fit: 'shrink', align: 'center' })
  const root = sprite('challengePromptView', { picture: 'kit/chip', w: 740, h: 44, y: 196 }, lb_prompt).node
  root.add(ChallengePromptComp, { lb_prompt })
  return root
}
