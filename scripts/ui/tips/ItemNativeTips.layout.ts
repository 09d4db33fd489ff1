/*
 * Builds the prefab of the item tip: a head with tile, name, type and count on a coloured ground,
 * and below it a column of description, source and remaining time. The column is a layout, because
 * ItemNativeTips hides lines without text and then derives the tip's height from what is left.
 */
import { label, layout, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { tip } from '#ui/look/tip'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { ItemNativeTips } from './ItemNativeTips'

const width = 380
/**
 * 18 stay free on both sides: the rows start at x = 18 and wrap at 18 + 344 = 362 of 380.
 */
const line = width - 36

export default () => {
  const ground = sprite('ground', { w: width - 16, h: 116, x: width / 2, y: -66 }).node
  const icon = item()
  icon.scale = 0.8
  icon.x = 66
  icon.y = -66
  const head = { anchorX: 0, x: 124, w: 236, align: 'left' } as const
  const itemName = label('name', { ...head, size: 22, bold: true, outline: 2, y: -38 })
  const typeLabel = label('type', { ...head, size: 16, color: color.text, y: -67 })
  const itemCount = label('count', { ...head, size: 16, color: color.gold, y: -93 })
  const row = { size: 17, maxWidth: line, align: 'left' } as const
  const descLabel = richText('description', { ...row, lineHeight: 26, color: color.text })
  const sourceLabel = label('source', { ...row, size: 15, color: color.label })
  const countdownLabel = label('time', { ...row, size: 15, color: color.good })
  // The ground ends at -66 - 116 / 2 = -124, so the rows begin 12 below it. anchorY 1 lets them
  // grow downwards from there.
  const rows = layout(
    'rows',
    { dir: 'column', gapY: 8, anchorX: 0, anchorY: 1, x: 18, y: -136 },
    descLabel,
    sourceLabel,
    countdownLabel,
  )
  for (const { node } of [descLabel, sourceLabel, countdownLabel]) node.anchorX = 0
  // The height of 240 is only a start value; ItemNativeTips.resize replaces it on each show.
  const root = tip('ItemNativeTips', { w: width, h: 240 }, ground, icon, itemName, typeLabel, itemCount, rows)
  root.add(ItemNativeTips, {
    item: icon.need(ItemComp),
    itemName,
    typeLabel,
    itemCount,
    descLabel,
    sourceLabel,
    countdownLabel,
    sprite: ground.add(RuntimeImg),
    rows,
  })
  return root
}
