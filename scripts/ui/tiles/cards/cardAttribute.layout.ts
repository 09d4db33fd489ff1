import { sprite } from '#engine'
import { digits } from '#ui/look/look'
import { CardAttributeComp } from './CardAttributeComp'

export default () => {
  const icon = sprite('icon', { w: 24, h: 24, x: -11 })
  const numLabel = digits('digits', 16, -6, { x: 12 })
  numLabel.setOriginData('base/card/attri_{0}_{1}')
  const root = sprite('cardAttribute', { picture: 'kit/chip', w: 50, h: 28 }, icon, numLabel).node
  root.add(CardAttributeComp, { icon, numLabel })
  return root
}
