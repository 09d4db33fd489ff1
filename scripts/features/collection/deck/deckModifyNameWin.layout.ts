import { words_ch } from '#common/texts/words_ch'
import { framed, titledDialog } from '#ui/look/frames'
import { emblem, enterTaps, inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'
import { DeckModifyNameWin } from './DeckModifyNameWin'

export default () => {
  const { field, edit } = inputField('name', { w: 460, h: 68, y: 44, max: 6 })
  const confirmBtn = commonButton('confirm', { text: '确定', w: 220, h: 68, y: -108 })
  enterTaps(confirmBtn, edit)
  const frame = titledDialog(
    'deckModifyNameWin',
    { title: words_ch.l_modifydeckname, w: 620, h: 450 },
    emblem('quill-ink', 112),
    field,
    confirmBtn,
  )
  const root = framed(frame, DeckModifyNameWin, { editBox: edit, confirmBtn })
  const window = root.need(DeckModifyNameWin)
  edit.node.on('changed', window.onTextChanged, window)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}
