import { words_ch } from '#common/texts/words_ch'
import { Button, label, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton, letters } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuildRoleRightItemComp } from './GuildRoleRightItemComp'
import { GuildRoleRightWin } from './GuildRoleRightWin'

function roleTile(x: number): GuildRoleRightItemComp {
  const selectedNode = sprite('selectedNode', { picture: 'shop/selected', w: 246, h: 286 }).node
  const icon = sprite('roleIcon', { w: 116, h: 116, y: 34 }).node
  const nameLabel = label('nameLabel', { ...letters, size: 28, outline: 2, y: -62 })
  const currentLab = label('currentLab', { text: '当前职位', size: 17, color: color.good, y: -98 }).node
  const look = { picture: 'kit/row', w: 210, h: 250, x, y: 26 }
  const ground = sprite('guildRoleItem', look, selectedNode, icon, nameLabel, currentLab)
  ground.node.add(Button, { zoom: 1 })
  return ground.node.add(GuildRoleRightItemComp, {
    ground,
    selectedNode,
    currentLab,
    nameLabel,
    roleIcon: icon.add(RuntimeImg),
  })
}

export default () => {
  const items = [-226, 0, 226].map(roleTile)
  const btnConfrim = commonButton('btnConfrim', { text: words_ch.confirm, w: 260, h: 70, y: -174 })
  const frame = titledDialog(
    'guildRoleRightWin',
    { title: words_ch.guild_appoint, w: 780, h: 500 },
    ...items,
    btnConfrim,
  )
  const root = framed(frame, GuildRoleRightWin, { items, btnConfrim })
  const window = root.need(GuildRoleRightWin)
  for (const item of items) item.node.on('click', () => window.onTouchItem(item))
  btnConfrim.node.on('click', window.onClickSetRoleType, window)
  return root
}
