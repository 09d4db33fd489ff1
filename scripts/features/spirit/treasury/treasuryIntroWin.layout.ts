/*
 * Builds a window that holds one picture over a scrim, hands that picture's `RuntimeImg` to
 * `TreasuryIntroWin`, and ties the close button to the component's `onClose`.
 */
import { sprite } from '#engine'
import { closeButton, scrim, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TreasuryIntroWin } from './TreasuryIntroWin'

const board = { w: 1090, h: 596 }

/** The board has a frame and a title of its own. */
export default () => {
  const picture = sprite('picture', board).node.add(RuntimeImg)
  const close = closeButton({ x: board.w / 2 - 10, y: board.h / 2 - 10 })
  const root = windowRoot('treasuryIntroWin', board, scrim(), picture, close)
  const window = root.add(TreasuryIntroWin, { picture })
  close.node.on('click', window.onClose, window)
  return root
}
