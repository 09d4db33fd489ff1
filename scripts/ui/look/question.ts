// What the dialogs that ask something share: their layout, and which button does what.
import { type Kid, layout, type Node, richText } from '#engine'
import type { QuestionWin } from '#ui/windows/QuestionWin'
import { closeButton, color, commonButton, dialog, titlePlate as headline, rule } from './look'

/** `add` puts the window's component on the root and gives it the parts. */
export function question<W extends QuestionWin>(
  name: string,
  heading: string,
  add: (root: Node, parts: ReturnType<typeof makeParts>) => W,
  ...more: Kid[]
): Node {
  // The parts come first because `add` hands them to the window's component; the handlers come
  // last because they need the window that `add` returns.
  const parts = makeParts(heading)
  const { titlePlate, closeBtn, content, btnLayout, titleLine, confirm, cancel } = parts
  const root = dialog(name, { w: 640, h: 340 }, titlePlate, titleLine, content, ...more, btnLayout, closeBtn)
  const window = add(root, parts)
  // The methods are passed unbound, so `window` goes along as their `this`.
  confirm.node.on('click', window.onConfirm, window)
  cancel.node.on('click', window.onCancel, window)
  closeBtn.on('click', window.onClose, window)
  return root
}

/**
 * Places count from the middle of the 640 by 340 dialog: y 170 is its upper edge and x 320 its
 * right one, so the headline and the close button sit on the border. Another size there needs
 * other numbers here.
 */
function makeParts(heading: string) {
  const { words: title, plate } = headline(heading, { y: 170 })
  const cancel = commonButton('cancel', { kind: 'second', w: 200 })
  const confirm = commonButton('ok', { w: 200 })
  return {
    title,
    titlePlate: plate.node,
    titleLine: rule('titleLine', { w: 460, y: 118 }).node,
    content: richText('content', {
      maxWidth: 560,
      size: 25,
      lineHeight: 37,
      align: 'center',
      color: color.dialog,
      y: 24,
    }),
    closeBtn: closeButton({ x: 320, y: 170 }).node,
    cancel,
    confirm,
    btnLayout: layout('buttons', { gapX: 40, fit: false, y: -118, h: 60 }, cancel, confirm),
  }
}
