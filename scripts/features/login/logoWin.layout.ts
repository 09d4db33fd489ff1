/*
 * Builds the real-name window from the shared name and ID fields, gives both edits to LogoWin and
 * connects the submit and close clicks to its methods.
 */
import { closeButton, dialog, titlePlate } from '#ui/look/look'
import { LogoWin } from './LogoWin'
import { realNameFields } from './realName.pieces'

export default () => {
  const { edits, submit, nodes } = realNameFields()
  const close = closeButton({ x: 350, y: 225 })
  const root = dialog('logoWin', { w: 700, h: 450 }, titlePlate('实名认证', { y: 225 }).plate, ...nodes, close)
  const window = root.add(LogoWin, edits)
  submit.node.on('click', window.onClickEntryGame, window)
  close.node.on('click', window.onClose, window)
  return root
}
