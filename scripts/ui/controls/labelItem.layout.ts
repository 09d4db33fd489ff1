/*
 * Builds a small text line and gives LabelItem its own label to write to.
 */
import { label } from '#engine'
import { LabelItem } from '#ui/controls/LabelItem'
import { color } from '#ui/look/look'

export default () => {
  const lb = label('labelItem', { size: 20, lineHeight: 30, color: color.text })
  lb.node.add(LabelItem, { lb })
  return lb.node
}
