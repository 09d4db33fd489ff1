/*
 * Builds one row of the buff list: a head line with icon, name and kind, the source at the right,
 * and the description below. The parts are handed to BattlingBuffItemComp, which the window then
 * fills.
 */
import { Align, label, layout, node, richText, sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { color } from '#ui/look/look'
import { BattlingBuffItemComp } from './BattlingBuffItemComp'

export default () => {
  const icon = sprite('icon', { w: 30, h: 30 })
  const buffName = label('name', { font: 'serif', bold: true, size: 19, color: color.gold })
  const typeName = label('kind', { size: 15, color: color.label, outline: 0 })
  // Anchored at its right end, the text grows to the left from 488, which is 12 short of the row's
  // width.
  const orgin = richText('source', { size: 15, color: color.text, anchorX: 1, x: 488, y: -24 })
  const desc = richText('desc', {
    size: 16,
    lineHeight: 24,
    color: color.ice,
    maxWidth: 470,
    anchorX: 0,
    anchorY: 1,
    x: 14,
    y: -44,
  })
  for (const { node: text } of [typeName, orgin, desc]) text.add(LabelSizeChangeComponent, { addFontSize: 1 })
  const ground = sprite('ground', { picture: 'kit/row' }).node
  // Bound to all four sides, the ground follows the root when its height changes.
  ground.add(Align, { left: 0, right: 0, top: 0, bottom: 4 })
  const head = layout('head', { gapX: 8, anchorX: 0, x: 12, y: -24 }, icon, buffName, typeName)
  const root = node('battlingInfoBuffItem', { w: 500, h: 80, anchorX: 0, anchorY: 1 }, ground, head, orgin, desc)
  root.add(BattlingBuffItemComp, { icon, buffName, desc, typeName, orgin })
  return root
}
