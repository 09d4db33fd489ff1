/*
 * Builds the surrender dialog and connects its button to SurrendWin. The column of conditions is
 * left empty, because the window fills it on each redraw.
 */
import { label, layout } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { SurrendWin } from './SurrendWin'

export default () => {
  const hint = label('hint', { text: '满足以下条件才能投降', size: 20, color: color.label, y: 122 })
  const conditionNode = layout('conditions', { dir: 'column', gapY: 10, y: 28 }).node
  const btnSurrender = commonButton('surrender', { text: '投降', kind: 'danger', w: 210, h: 62, y: -126 })
  const frame = titledDialog('surrenderWin', { title: '投降', w: 680, h: 400 }, hint, conditionNode, btnSurrender)
  const root = framed(frame, SurrendWin, { btnSurrender, conditionNode })
  const window = root.need(SurrendWin)
  // Connected only after framed has added the window, since the handler needs that instance.
  btnSurrender.node.on('click', window.clickSurrender, window)
  return root
}
