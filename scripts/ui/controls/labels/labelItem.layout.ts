/*
 * Makes one label and puts a LabelItem that holds it on the same node.
 */
import { label } from '#engine'
import { color } from '#ui/look/look'
import { LabelItem } from './LabelItem'

export default () => {
  const lb = label('labelItem', { size: 20, lineHeight: 30, color: color.text })
  lb.node.add(LabelItem, { lb })
  return lb.node
}
