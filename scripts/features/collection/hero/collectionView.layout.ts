/*
 * Builds the page that lists gods in cells under a name and a progress line, with dots and arrows
 * for paging and a place for rewards. CollectionView holds the parts and takes the clicks of the
 * arrows.
 */
import { label, node } from '#engine'
import { listView } from '#ui/look/frames'
import { color, tileName } from '#ui/look/look'
import { CollectionView } from './CollectionView'
import { pageDots } from './pages.pieces'

export default () => {
  const collectionName = tileName('name', { w: 360, size: 32, y: 296 })
  const collectionLabel = label('progress', { size: 19, color: color.label, y: 262 })
  const { pageComp, prevNode, nextNode } = pageDots(230, { y: 238 }, 296)
  // Three columns need 3 × 164 + 2 × 12 = 516 of the list's 548; a fourth would not fit.
  const cells = { itemWidth: 164, itemHeight: 304, spacingx: 12, spacingy: 8 }
  const ctrl = listView('heroes', { w: 548, h: 440, y: 6 }, cells)
  const rewardContainer = node('rewards', { x: -280, y: -310 })
  const parts = [collectionName, collectionLabel, pageComp, prevNode, nextNode, ctrl, rewardContainer]
  const root = node('collectionView', {}, ...parts)
  const fields = { ctrl, pageComp, prevNode, nextNode, collectionName, rewardContainer, collectionLabel }
  const view = root.add(CollectionView, fields)
  prevNode.on('click', view.prevClick, view)
  nextNode.on('click', view.nextClick, view)
  return root
}
