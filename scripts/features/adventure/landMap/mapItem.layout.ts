/*
 * Builds one map item from border, hover picture and ground, with plate and lock above them. The
 * three pictures stay empty here, because MapItemComp loads them by the id of the map.
 */
import { Button, label, node, sprite } from '#engine'
import { letters } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { MapItemComp, mapScale } from './MapItemComp'

export default () => {
  const picture = (name: string) => sprite(name).node.add(RuntimeImg)
  const parts = { mapBorder: picture('mapBorder'), mapBg: picture('mapBg'), mapHover: picture('mapHover') }
  // The land shows the item at 0.8, and the label is told so.
  const nameLabel = label('name', { ...letters, seenAt: mapScale })
  const doneMark = sprite('status', { picture: 'kit/done', w: 42, h: 42, x: 92, y: 14 }).node
  const plate = sprite('plate', { y: -86 }, nameLabel, doneMark)
  const lockNode = sprite('lock', { picture: 'popup/table/lock', w: 70, h: 70, y: 50 }).node
  const lockLabel = label('lockLabel', { size: 20, seenAt: mapScale, bold: true, outline: 2, y: -132 })
  const root = node(
    'mapItem',
    { w: 300, h: 300 },
    parts.mapBorder,
    parts.mapHover,
    parts.mapBg,
    plate,
    lockNode,
    lockLabel,
  )
  // MapItemComp needs this button on the same node as soon as isOpen is set.
  root.add(Button, { zoom: 0.98 })
  root.add(MapItemComp, { ...parts, plate, nameLabel, doneMark, lockNode, lockLabel })
  return root
}
