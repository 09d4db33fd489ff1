/*
 * Lays out the preview window: tabs, attribute box and rates button in a row above the list. The
 * parts are passed to RecruitCardWin under its field names.
 */
import { comboBox } from '#ui/look/controls'
import { framed, listView, tabStrip, titledDialog } from '#ui/look/frames'
import { commonButton, well } from '#ui/look/look'
import { RecruitCardWin } from './RecruitCardWin'

/** Below the currency bar. */
const size = { w: 1060, h: 704 }
/**
 * Height of the attribute box and the rates button; the tabs sit 25 higher, at 305.
 */
const rowY = 280

export default () => {
  const tabGroup = tabStrip('tabs', { w: 122, h: 50, across: true, x: -431, y: rowY + 25 })
  const tagBox = comboBox('attribute', { w: 190, x: 266, y: rowY })
  const rates = commonButton('rates', { text: '概率', kind: 'second', w: 112, h: 48, x: 434, y: rowY })
  const ground = well('ground', { w: 996, h: 580, y: -42 })
  const ctrl = listView('list', { w: 956, h: 560, x: -4, y: -42 })
  const frame = titledDialog('recruitCardWin', { title: '', ...size }, ground, ctrl, tabGroup, tagBox, rates)
  const root = framed(frame, RecruitCardWin, { title: frame.title, tabGroup, tagBox, ctrl })
  const window = root.need(RecruitCardWin)
  // The window is passed along as this, because showRates reads its category.
  rates.node.on('click', window.showRates, window)
  return root
}
