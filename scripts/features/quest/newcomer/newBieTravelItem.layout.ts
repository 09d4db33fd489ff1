/*
 * Builds the offer of one god: picture, name, tags, a mark for a god already owned, and the
 * buttons below. A click on the picture asks for more about him, while the select button chooses
 * him.
 */
import { Button, label, type NodeProps, node, sprite } from '#engine'
import { commonButton, letters } from '#ui/look/look'
import { NewbieTravelItem } from './NewbieTravelItem'

/** A god who would come along. */
export default () => {
  const runtime = sprite('picture')
  runtime.node.add(Button, { zoom: 0.98 })
  const heroName = label('name', { ...letters, size: 38, y: -142 })
  const tags = label('tags', { size: 21, bold: true, outline: 2, color: 0xe4dcff, y: -194 })
  const ownNode = sprite('own', { picture: 'base/item/icon_own', x: -74, y: 208 }).node
  // Both buttons share this place below the offer's own box; NewbieTravelItem.updateView shows one
  // and hides the other, depending on whether this god is chosen.
  const below: NodeProps = { w: 200, h: 66, y: -286 }
  const select = commonButton('select', { text: '选择', kind: 'second', ...below })
  const stay = commonButton('stay', { text: '继续同行', ...below })
  const root = node('offer', { w: 240, h: 470 }, runtime, heroName, tags, ownNode, select, stay)
  const item = root.add(NewbieTravelItem, {
    runtime,
    heroName,
    tags,
    ownNode,
    btn_select: select,
    statuNode: stay.node,
  })
  runtime.node.on('click', item.clickshowInfo, item)
  select.node.on('click', item.clickSelect, item)
  return root
}
