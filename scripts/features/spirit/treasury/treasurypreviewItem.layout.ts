/*
 * Lays out one row of the reward preview, a time above a line of items that start at the same left
 * edge, and hands both to `TreasuryPreviewItemComp`.
 */
import { label, layout, sprite } from '#engine'
import { color } from '#ui/look/look'
import { TreasuryPreviewItemComp } from './TreasuryPreviewItemComp'

export default () => {
  const timeLabel = label('time', { size: 18, bold: true, color: color.gold, anchorX: 0, x: -186, y: 38 })
  const itemContainer = layout('items', { gapX: 14, anchorX: 0, x: -186, y: -14, scale: 0.58 })
  const root = sprite('treasurypreviewItem', { picture: 'kit/row', w: 404, h: 114 }, timeLabel, itemContainer).node
  root.add(TreasuryPreviewItemComp, { itemContainer, timeLabel })
  return root
}
