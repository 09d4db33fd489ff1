/*
 * Lays out the recruit card window: a titled dialog with a list, tabs, an attribute box and a
 * rates button. The pieces come first, since RecruitCardWin is given references to them.
 */
import { RecruitCardWin } from '#features/shop/recruit/pool/RecruitCardWin'
import { comboBox } from '../../common/_controls'
import { framed, listView, tabStrip, titledDialog } from '../../common/_frames'
import { commonButton, well } from '../../common/_look'

const size = { w: 1060, h: 800 }
/**
 * The box and the rates button stand on this row, the tabs 25 above it.
 */
const rowY = 312

export default () => {
  const tabGroup = tabStrip('tabs', { w: 122, h: 50, across: true, x: -492, y: rowY + 25 })
  const tagBox = comboBox('attribute', { w: 190, x: 266, y: rowY })
  const rates = commonButton('rates', { text: '概率', kind: 'second', w: 112, h: 48, x: 434, y: rowY })
  const ground = well('ground', { w: 996, h: 644, y: -54 })
  const ctrl = listView('list', { w: 956, h: 624, x: -4, y: -54 })
  const frame = titledDialog('recruitCardWin', { title: '', ...size }, ground, ctrl, tabGroup, tagBox, rates)
  const root = framed(frame, RecruitCardWin, { title: frame.title, tabGroup, tagBox, ctrl })
  const window = root.need(RecruitCardWin)
  // Bound last, because the handler belongs to the window that `framed` puts on the root.
  rates.node.on('click', window.showRates, window)
  return root
}
