import { ForceFilterBarComp } from '#battle/seats/guess/ForceFilterBarComp'
import { layout, Sprite } from '#engine'

export default () => {
  const root = layout('forceFilterBar', { gapX: 8, pad: 10, fit: true }).node
  root.add(Sprite, { picture: 'kit/tip' })
  root.add(ForceFilterBarComp)
  return root
}
