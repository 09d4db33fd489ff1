/*
 * Builds the dialog that explains the binding of a phone: the rules are joined into one rich text,
 * a line for each, and the cross is wired to the window's own onClose once root.add has returned
 * it.
 */
import { words_ch } from '#common/texts/words_ch'
import { richText } from '#engine'
import { closeButton, color, dialog, titlePlate } from '#ui/look/look'
import { BindDescWin } from './BindDescWin'

const text = [
  '· 绑定手机号后，可以在手机和电脑上登录同一个账号。',
  '· 一个手机号只能绑定一个账号，绑定后不能更换。',
  '· 已有游戏记录的手机号不能再绑定其他账号。',
  '· 绑定时需要平台账号已完成实名认证。',
].join('\n')

export default () => {
  const close = closeButton({ x: 340, y: 180 })
  const words = richText('text', { text, maxWidth: 580, size: 20, lineHeight: 42, color: color.text, y: -10 })
  const root = dialog('bindDescWin', { w: 680, h: 360 }, titlePlate(words_ch.bind_faq, { y: 180 }).plate, words, close)
  const window = root.add(BindDescWin)
  close.node.on('click', window.onClose, window)
  return root
}
