import { GameCore } from '#core/GameCore'
import { Align, label, layout, node } from '#engine'
import { coverLater } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { ChallengePromptComp } from './ChallengePromptComp'

export default () => {
  const lb_prompt = label('text', { size: 20, color: color.text, outline: 2, w: 520, fit: 'shrink', align: 'center' })
  // A phone's larger letters may take two lines, above what the hero is good at.
  const pad = GameCore.isNative ? 3 : 10
  const plate = layout('plate', { picture: 'kit/chip', dir: 'column', w: 560, pad }, lb_prompt).node
  plate.add(Align, { left: 16, top: 128 })
  const root = node('challengePromptView', {}, plate)
  coverLater(root, plate)
  root.add(ChallengePromptComp, { lb_prompt })
  return root
}
