/*
 * Builds the window of modes: a list for the cards, which the window fills itself, and below it a
 * plate with buttons for creating or finding a room.
 */
import { label, layout, sprite } from '#engine'
import { framed, fullScreen, listView } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { ModeSelectWin } from './ModeSelectWin'

export default () => {
  // Item size and gap must fit the cards, which are 292 by 452. Five take 1524 of the 1552; a
  // sixth would need 1832.
  const ctrl = listView('modes', { w: 1552, h: 480, y: 42 }, { spacingx: 16, raw: 1, itemWidth: 292, itemHeight: 452 })
  const create = commonButton('create', { text: '创建房间', kind: 'second', w: 240, h: 72, size: 28 })
  const find = commonButton('find', { text: '查找房间', kind: 'second', w: 240, h: 72, size: 28 })
  const rooms = sprite(
    'rooms',
    { picture: 'kit/tip', w: 940, h: 112, y: -330 },
    label('words', { text: '与好友约战，或凭房号加入', size: 22, color: color.ice, anchorX: 0, x: -440 }),
    layout('buttons', { gapX: 16, anchorX: 1, x: 450 }, create, find),
  )
  const root = framed(fullScreen('modeSelectWin', '活动模式', ctrl, rooms), ModeSelectWin, { ctrl })
  const window = root.need(ModeSelectWin)
  create.node.on('click', window.showCreate, window)
  find.node.on('click', window.showFind, window)
  return root
}
