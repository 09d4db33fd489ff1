/*
 * Lays out the report dialog: the reasons on the left, a picture beside them, and below a field
 * for the player's own words with its counter and the button. Heights come from places, which
 * tells phones from other devices at the time the dialog is built. GameReportWin gets the boxes,
 * the field, the counter and the button, and the events are tied to it at the end.
 */
import { GameCore } from '#core/GameCore'
import { editBox, label, node, richText, sprite } from '#engine'
import { CheckBox } from '#ui/controls/choices/CheckBox'
import checkbox from '#ui/controls/choices/checkbox.layout'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton, well } from '#ui/look/look'
import { apart, minThumbSize } from '#ui/look/phones'
import { GameReportWin, reasons } from './GameReportWin'

/**
 * The common left edge of heading, plates, caption and well.
 */
const left = -400
/** From the edge of a plate to its box. */
const margin = 18
/** Beside the reasons. */
const judge = { w: 272, h: 363, x: 264, y: 86 }

/** On phones the reasons need more room, and what the player writes gets less. */
const places = () =>
  GameCore.isNative
    ? { headingY: 322, reasonY: 272, description: { top: -201, y: -255, h: 74 } }
    : { headingY: 306, reasonY: 240, description: { top: -130, y: -216, h: 126 } }

/** The plate tells that not only the box can be touched. */
function reason(text: string, i: number): CheckBox {
  // The name counts from 1, like the reasons' texts.
  const box = checkbox().need(CheckBox)
  // Rows go downwards; the step takes the smallest size for a thumb into account.
  const y = places().reasonY - i * apart(62, minThumbSize)
  Object.assign(box.node, { name: `reason_${i + 1}`, x: left + margin, y })
  box.label = text
  Object.assign(box.labelNode!, { size: 20, color: color.text })
  // The box is at -382 and the plate's middle 232 to its right, at -150, so the plate reaches from
  // -400 to 100 and ends before the picture at 128. Index 0 puts it behind the box.
  box.node.addChild(sprite('ground', { picture: 'kit/row', w: 500, h: 55, x: 250 - margin }).node, 0)
  return box
}

export default () => {
  const { headingY, description } = places()
  const { top, y, h } = description
  const boxes = reasons.map(reason)
  // Smaller than its well by 12 at each side and 7 above and below, so that the text keeps off the
  // rim.
  const edit = editBox('description', { w: 776, h: h - 14, y, size: 20, mode: 'lines' })
  // Anchored at its right end, so the counter grows to the left as its digits change.
  const labelNum = label('count', { size: 17, color: color.label, anchorX: 1, x: -left - 6, y: top })
  const btnReport = commonButton('report', { text: '举报', kind: 'danger', w: 240, h: 66, y: -340 })
  const frame = titledDialog(
    'gameReportWin',
    { title: '举报', w: 900, h: 800 },
    richText('heading', {
      text: '举报内容<color=#ffe4aa>【最多三项】</color>',
      size: 22,
      anchorX: 0,
      x: left,
      y: headingY,
    }),
    node('boxCheckLayout', {}, ...boxes),
    sprite('judge', { picture: 'hero_big/41', ...judge }),
    sprite('frame', { picture: 'kit/quality_4', ...judge }),
    label('words', { text: '详细描述', size: 22, color: color.text, anchorX: 0, x: left, y: top }),
    well('edit', { w: 800, h, y }),
    edit,
    labelNum,
    btnReport,
  )
  const root = framed(frame, GameReportWin, { boxes, editBox: edit, labelNum, btnReport })
  // The listeners need the component, which exists only after framed has added it.
  const window = root.need(GameReportWin)
  edit.node.on('changed', window.onTextChange, window)
  btnReport.node.on('click', window.onClickReport, window)
  return root
}
