/*
 * Builds one row of the invite list: head, level, name with title, rank, and on the right either a
 * status text or an invite button. The parts are made first because the LadderInviteItem component
 * receives them as fields, and only once it exists can the taps on button and head be bound to its
 * methods.
 */
import { Button, label, layout, sprite } from '#engine'
import { commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { LadderInviteItem } from './LadderInviteItem'

const size = { w: 560, h: 108 }

export default () => {
  const head = Object.assign(userHead(), { x: -222, scale: 0.66 })
  // The head gets its own Button, so it reacts apart from the invite button.
  head.add(Button)
  const lbNickName = label('name', { size: 22, bold: true, outline: 2, anchorX: 0 })
  const lbLevel = label('level', { size: 15, bold: true })
  const titleIcon = sprite('title', { w: 132, h: 36, anchorX: 0 })
  const rank = sprite('rank', { w: 64, h: 64, x: 92 }).node
  const lbStatus = label('status', { size: 20, w: 130, align: 'center', x: 204 })
  // Starts hidden because it shares x 204 with the status text.
  const btnInvate = commonButton('invite', { text: '邀请', w: 126, h: 54, x: 204, active: false })
  const root = sprite(
    'ladderInviteItem',
    { picture: 'kit/row', ...size },
    head,
    sprite('levelPlate', { picture: 'kit/chip', w: 46, h: 24, x: -222, y: -38 }, lbLevel),
    layout('name', { dir: 'column', gapY: 2, anchorX: 0, x: -166 }, lbNickName, titleIcon),
    rank,
    lbStatus,
    btnInvate,
  ).node
  const view = root.add(LadderInviteItem, {
    userHead: head.need(UserHeadComp),
    lbNickName,
    lbLevel,
    titleIcon,
    rankRuntime: rank.add(RuntimeImg),
    lbStatus,
    btnInvate,
  })
  btnInvate.node.on('click', view.onClickInvite, view)
  head.on('click', view.onClickUserInfo, view)
  return root
}
