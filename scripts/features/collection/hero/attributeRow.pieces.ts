/*
 * Builds the row of one attribute from sign, name, bar and value, and hands the parts to an
 * AttributeView; the attribute page and the refine rows both use it.
 */
import { label, type NodeProps, node, richText, sprite } from '#engine'
import { AttributeView } from '#features/collection/AttributeView'

/** One attribute of a god: its sign and name, how far it is, and its value. */
export function attributeRow(stat: number, bar: number, props: NodeProps = {}): AttributeView {
  const icon = sprite('icon', { w: 36, h: 36, x: 18 })
  const text = ['力量', '智力', '速度'][stat]!
  const attributeLabel = label('name', { text, size: 20, bold: true, x: 67 })
  const progress = sprite('bar', { picture: 'kit/bar_blue', w: bar, h: 14, anchorX: 0, x: 102 }).node
  // Two wider on each side than the bar: for 210 it spans 100 to 314 around 102 to 312.
  const groove = sprite('groove', { picture: 'kit/bar', w: bar + 4, h: 20, anchorX: 0, x: 100 })
  const attributeValue = richText('value', { size: 24, bold: true, anchorX: 0, x: bar + 120 })
  const root = node(`attribute${stat}`, props, icon, attributeLabel, groove, progress, attributeValue)
  return root.add(AttributeView, { icon, attributeLabel, progress, attributeValue })
}
