/*
 * Builds the task card of an opening week and adds its points, with a sun to their left, near the
 * top right corner.
 */
import { label, sprite } from '#engine'
import { taskCard } from '#features/quest/pieces/questRow.pieces'
import { color } from '#ui/look/look'
import { ActKaifuItem } from './ActKaifuItem'

export const card = { w: 500, h: 232 }

export default () => {
  const item = taskCard('quest', card, ActKaifuItem)
  const place = { x: card.w / 2 - 66, y: card.h / 2 - 46 }
  item.points = label('points', { size: 23, bold: true, outline: 2, color: color.gold, anchorX: 0, ...place })
  const sun = sprite('sun', { picture: 'quests/score', w: 40, h: 40, x: place.x - 24, y: place.y })
  // Both parts go in at the mask's place, which keeps them beneath it, so the mask covers them
  // along with the rest.
  const veil = item.node.children.indexOf(item.mask)
  item.node.addChild(item.points.node, veil)
  item.node.addChild(sun.node, veil)
  return item.node
}
