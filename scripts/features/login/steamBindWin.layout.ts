/*
 * Builds the window in which a player creates a login account: an account field, a password and
 * its repetition, with a mark and a prompt for the account and for the password pair. The nodes
 * are made first, then handed to SteamBindWin, whose methods finally receive the events of the
 * edits and buttons.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, sprite } from '#engine'
import { enterTaps, inputField } from '#ui/look/inputField'
import { closeButton, color, commonButton, dialog, titlePlate } from '#ui/look/look'
import { SteamBindWin } from './SteamBindWin'

export default () => {
  // The fields end at x = 260; a mark 32 wide at 296 begins at 280, just right of them.
  const mark = (y: number) => sprite('mark', { w: 32, h: 32, x: 296, y })
  // Made without text. Anchored at the left, so a message of any length begins 10 inside the
  // field's left edge of -260.
  const prompt = (name: string, y: number) =>
    label(name, { size: 16, color: color.bad, anchorX: 0, align: 'left', x: -250, y })
  const account = inputField('account', { w: 520, y: 112, glyph: 'person', hint: '登录账号：字母开头，至少8位' })
  const password = inputField('password', { w: 520, y: 10, glyph: 'key', hint: '密码：至少6位', mode: 'password' })
  const again = inputField('again', { w: 520, y: -66, glyph: 'key', hint: words_ch.password_again, mode: 'password' })
  const stat_acc = mark(112)
  // Stands beside the repetition, not the first password; its prompt is likewise 46 below that
  // row, at -112.
  const stat_pwd = mark(-66)
  const lb_acc_prompt = prompt('accountPrompt', 66)
  const lb_pwd_prompt = prompt('passwordPrompt', -112)
  const btn_confirm = commonButton('confirm', { text: '确认绑定', w: 240, y: -166 })
  enterTaps(btn_confirm, account.edit, password.edit, again.edit)
  const close = closeButton({ x: 340, y: 230 })
  const root = dialog(
    'steamBindWin',
    { w: 680, h: 460 },
    titlePlate('创建登录账号', { y: 230 }).plate,
    label('note', { text: '用这个账号也可以在手机上登录', size: 18, color: color.label, y: 174 }),
    account.field,
    password.field,
    again.field,
    stat_acc,
    stat_pwd,
    lb_acc_prompt,
    lb_pwd_prompt,
    btn_confirm,
    close,
  )
  const window = root.add(SteamBindWin, {
    acc_editbox: account.edit,
    pwd_editbox: password.edit,
    pwd_confirm_editbox: again.edit,
    lb_acc_prompt,
    lb_pwd_prompt,
    stat_acc,
    stat_pwd,
    btn_confirm,
  })
  account.edit.node.on('changed', window.onAccChanged, window)
  account.edit.node.on('ended', window.onAccEnd, window)
  password.edit.node.on('changed', window.onPwdChanged, window)
  password.edit.node.on('ended', window.onPwdEnd, window)
  // Both password fields share the handler for changes, but each has its own for the end of
  // typing.
  again.edit.node.on('changed', window.onPwdChanged, window)
  again.edit.node.on('ended', window.onPwdConfirmEnd, window)
  btn_confirm.node.on('click', window.clickBind, window)
  close.node.on('click', window.onClose, window)
  return root
}
