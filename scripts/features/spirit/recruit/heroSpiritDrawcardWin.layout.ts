/*
 * Builds the window that shows the result of a spirit draw: two card rows, one above the other, go
 * to the shared result frame and then, with its parts, to the component.
 */
import { layout } from '#engine'
import { drawResult } from '#features/shop/recruit/result/drawResult.pieces'
import { DrawSpiritCardWin } from './DrawSpiritCardWin'

const row = (name: string, y: number) => layout(name, { gapX: 50, y }).node

export default () => {
  const contentFrist = row('first', 206)
  const contentSecond = row('second', -120)
  const { root, parts } = drawResult('heroSpiritDrawcardWin', [-150, 130], contentFrist, contentSecond)
  root.add(DrawSpiritCardWin, { ...parts, contentFrist, contentSecond })
  return root
}
