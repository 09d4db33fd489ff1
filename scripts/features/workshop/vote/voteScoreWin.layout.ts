/*
 * Builds the dialog for giving points, with the god on the left and the prompt, the selector and
 * two buttons on the right.
 */
import { richText, sprite } from '#engine'
import { countSelect } from '#ui/look/controls'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { VoteScoreWin } from './VoteScoreWin'

/** The middle of all that is written and pressed, beside the god. */
const x = 128

export default () => {
  const god = sprite('god', { w: 228, h: 318, x: -338, y: -10 }).node
  const promptText = richText('prompt', { size: 22, lineHeight: 38, color: color.label, align: 'center', x, y: 112 })
  const countSelector = countSelect('countSelect', { x, y: 8 })
  // The buttons stand 130 to each side of x, at -2 and 258. Each is 220 wide, which leaves 40
  // between them.
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 220, h: 72, x: x - 130, y: -128 })
  const confirm = commonButton('confirm', { text: '确定', w: 220, h: 72, x: x + 130, y: -128 })
  // The rim comes after the god and is 8 larger each way, so it shows 4 around his picture.
  const frame = titledDialog(
    'voteScoreWin',
    { title: '投入积分', w: 980, h: 436 },
    god,
    sprite('rim', { picture: 'kit/quality_4', w: 236, h: 326, x: -338, y: -10 }),
    promptText,
    countSelector,
    cancel,
    confirm,
  )
  const root = framed(frame, VoteScoreWin, { countSelector, promptText, god: god.add(RuntimeImg) })
  const window = root.need(VoteScoreWin)
  // Cancel only closes the window; confirm closes it too, but through clickComfirm, which also
  // sends the vote.
  cancel.node.on('click', window.onClose, window)
  confirm.node.on('click', window.clickComfirm, window)
  return root
}
