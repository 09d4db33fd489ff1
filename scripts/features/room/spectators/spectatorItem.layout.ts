/*
 * Builds one row of the spectators' list: the head at the left, the name above the level, and a
 * mark for a judge. A click on the row goes to the SpectatorItem, which gets the parts it fills.
 */
import { Button, label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { SpectatorItem } from './SpectatorItem'

export default () => {
  // Shared by the name and the "Lv." below it, so that both begin at the same left edge.
  const text = { anchorX: 0, x: -42 }
  const head = Object.assign(userHead(), { x: -84, scale: 0.48 })
  const nameLabel = label('name', { size: 19, bold: true, y: 14, w: 164, lines: 1, align: 'left', ...text })
  // Begins 24 to the right of "Lv.", a label of its own, so the item writes only the number.
  const levelLabel = label('level', { size: 16, color: color.label, anchorX: 0, x: -18, y: -15 })
  const judgeNode = sprite(
    'judge',
    { picture: 'kit/chip_ready', w: 54, h: 28, x: 90, y: -15 },
    label('text', { text: '裁判', size: 15, bold: true }),
  ).node
  const root = sprite(
    'spectatorItem',
    { picture: 'kit/row', w: 258, h: 78 },
    head,
    nameLabel,
    label('levelName', { text: 'Lv.', size: 16, color: color.label, y: -15, ...text }),
    levelLabel,
    judgeNode,
  ).node
  root.add(Button, { zoom: 1 })
  const item = root.add(SpectatorItem, { userHead: head.need(UserHeadComp), nameLabel, levelLabel, judgeNode })
  root.on('click', item.onClickUserInfo, item)
  return root
}
