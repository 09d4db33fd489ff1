/*
 * Lays out the confirm dialog on the shared question frame and sends clicks on its checkbox to the
 * window component.
 */
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { checkBox } from '#ui/look/look'
import { question } from '#ui/look/question'
import { ConfirmWin } from './ConfirmWin'

export default () => {
  // Made before the question because the callback and the last argument need the same box.
  const box = checkBox('checkBox', { y: -62 })
  return question(
    'confirmWin',
    '提示',
    (root, parts) => {
      parts.content.node.add(LabelSizeChangeComponent, { addFontSize: 2 })
      const window = root.add(ConfirmWin, { ...parts, checkBox: box })
      box.node.on('click', window.onClickToggle, window)
      return window
    },
    box,
  )
}
