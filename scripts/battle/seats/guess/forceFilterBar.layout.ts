/*
 * An empty bar that fits its content; `ForceFilterBarComp` adds the items when first shown.
 */
import { layout, Sprite } from '#engine'
import { ForceFilterBarComp } from './ForceFilterBarComp'

export default () => {
  const root = layout('forceFilterBar', { gapX: 8, pad: 10, fit: true }).node
  root.add(Sprite, { picture: 'kit/tip' })
  root.add(ForceFilterBarComp)
  return root
}
