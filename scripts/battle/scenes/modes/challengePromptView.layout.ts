import { Align, label, node, sprite } from '#engine'
import { coverLater } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { ChallengePromptComp } from './ChallengePromptComp'

export default () => {
  const lb_prompt = label('text', { size: 20, color: color.text, outline: 2, w: 520, fit: 'shrink', align: 'center' })
  const plate = sprite('plate', { picture: 'kit/chip', w: 560, h: 44 }, lb_prompt).node
  plate.add(Align, { left: 16, top: 128 })
  const root = node('challengePromptView', {}, plate)
  coverLater(root, plate)
  root.add(ChallengePromptComp, { lb_prompt })
  return root
}
