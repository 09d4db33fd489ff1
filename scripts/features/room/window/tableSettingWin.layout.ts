/*
 * Builds the room settings dialog from rows and a confirm button, then puts TableSettingWin on its
 * root. The nodes are made first because the window takes them as parts, and the choices and the
 * button are wired last because their handlers need that window.
 */
import { label } from '#engine'
import { formRow, passwordRow, roomChoices } from '#features/room/create/choices.pieces'
import { framed, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { TableSettingWin } from './TableSettingWin'

const w = 760

export default () => {
  // At the present w of 760 this comes to 0.
  const idLabel = label('id', { size: 24, bold: true, anchorX: 0, x: w / 2 - 380 })
  const password = passwordRow(w, 60)
  const choices = roomChoices(w, -16)
  const confirm = commonButton('confirm', { text: '确定', w: 260, h: 70, size: 28, y: -196 })
  const frame = titledDialog(
    'tableSettingWin',
    { title: '房间设置', w: 860, h: 520 },
    formRow('idRow', '房间号', { w, y: 136 }, idLabel),
    password.root,
    choices.root,
    confirm,
  )
  const root = framed(frame, TableSettingWin, {
    ...choices.parts,
    CommonBtn: confirm,
    idLabel,
    editPassword: password.edit,
  })
  const window = root.need(TableSettingWin)
  choices.wire(window)
  confirm.node.on('click', window.clickConfirm, window)
  return root
}
