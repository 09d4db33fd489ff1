/*
 * Builds the result window of a winning camp. `campParts` makes the title, the row of winners and
 * the continue button; the window adds a scrim, a ground and a force picture, and the continue
 * button calls its onClose.
 */
import { CampWin } from '#battle/windows/result/CampWin'
import { layout, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { commonButton, scrim, windowRoot } from '../../common/_look'

/** Those who won side by side, under the name of their camp. */
export function campParts() {
  const title = sprite('title', { y: 318 }).node
  const userContent = layout('winners', { gapX: 36, y: 70 }).node
  const go = commonButton('continue', { text: '继续', w: 240, h: 70, y: -352 })
  return { title, userContent, go }
}

export default () => {
  const { title, userContent, go } = campParts()
  // Replaces the 70 set in `campParts`, which lowers the row of winners by 48 in this window.
  userContent.y = 22
  const forceBg = sprite('ground', { w: 900, h: 600, y: 20 })
  const forceAni = sprite('force', { w: 92, h: 92, y: 206 })
  // Children are drawn in this order, so the scrim must come first and the button last.
  const root = windowRoot('campWin', {}, scrim(), forceBg, forceAni, title, userContent, go)
  const window = root.add(CampWin, { titleIcon: title.add(RuntimeImg), userContent, forceAni, forceBg })
  go.node.on('click', window.onClose, window)
  return root
}
