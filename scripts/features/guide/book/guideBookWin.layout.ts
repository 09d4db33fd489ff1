/*
 * Builds the node tree of the guide book and binds its parts to GuideBookWin. Tabs, picture,
 * arrows and page marks are made first and handed to framed together with the class; the arrows
 * are wired last, because their handlers belong to the component that is fetched from the finished
 * root.
 */
import { layout, sprite } from '#engine'
import { PageComp } from '#ui/lists/PageComp'
import { framed, fullScreen, hold, tabStrip } from '#ui/look/frames'
import { roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuideBookWin } from './GuideBookWin'

/** The arrows and the marks of the pages lie on the leaf, which leaves its sides and its foot free for them. */
const leaf = { x: 92, y: -42 }

export default () => {
  const tabGroup = tabStrip('tabGroup', { w: 172, h: 148, x: -776, y: 354 })
  Object.assign(tabGroup, { signLook: { w: 64, h: 64, x: 0, y: 28 }, fontSize: 30, lineHeight: 56 })
  const img = sprite('img', leaf).node.add(RuntimeImg)
  // Both arrows keep 634 from the middle of the leaf: with leaf.x at 92 they stand at -542 and
  // 726.
  const prev = roundButton('prev', 'plain-arrow', { w: 72, x: leaf.x - 634, y: leaf.y, angle: -90 })
  const next = roundButton('next', 'plain-arrow', { w: 72, x: leaf.x + 634, y: leaf.y, angle: 90 })
  const pageComp = layout('pageComp', { gapX: 14, x: leaf.x, y: leaf.y - 354 }).node.add(PageComp)
  const frame = fullScreen('guideBookWin', '新手宝典', hold('left', tabGroup), img, prev, next, pageComp)
  const root = framed(frame, GuideBookWin, { tabGroup, img, prevNode: prev.node, nextNode: next.node, pageComp })
  const window = root.need(GuideBookWin)
  prev.node.on('click', window.clickPrev, window)
  next.node.on('click', window.clickNext, window)
  return root
}
