/*
 * Builds the dialog of the starting deck with an empty title and an empty grid, both filled when
 * the window is shown. The confirm button closes it, and its node is also handed over for the
 * guide to point at.
 */
import { layout, sprite } from '#engine'
import { commonButton, dialog } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CommonDeckWin } from './CommonDeckWin'

export default () => {
  const titleImg = sprite('title', { y: 280 }).node.add(RuntimeImg)
  const cardContainer = layout('cards', { dir: 'grid', gapX: 14, gapY: 14, w: 680 }).node
  const confirm = commonButton('confirm', { text: '继续', w: 260, y: -290 })
  const root = dialog('commonDeckWin', { w: 820, h: 700 }, titleImg, cardContainer, confirm)
  const window = root.add(CommonDeckWin, { titleImg, cardContainer, confirmNode: confirm.node })
  confirm.node.on('click', window.onClose, window)
  return root
}
