/*
 * Builds a framed window with an empty title and picture, which GuidePromptWin receives as fields.
 * The cross and a touch on the scrim both close it.
 */
import { label, sprite } from '#engine'
import { closeButton, gilded, panel, rule, scrim, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuidePromptWin } from './GuidePromptWin'

const size = { w: 1000, h: 660 }

export default () => {
  const titleLabel = label('title', { ...gilded, size: 30, outline: 2, y: 284 })
  const line = rule('line', { w: size.w - 70, y: 252 }).node
  const picture = sprite('rules', { y: -36 }).node
  const frame = panel('frame', size).node
  // Measured from the middle of the frame: 490 and 320, so 10 inside its upper right corner.
  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  const back = scrim()
  const root = windowRoot('guidePromptWin', size, back, frame, titleLabel, line, picture, close)
  const window = root.add(GuidePromptWin, { titleLabel, line, frame, picture: picture.add(RuntimeImg) })
  close.node.on('click', window.onClose, window)
  back.node.on('touch-end', window.onClose, window)
  return root
}
