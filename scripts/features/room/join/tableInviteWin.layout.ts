/*
 * Builds the dialog for an invitation and hands its parts to `TableBeInviteWin`, which fills and
 * runs them. The mode picture stands on the left, with the words, the time bar and the two buttons
 * around `x` on the right.
 */
import { layout, node, Progress, richText, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { TableBeInviteWin } from './TableBeInviteWin'

/** The middle of what stands beside the picture of the mode. */
const x = 118

export default () => {
  const mode = sprite('mode', { w: 232, h: 294, x: -260, y: -6 })
  const words = richText('text', {
    size: 24,
    lineHeight: 40,
    align: 'center',
    maxWidth: 480,
    color: color.dialog,
    x,
    y: 76,
  })
  // Anchored at its left edge, the fill starts at -227, half of its 454, and so lies centred in
  // the track of 460 with 3 to spare at each end.
  const bar = sprite('fill', { picture: 'kit/bar_gold', w: 454, h: 14, anchorX: 0, x: -227 }).node
  const time = sprite('time', { picture: 'kit/bar', w: 460, h: 20, x, y: -14 }, bar).node
  const reject = commonButton('reject', { kind: 'second', w: 220, h: 66, size: 26 })
  const accept = commonButton('accept', { w: 220, h: 66, size: 26 })
  const frame = titledDialog(
    'tableInviteWin',
    { title: '游戏邀请', w: 820, h: 392 },
    node('content', {}, mode, words, time),
    layout('buttons', { gapX: 20, x, y: -104 }, reject, accept),
  )
  const root = framed(frame, TableBeInviteWin, {
    CommonOk: accept,
    CommonReject: reject,
    progress: time.add(Progress, { bar }),
    richText: words,
    mode,
  })
  const window = root.need(TableBeInviteWin)
  accept.node.on('click', window.onClickJoin, window)
  reject.node.on('click', window.onClickCancel, window)
  return root
}
