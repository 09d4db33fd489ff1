import { richText } from '#engine'
import { countSelect } from '#ui/look/controls'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { VoteScoreWin } from './VoteScoreWin'

export default () => {
  const promptText = richText('prompt', { size: 22, lineHeight: 38, color: color.label, align: 'center', y: 96 })
  const countSelector = countSelect('countSelect', { y: 0 })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 220, h: 68, x: -130, y: -122 })
  const confirm = commonButton('confirm', { text: '确定', w: 220, h: 68, x: 130, y: -122 })
  const frame = titledDialog(
    'voteScoreWin',
    { title: '投入积分', w: 740, h: 400 },
    promptText,
    countSelector,
    cancel,
    confirm,
  )
  const root = framed(frame, VoteScoreWin, { countSelector, promptText })
  const window = root.need(VoteScoreWin)
  cancel.node.on('click', window.onClose, window)
  confirm.node.on('click', window.clickComfirm, window)
  return root
}
