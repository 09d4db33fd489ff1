/*
 * Lays out the dialog that speeds up an expedition and returns its root. The parts go into a
 * titled frame, and framed ties them to ExpeditionSpeedupWin as its fields. The window is then
 * fetched back from the root, because both buttons need it as the target of their clicks.
 */
import { layout, richText } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { commonButton, well } from '#ui/look/look'
import { ExpeditionSpeedupWin } from './ExpeditionSpeedupWin'

export default () => {
  const timeRemainLabel = richText('left', { size: 26, y: 126 })
  const itemContainer = layout('items', { gapX: 40, y: 12 })
  const ground = well('ground', { w: 600, h: 190, y: -2 })
  const useBtn = commonButton('use', { text: '使用', kind: 'second', w: 200, h: 66, x: -130, y: -160 })
  const useAllBtn = commonButton('useAll', { text: '全部使用', w: 220, h: 66, x: 130, y: -160 })
  const frame = titledDialog(
    'expeditionSpeedupWin',
    { title: '加速远征', w: 700, h: 450 },
    ground,
    timeRemainLabel,
    itemContainer,
    useBtn,
    useAllBtn,
  )
  const root = framed(frame, ExpeditionSpeedupWin, { itemContainer, useBtn, useAllBtn, timeRemainLabel })
  const window = root.need(ExpeditionSpeedupWin)
  useBtn.node.on('click', window.clickUse, window)
  useAllBtn.node.on('click', window.clickUseAll, window)
  return root
}
