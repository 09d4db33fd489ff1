/*
 * Builds the real-name window as three views in one dialog: the reason for the check, the form,
 * and the notice for minors. Only the reason is active at first. AuthLoginWin receives the views
 * and the edit boxes, and the clicks can be wired only after root.add has returned it.
 */
import { node, richText } from '#engine'
import { closeButton, color, commonButton, dialog, titlePlate, well } from '#ui/look/look'
import { AuthLoginWin } from './AuthLoginWin'
import { realNameFields } from './realName.pieces'

const why = [
  '根据国家关于防止未成年人沉迷网络游戏的规定，',
  '进入游戏前需要完成实名认证。',
  '您的姓名和身份证号只用于认证，不会向其他玩家展示。',
].join('\n')
const minors = [
  '未成年用户只可在<color=#FFD88C>周五、周六、周日和法定节假日</color>',
  '每日<color=#FFD88C>20时至21时</color>进行游戏。',
  '现在不在可以游戏的时间内，请休息一下。',
  '到了时间，请重新打开游戏。',
].join('\n')

/**
 * Both notices share this shape: centred words in a well, with the given button as a further
 * child.
 */
function explanation(name: string, text: string, ...kids: Parameters<typeof node>[2][]) {
  const words = richText('text', { text, maxWidth: 600, size: 21, lineHeight: 42, align: 'center', color: color.text })
  return node(name, {}, well('well', { w: 600, h: 200, y: 36 }, words), ...kids)
}

export default () => {
  const next = commonButton('next', { text: '开始认证', w: 240, y: -142 })
  const leave = commonButton('leave', { text: '我知道了', w: 240, y: -142 })
  const { edits, submit, nodes } = realNameFields()
  const viewDesc = explanation('why', why, next)
  const viewNoAdult = explanation('minors', minors, leave)
  const viewReal = node('form', { active: false }, ...nodes)
  // explanation takes no properties for its node, so the notice is switched off here, while the
  // form is created inactive.
  viewNoAdult.active = false
  const close = closeButton({ x: 350, y: 225 })
  const root = dialog(
    'authLoginWin',
    // What is wrong with the number is told between the headline and the fields.
    { w: 700, h: 450 },
    titlePlate('实名认证', { y: 225 }).plate,
    viewDesc,
    viewReal,
    viewNoAdult,
    close,
  )
  const window = root.add(AuthLoginWin, { ...edits, viewDesc, viewReal, viewNoAdult })
  next.node.on('click', window.onClickChangeView, window)
  submit.node.on('click', window.onClickEntryGame, window)
  leave.node.on('click', window.onclickClose, window)
  close.node.on('click', window.onclickClose, window)
  return root
}
