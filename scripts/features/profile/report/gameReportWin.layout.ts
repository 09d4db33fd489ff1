import { editBox, label, node, richText } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { checkBox, color, commonButton, well } from '#ui/look/look'
import { GameReportWin, reasons } from './GameReportWin'

const left = -400

export default () => {
  const boxes = reasons.map((text, i) =>
    checkBox(`reason_${i + 1}`, { text, w: 500, h: 55, anchorX: 0, x: left, y: 236 - i * 55 }),
  )
  const edit = editBox('description', { w: 776, h: 136, y: -208, size: 20, mode: 'lines' })
  const labelNum = label('count', { size: 17, color: color.label, anchorX: 1, x: -left - 6, y: -298 })
  const btnReport = commonButton('report', { text: '举报', kind: 'danger', w: 240, h: 66, y: -340 })
  const frame = titledDialog(
    'gameReportWin',
    { title: '举报', w: 900, h: 800 },
    richText('heading', { text: '举报内容<color=#ffe4aa>【最多三项】</color>', size: 22, anchorX: 0, x: left, y: 300 }),
    node('boxCheckLayout', {}, ...boxes),
    label('words', { text: '详细描述', size: 22, color: color.text, anchorX: 0, x: left, y: -112 }),
    well('frame', { w: 800, h: 150, y: -208 }),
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
