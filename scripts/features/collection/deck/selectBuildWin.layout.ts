/*
 * Builds the dialog in which a deck is selected: a list above a cancel and a confirm button,
 * handed to SelectBuildWin. The clicks are bound last, because their handlers live on the
 * component that the finished root carries.
 */
import { layout } from '#engine'
import { framed, listView, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { SelectBuildWin } from './SelectBuildWin'

export default () => {
  const ctrl = listView('decks', { w: 1128, h: 480, y: 34 }, { spacingy: 8 })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second' })
  const confirm = commonButton('confirm')
  const buttons = layout('buttons', { gapX: 60, y: -256 }, cancel, confirm)
  const frame = titledDialog('selectBuildWin', { title: '选择卡组', w: 1220, h: 640 }, ctrl, buttons)
  const parts = { ctrl, cancel: cancel.node, confirm, btnClose: frame.close.node, title: frame.title }
  const root = framed(frame, SelectBuildWin, parts)
  const window = root.need(SelectBuildWin)
  cancel.node.on('click', window.onClose, window)
  confirm.node.on('click', window.onSave, window)
  return root
}
