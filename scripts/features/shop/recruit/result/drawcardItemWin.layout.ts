/*
 * Builds the window for drawn things: two rows, at heights 176 and -138, join the parts from
 * drawResult, and all go to DrawCardItemWin.
 */
import { layout } from '#engine'
import { DrawCardItemWin } from './DrawCardItemWin'
import { drawResult } from './drawResult.pieces'

const row = (name: string, y: number) => layout(name, { gapX: 6, y }).node

export default () => {
  const contentFrist = row('first', 176)
  const contentSecond = row('second', -138)
  const { root, parts } = drawResult('drawcardItemWin', [-181, 219], contentFrist, contentSecond)
  root.add(DrawCardItemWin, { ...parts, contentFrist, contentSecond })
  return root
}
