/*
 * Builds the dialog that asks for a room number and a password, and connects its two buttons to
 * `TableSearchWin`. Watching and joining share both fields, so the window class gets the edits and
 * both buttons.
 */
import { layout } from '#engine'
import { formRow } from '#features/room/create/choices.pieces'
import { framed, titledDialog } from '#ui/look/frames'
import { emblem, enterTaps, inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'
import { TableSearchWin } from './TableSearchWin'

const w = 620

export default () => {
  // Both fields spread these values, which keeps them in one column: x is 620 / 2 - 206 = 104.
  const field = { w: 380, h: 50, x: w / 2 - 206, size: 20 }
  const id = inputField('roomId', { ...field, hint: '输入房间号', mode: 'number', max: 10 })
  const password = inputField('password', { ...field, hint: '没有密码可不填', max: 8 })
  const btnView = commonButton('watch', { text: '观战', kind: 'second', w: 220, h: 70, size: 28 })
  const btnJoin = commonButton('join', { text: '加入', w: 220, h: 70, size: 28 })
  enterTaps(btnJoin, id.edit, password.edit)
  const frame = titledDialog(
    'tableSearchWin',
    { w: 720, h: 470 },
    emblem('spyglass', 126),
    formRow('idRow', '房间号', { w, y: 60 }, id.field),
    formRow('passwordRow', '密码', { w, y: -20 }, password.field),
    layout('buttons', { gapX: 30, y: -138 }, btnView, btnJoin),
  )
  // No title text is given to the dialog above; the title label goes to the window class instead.
  const root = framed(frame, TableSearchWin, {
    editRoomId: id.edit,
    editPassword: password.edit,
    btnJoin,
    btnView,
    title: frame.title,
  })
  const window = root.need(TableSearchWin)
  btnJoin.node.on('click', window.onClickJoin, window)
  btnView.node.on('click', window.clickView, window)
  return root
}
