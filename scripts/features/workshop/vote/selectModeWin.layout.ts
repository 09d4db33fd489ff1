/*
 * Builds the dialog for choosing a mode, with an empty row that SelectModeWin fills with pictures.
 */
import { layout, node, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { SelectModeWin } from './SelectModeWin'

export default () => {
  const container = layout('modes', { gapX: 26 }).node
  // Around the picture, although the frame's own place is a little beside it.
  const light = sprite('light', { picture: 'shop/selected', w: 260, h: 316, x: 5, y: -5 })
  const frame = node('frame', { active: false }, light)
  const confirmBtn = commonButton('confirm', { text: '确定', w: 260, h: 68, y: -208 })
  // The frame stays outside the row, which would otherwise give it a place of its own among the
  // pictures. Coming first, it is drawn behind them.
  const shelf = node('shelf', { y: 30 }, frame, container)
  const window = titledDialog('selectModeWin', { title: '选择模式', w: 860, h: 540 }, shelf, confirmBtn)
  const root = framed(window, SelectModeWin, { container, frame, confirmBtn })
  const picker = root.need(SelectModeWin)
  confirmBtn.node.on('click', picker.clickComfirn, picker)
  return root
}
