import { layout } from '#engine'
import { MouseViewPC } from '#features/social/pc/MouseViewPC'
import { tip } from './_tip'

export default () => {
  const ndParent = layout('entries', { dir: 'column', pad: 8, anchorX: 0, anchorY: 1 }).node
  const root = tip('mouseView', {}, ndParent)
  root.add(MouseViewPC, { ndParent })
  return root
}
