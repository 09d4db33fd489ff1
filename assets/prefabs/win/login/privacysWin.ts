import { layout, richText } from '#engine'
import { PrivacyWin } from '#ui/PrivacyWin'
import { closeButton, color, commonButton, dialog, rule, titlePlate } from '../../common/_look'

export default () => {
  const { words, plate } = titlePlate('', { y: 170 })
  const titleLine = rule('titleLine', { w: 460, y: 118 }).node
  const content = richText('content', {
    maxWidth: 520,
    size: 22,
    lineHeight: 36,
    align: 'center',
    color: color.dialog,
    y: 20,
  })
  const close = closeButton({ x: 320, y: 170 })
  const cancel = commonButton('cancel', { kind: 'second', w: 200 })
  const confirm = commonButton('ok', { w: 200 })
  const btnLayout = layout('buttons', { gapX: 40, fit: false, y: -118, h: 60 }, cancel, confirm)
  const root = dialog('privacysWin', { w: 640, h: 340 }, plate, titleLine, content, btnLayout, close)
  const window = root.add(PrivacyWin, {
    title: words,
    titleLine,
    closeBtn: close.node,
    btnLayout,
    cancel,
    confirm,
    content,
  })
  confirm.node.on('click', window.onConfirm, window)
  cancel.node.on('click', window.onCancel, window)
  close.node.on('click', window.onClose, window)
  return root
}
