/*
 * Builds the nodes of the help window and ties them to HelpWin. The parts are made first and
 * handed over as fields, then the buttons are bound to the methods of the finished component.
 * Boards and dots start empty, since their number depends on the mode and is known only when the
 * window is shown.
 */
import { label, layout, type Node, node, sprite } from '#engine'
import { PageComp } from '#ui/lists/PageComp'
import { closeButton, color, gilded, letters, roundButton, scrim, windowRoot } from '#ui/look/look'
import { HelpWin, type StepView } from './HelpWin'

/** A board is 960 wide; 193 remain on both sides. */
const size = { w: 1346, h: 540 }

/** Of the board's three plates. */
const columns = [-300, 0, 300]

/**
 * Returns the parts that HelpWin writes to, and with them the root that carries them to their
 * plate.
 */
function step(x: number): StepView & { root: Node } {
  const sign = sprite('sign', { w: 152, h: 152 })
  const headline = label('headline', { ...gilded, size: 28, most: 250, y: -130 })
  const text = label('text', { size: 24, color: color.text, most: 264, y: -181 })
  return { sign, headline, text, root: node('step', { x }, sign, headline, text) }
}

export default () => {
  const imgContainer = node('boards', size)
  const modeName = label('modeName', { ...letters, size: 38, y: 200 })
  // The order from left to right counts: HelpWin fills the steps by index, so the first sign and
  // its words land on the left plate.
  const steps = columns.map(step)
  const close = closeButton({ x: 470, y: 262 })
  // One picture serves both arrows, turned to either side. At 560 from the middle and 72 wide they
  // begin at 524, clear of the board, which ends at 480.
  const prev = roundButton('prev', 'plain-arrow', { w: 72, x: -560, angle: -90 })
  const next = roundButton('next', 'plain-arrow', { w: 72, x: 560, angle: 90 })
  const pageComp = layout('dots', { gapX: 12, y: -244 }).node.add(PageComp)
  const back = scrim()
  const root = windowRoot(
    'HelpWin',
    size,
    back,
    imgContainer,
    modeName,
    ...steps.map(({ root }) => root),
    close,
    prev,
    next,
    pageComp,
  )
  const window = root.add(HelpWin, {
    btnClose: close.node,
    prevNode: prev.node,
    nextNode: next.node,
    pageComp,
    imgContainer,
    modeName,
    steps,
  })
  close.node.on('click', window.onClose, window)
  back.node.on('touch-end', window.onClose, window)
  prev.node.on('click', window.onPreClick, window)
  next.node.on('click', window.onNextClick, window)
  return root
}
