import { label, layout, node } from '#engine'
import { PageComp } from '#ui/lists/PageComp'
import { closeButton, letters, roundButton, scrim, windowRoot } from '#ui/look/look'
import { HelpWin } from './HelpWin'

/** A board is 960 wide; 193 remain on both sides. */
const size = { w: 1346, h: 540 }

export default () => {
  const imgContainer = node('boards', size)
  const modeName = label('modeName', { ...letters, size: 38, y: 200 })
  const close = closeButton({ x: 470, y: 262 })
  const prev = roundButton('prev', 'plain-arrow', { w: 72, x: -560, angle: -90 })
  const next = roundButton('next', 'plain-arrow', { w: 72, x: 560, angle: 90 })
  const pageComp = layout('dots', { gapX: 12, y: -244 }).node.add(PageComp)
  const back = scrim()
  const root = windowRoot('HelpWin', size, back, imgContainer, modeName, close, prev, next, pageComp)
  const window = root.add(HelpWin, {
    btnClose: close.node,
    prevNode: prev.node,
    nextNode: next.node,
    pageComp,
    imgContainer,
    modeName,
  })
  close.node.on('click', window.onClose, window)
  back.node.on('touch-end', window.onClose, window)
  prev.node.on('click', window.onPreClick, window)
  next.node.on('click', window.onNextClick, window)
  return root
}
