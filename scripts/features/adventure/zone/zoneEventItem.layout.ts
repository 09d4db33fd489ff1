/*
 * Builds one stop of the map and hands its parts to `ZoneEventItem`. The mark of selection and the
 * light on the ground come first and lie under the icon; the status sign comes last and lies on
 * top. Mark, grey icon and status begin inactive.
 */
import { Button, label, node, Skeleton, sprite } from '#engine'
import { color } from '#ui/look/look'
import { ZoneEventItem } from './ZoneEventItem'

export default () => {
  const selectedNode = sprite('selected', { picture: 'adventure/wsqz/selected', active: false }).node
  // Light on the ground, seen from the side.
  const ground = node('motion', { scaleY: 0.45 })
  const iconSp = sprite('icon', { y: 54 })
  const iconGraySp = sprite('iconGray', { y: 44, scale: 0.8, active: false })
  const statuSp = sprite('status', { active: false })
  const nameLabel = label('name', { size: 19, bold: true, color: color.gold })
  const plate = sprite('plate', { picture: 'kit/tip', w: 116, h: 38, y: -30 }, nameLabel).node
  const root = node('zoneEventItem', { w: 150, h: 170 }, selectedNode, ground, iconSp, iconGraySp, plate, statuSp)
  root.add(Button)
  const spine = ground.add(Skeleton)
  root.add(ZoneEventItem, { selectedNode, spine, iconSp, iconGraySp, statuSp, plate, nameLabel })
  return root
}
