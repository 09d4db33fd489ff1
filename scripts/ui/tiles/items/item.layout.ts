/*
 * Builds the item tile, 118 by 118, and hands its parts to ItemComp under the names of its fields.
 * The shade covers picture, frame and remaining time but lies under the count, so a red 0 stays
 * bright on a darkened tile. The two marks come last and lie over everything else.
 */
import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from './ItemComp'

const size = { w: 118, h: 118 }

export default () => {
  const picture = sprite('picture', size).node
  const frame = sprite('frame', size)
  // Held at its right edge, so longer numbers grow to the left.
  const countLabel = label('count', {
    size: 19,
    bold: true,
    outline: 2,
    align: 'right',
    w: 100,
    anchorX: 1,
    x: 47,
    y: -39,
  })
  // Held at its left edge, opposite the count, and grows to the right.
  const countdownLabel = label('time', {
    size: 17,
    bold: true,
    color: color.good,
    outline: 2,
    anchorX: 0,
    x: -49,
    y: -41,
  })
  // Below the tile, whose lower edge is at -59; hidden unless `enableName` is set.
  const itemName = label('name', { size: 17, bold: true, outline: 1.5, w: 140, align: 'center', y: -75, active: false })
  const itemMask = sprite('dark', { picture: 'battle/select2v2/mask', ...size, active: false }).node
  const selectedIcon = sprite('selected', { active: false })
  const statuIcon = sprite('status', { active: false })
  const root = node(
    'item',
    size,
    picture,
    frame,
    countdownLabel,
    itemMask,
    countLabel,
    itemName,
    selectedIcon,
    statuIcon,
  )
  root.add(ItemComp, {
    frame,
    itemImg: picture.add(RuntimeImg),
    countLabel,
    countdownLabel,
    itemName,
    statuIcon,
    selectedIcon,
    itemMask,
  })
  return root
}
