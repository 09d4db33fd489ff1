import { words_ch } from '#common/texts/words_ch'
import { framed, titledDialog } from '#ui/look/frames'
import { emblem, inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'
import { RenameWin } from './RenameWin'

export default () => {
  const { field, edit } = inputField('name', { w: 460, h: 68, y: 44 })
  const confirmBtn = commonButton('confirm', { text: words_ch.confirm, w: 220, h: 68, y: -108 })
  const frame = titledDialog(
    'renameWin',
    { title: words_ch.rename, w: 620, h: 450 },
    emblem('quill-ink', 112),
    field,
    confirmBtn,
  )
  const root = framed(frame, RenameWin, { editBox: edit, confirmBtn })
  const window = root.need(RenameWin)
  edit.node.on('changed', window.onTextChanged, window)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}
