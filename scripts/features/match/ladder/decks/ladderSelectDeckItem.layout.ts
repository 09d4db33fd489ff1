/*
 * Builds one row of a deck choice: portrait and deck name on the left, a grid of cards on the
 * right. The whole row is a button, and the component gets the empty portrait, name and grid to
 * fill.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { LadderSelectDeckItemComp } from './LadderSelectDeckItemComp'

const size = { w: 620, h: 264 }

export default () => {
  // As large as the ground and placed right after it, so the highlight covers the ground but stays
  // below portrait, name and cards.
  const selectedNode = sprite('selected', { picture: 'kit/row_selected', ...size, active: false }).node
  const head = sprite('head', { w: 124, h: 124, x: -208, y: 18 }).node
  const buildName = label('name', {
    size: 21,
    bold: true,
    color: color.gold,
    w: 176,
    fit: 'shrink',
    align: 'center',
    x: -208,
    y: -70,
  })
  // The scale applies to the gaps as well: 8 units between cards show as 4.6.
  const cards = layout('cards', { dir: 'grid', columns: 4, gapX: 8, gapY: 8, x: 98, scale: 0.575 }).node
  const root = node(
    'ladderSelectDeckItem',
    size,
    sprite('ground', { picture: 'kit/row', ...size }),
    selectedNode,
    head,
    buildName,
    cards,
  )
  root.add(Button, { zoom: 0.98 })
  root.add(LadderSelectDeckItemComp, {
    selectedNode,
    heroImg: head.add(RuntimeImg),
    buildName,
    cardContainer: cards,
  })
  return root
}
