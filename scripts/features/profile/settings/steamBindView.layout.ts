/*
 * Builds the view of a bound account: a card with the account name, a button for changing the
 * password, and a form with two password boxes that starts hidden. Its parts go to SteamBindView,
 * and the events are connected last because their handlers are methods of the view that root.add
 * returns.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, node, sprite } from '#engine'
import { section } from '#ui/look/frames'
import { enterTaps, inputField } from '#ui/look/inputField'
import { color, commonButton } from '#ui/look/look'
import { SteamBindView } from './SteamBindView'

const w = 760
/**
 * Shared by both boxes, so they accept the same length. The 15 is the upper end of the hint 6~15;
 * the lower end is not set here.
 */
const field = { w: 520, h: 62, max: 15, mode: 'password' } as const

export default () => {
  const lb_account = label('account', { size: 30, bold: true, color: color.gold, y: 4 })
  const card = sprite(
    'card',
    { picture: 'kit/row', w, h: 190, y: 186 },
    label('bound', { text: '您已绑定官方账号', size: 24, bold: true, y: 62 }),
    lb_account,
    label('fixed', { text: '您的官方账号（无法修改）', size: 18, color: color.label, y: -34 }),
    label('use', { text: '可以在官方平台登录此游戏账号', size: 18, color: color.label, y: -66 }),
  )
  const change = commonButton('change', { text: '修改密码', w: 240, h: 66, y: 28 })
  const first = inputField('password', { ...field, hint: '6~15位字母与数字', y: -14 })
  const second = inputField('again', { ...field, hint: words_ch.password_again, y: -92 })
  const lb_pwd_prompt = label('prompt', { size: 18, color: color.bad, y: -142 })
  const confirmBtn = commonButton('confirm', { text: '确定修改', w: 240, h: 62, y: -194 })
  enterTaps(confirmBtn, first.edit, second.edit)
  // One parent for title, boxes, prompt and button lets a single active flag show or hide the
  // whole form.
  const changePwdNode = node(
    'changePwdNode',
    { active: false },
    section('title', '新密码设置', { x: -w / 2, y: 50, w }),
    first.field,
    second.field,
    lb_pwd_prompt,
    confirmBtn,
  )
  const root = node('steamBindView', {}, card, change, changePwdNode)
  const view = root.add(SteamBindView, {
    lb_account,
    changeBtnNode: change.node,
    changePwdNode,
    pwd_editbox: first.edit,
    pwd_confirm_editbox: second.edit,
    confirmBtn,
    lb_pwd_prompt,
  })
  // The methods are passed unbound, so view goes along as their this.
  change.node.on('click', view.clickModify, view)
  first.edit.node.on('changed', view.onPwdChanged, view)
  // Only the first box also reports the end of input; the second is followed by its changes alone.
  first.edit.node.on('ended', view.onPwdEnd, view)
  second.edit.node.on('changed', view.onPwdConfirmChanged, view)
  confirmBtn.node.on('click', view.clickConfirm, view)
  return root
}
