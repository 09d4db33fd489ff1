import { ChallengePromptComp } from '#battle/scenes/modes/ChallengePromptComp'
import { Align, label, sprite } from '#engine'
import { color } from '#ui/look/look'

export default () => {
  const lb_prompt = label('text', { size: 20, color: color.text, outline: 2, w: 520, fit: 'shrink', align: 'center' })
  const root = sprite('challengePromptView', { picture: 'kit/chip', w: 560, h: 44 }, lb_prompt).node
  root.add(Align, { left: 16, top: 128 })
  root.add(ChallengePromptComp, { lb_prompt })
  return root
}
