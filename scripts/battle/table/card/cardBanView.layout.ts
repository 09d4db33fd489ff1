/*
 * Builds a small plate up and right of its origin, with a number in digit pictures that is handed
 * to CardBanComp.
 */
import { node, sprite } from '#engine'
import { digits } from '#ui/look/look'
import { CardBanComp } from './CardBanComp'

export default () => {
  const numLabel = digits('turns', 16, -2, {})
  numLabel.setOriginData('base/card/attri_w_{1}')
  const root = node('cardBanView', {}, sprite('plate', { picture: 'kit/chip', w: 34, h: 30, x: 54, y: 84 }, numLabel))
  root.add(CardBanComp, { numLabel })
  return root
}
