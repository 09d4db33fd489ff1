/*
 * Builds the card of one role and binds its parts to GuildRoleRightItemComp, which sets text, icon
 * and the marks for the chosen and the present role.
 */
import { Button, label, sprite } from '#engine'
import { color, letters } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuildRoleRightItemComp } from './GuildRoleRightItemComp'

export default () => {
  // At 246 by 286 the frame is 36 larger than the card and so stands out by 18 on every side.
  const selectedNode = sprite('selectedNode', { picture: 'shop/selected', w: 246, h: 286 }).node
  const icon = sprite('roleIcon', { w: 116, h: 116, y: 34 }).node
  const nameLabel = label('nameLabel', { ...letters, size: 28, outline: 2, y: -62 })
  const currentLab = label('currentLab', { text: '当前职位', size: 17, color: color.good, y: -98 }).node
  const look = { picture: 'kit/row', w: 210, h: 250 }
  const ground = sprite('guildRoleItem', look, selectedNode, icon, nameLabel, currentLab)
  // Makes the whole card clickable, with a zoom of 1 as on the rows of the ranking.
  ground.node.add(Button, { zoom: 1 })
  ground.node.add(GuildRoleRightItemComp, {
    ground,
    selectedNode,
    currentLab,
    nameLabel,
    roleIcon: icon.add(RuntimeImg),
  })
  return ground.node
}
