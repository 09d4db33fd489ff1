/*
 * Builds the small window for renaming a deck and links its input field and confirm button to
 * DeckModifyNameWin.
 */
import { words_ch } from '#common/texts/words_ch'
import { framed } from '#ui/look/frames'
import { enterTaps } from '#ui/look/inputField'
import { nameForm } from '#ui/look/nameForm'
import { DeckModifyNameWin } from './DeckModifyNameWin'

export default () => {
  // Blanks count towards the six: ' 万钧之力一二三' is cut after 一, which leaves five characters once the
  // blank is gone.
  const { frame, editBox, confirmBtn } = nameForm('deckModifyNameWin', words_ch.l_modifydeckname, { max: 6 })
  enterTaps(confirmBtn, editBox)
  const root = framed(frame, DeckModifyNameWin, { editBox, confirmBtn })
  const window = root.need(DeckModifyNameWin)
  editBox.node.on('changed', window.onTextChanged, window)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}
