import { words_ch } from '#common/texts/words_ch'
import type { Kid } from '#engine'
import { titledDialog } from './frames'
import { emblem, type FieldLook, inputField } from './inputField'
import { commonButton } from './look'

/** A small dialog in which a name is written; what it costs stands above the button. */
export function nameForm(name: string, title: string, look: Pick<FieldLook, 'max'> = {}, price: Kid = null) {
  const { field, edit: editBox } = inputField('name', { ...look, w: 460, h: 68, y: 44 })
  const confirmBtn = commonButton('confirm', { text: words_ch.confirm, w: 220, h: 68, y: -108 })
  const frame = titledDialog(name, { title, w: 620, h: 450 }, emblem('quill-ink', 112), field, price, confirmBtn)
  return { frame, field, editBox, confirmBtn }
}
