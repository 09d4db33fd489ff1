/*
 * Builds the rename dialog from the common name form and ties it to RenameWin, so that each change
 * of the text is checked and the button sends it.
 */
import { words_ch } from '#common/texts/words_ch'
import { framed } from '#ui/look/frames'
import { nameForm } from '#ui/look/nameForm'
import { RenameWin } from './RenameWin'

export default () => {
  const { frame, editBox, confirmBtn } = nameForm('renameWin', words_ch.rename)
  const root = framed(frame, RenameWin, { editBox, confirmBtn })
  const window = root.need(RenameWin)
  editBox.node.on('changed', window.onTextChanged, window)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}
