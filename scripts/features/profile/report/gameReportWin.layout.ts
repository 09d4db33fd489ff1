import { editBox, label, node, richText } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { checkBox, color, commonButton, well } from '#ui/look/look'
import { GameReportWin, reasons } from './GameReportWin'

const left = -400

export default () => {
  const boxes = reasons.map((text, i) =>
    checkBox(`reason_${i + 1}`, { text, w: 380, h: 52, x: (i % 2) * 410 + left + 24, y: 146 - Math.floor(i / 2) * 58 }),
  )
  const edit = editBox('description', { w: 776, h: 136, y: -118, size: 20, mode: 'lines' })
  const labelNum = label('count', { size: 17, color: color.label, anchorX: 1, x: -left - 6, y: -208 })
  const btnReport = commonButton('report', { text: '举报', kind: 'danger', w: 240, h: 66, y: -256 })
  const frame = titledDialog(
    'gameReportWin',
    { title: '举报', w: 900, h: 640 },
    richText('heading', { text: '举报内容<color=#ffe4aa>【最多三项】</color>', size: 22, anchorX: 0, x: left, y: 212 }),
    node('boxCheckLayout', {}, ...boxes),
    label('words', { text: '详细描述', size: 22, color: color.text, anchorX: 0, x: left, y: -20 }),
    well('frame', { w: 800, h: 150, y: -118 }),
    edit,
    labelNum,
    btnReport,
  )
  const root = framed(frame, GameReportWin, { boxes, editBox: edit, labelNum, btnReport })
  const window = root.need(GameReportWin)
  edit.node.on('changed', window.onTextChange, window)
  btnReport.node.on('click', window.onClickReport, window)
  return root
}
