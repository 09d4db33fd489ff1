import { layout, node, Progress, richText, sprite } from '#engine'
import { TableBeInviteWin } from '#features/room/join/TableBeInviteWin'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'

export default () => {
  const words = richText('text', {
    size: 24,
    lineHeight: 40,
    align: 'center',
    maxWidth: 560,
    color: color.dialog,
    y: 54,
  })
  const bar = sprite('fill', { picture: 'kit/bar_gold', w: 494, h: 14, anchorX: 0, x: -247 }).node
  const time = sprite('time', { picture: 'kit/bar', w: 500, h: 20, y: -30 }, bar).node
  const reject = commonButton('reject', { text: '拒绝', kind: 'second', w: 220, h: 66, size: 26 })
  const accept = commonButton('accept', { text: '接受', w: 220, h: 66, size: 26 })
  const frame = titledDialog(
    'tableInviteWin',
    { title: '游戏邀请', w: 660, h: 360 },
    node('content', {}, words, time),
    layout('buttons', { gapX: 30, y: -108 }, reject, accept),
  )
  const root = framed(frame, TableBeInviteWin, {
    CommonOk: accept,
    CommonReject: reject,
    progress: time.add(Progress, { bar }),
    richText: words,
  })
  const window = root.need(TableBeInviteWin)
  accept.node.on('click', window.onClickJoin, window)
  reject.node.on('click', window.onClickCancel, window)
  return root
}
