import { Button, label, sprite } from '#engine'
import { ZoneTab } from './ZoneTab'

export default () => {
  const iconSp = sprite('icon', { w: 38, h: 38 })
  const nameLabel = label('name', { bold: true, anchorX: 0 })
  const ground = sprite('zoneTab', { anchorX: 1 }, iconSp, nameLabel)
  ground.node.add(Button)
  ground.node.add(ZoneTab, { ground, iconSp, nameLabel })
  return ground.node
}
