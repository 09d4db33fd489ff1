/*
 * Builds a chip with the item's icon left of the middle and its count in gold on the right, both
 * filled by ConverItemComp on the root.
 */
import { label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ConverItemComp } from './ConverItemComp'

export default () => {
  const itemIcon = sprite('itemIcon', { w: 36, h: 36, x: -30 }).node.add(RuntimeImg)
  const countLabel = label('countLabel', { size: 24, bold: true, color: color.gold, x: 20 })
  const root = sprite('converitem', { picture: 'kit/chip', w: 130, h: 50 }, itemIcon, countLabel).node
  root.add(ConverItemComp, { itemIcon, countLabel })
  return root
}
