/*
 * Builds the badge of one requirement, larger on native builds.
 */
import { GameCore } from '#core/GameCore'
import { sprite } from '#engine'
import { digits } from '#ui/look/look'
import { CardAttributeComp } from './CardAttributeComp'

export default () => {
  const [size, digit] = GameCore.isNative ? [{ w: 60, h: 34 }, 21] : [{ w: 50, h: 28 }, 16]
  // Leaves 4 of the plate's height free: 30 on native builds, 24 elsewhere.
  const icon = sprite('icon', { w: size.h - 4, h: size.h - 4, x: -11 })
  const numLabel = digits('digits', digit, -6, { x: 12 })
  // Filled with colour letter and digit, as in attri_r_5.
  numLabel.setOriginData('base/card/attri_{0}_{1}')
  const root = sprite('cardAttribute', { picture: 'kit/chip', ...size }, icon, numLabel).node
  root.add(CardAttributeComp, { icon, numLabel })
  return root
}
