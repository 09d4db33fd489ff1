/*
 * Builds one row of the announcement list, 340 by 84, and gives its parts to the AnnounceItem
 * component on the root.
 */
import { Button, label, node, sprite } from '#engine'
import { AnnounceItem } from './AnnounceItem'

export default () => {
  const bg = sprite('bg', { picture: 'base/baseui/btn_gonggao01', w: 340, h: 84 })
  // Has the size of bg and comes after it among the children; it starts inactive, so a new row
  // looks unselected.
  const frame = sprite('selected', { picture: 'base/baseui/btn_gonggao02', w: 340, h: 84, active: false }).node
  const title = label('title', {
    size: 21,
    bold: true,
    anchorX: 0,
    x: -98,
    y: 14,
    w: 224,
    fit: 'clamp',
    align: 'left',
  })
  const titleSub = label('titleSub', { size: 16, color: 0xb9c3dc, anchorX: 0, x: -98, y: -18 })
  // Spans x from -163 to -105, which leaves 7 before both labels, whose left edges lie at -98.
  const icon = sprite('icon', { w: 58, h: 58, x: -134 })
  const red = sprite('red', { picture: 'base/baseui/icon_warning', x: 165, y: 37 }).node
  const root = node('announceItem', { w: 340, h: 84 }, bg, frame, icon, title, titleSub, red)
  root.add(Button, { zoom: 0.98 })
  root.add(AnnounceItem, {
    bg,
    title,
    titleSub,
    icon,
    red,
    selectedNode: frame,
    labelNode: title,
    normalLabelColor: '#ECE7D7',
    selectedLabelColor: '#4A2206',
  })
  return root
}
