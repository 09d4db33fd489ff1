/*
 * Builds a zone's tab with its ground sprite as the root. The ground is anchored at the right, on
 * which the negative positions in `ZoneTab` depend.
 */
import { Button, label, opacity, sprite } from '#engine'
import { ZoneTab } from './ZoneTab'

export default () => {
  const iconSp = sprite('icon', { w: 38, h: 38 })
  const nameLabel = label('name', { bold: true, anchorX: 0, y: 4 })
  const shade = sprite('shade', { picture: 'adventure/wsqz/bg_xuanzeditu_02', color: 0x05060f, anchorX: 1 })
  const lockNode = opacity('lock', { value: 90 }, shade).node
  const ground = sprite('zoneTab', { anchorX: 1 }, lockNode, iconSp, nameLabel)
  ground.node.add(Button)
  ground.node.add(ZoneTab, { ground, iconSp, nameLabel, lockNode })
  return ground.node
}
