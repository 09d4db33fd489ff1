/*
 * Builds one row of the chest preview, an item tile with name and description beside it, and
 * connects them to ChestPreviewItem. Offsets count from the row's centre.
 */
import { label } from '#engine'
import { color, well } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { ChestPreviewItem } from './ChestPreviewItem'

export default () => {
  const icon = item()
  icon.x = -300
  icon.scale = 0.85
  const itemName = label('name', { size: 22, bold: true, color: color.gold, anchorX: 0, x: -232, y: 26 })
  // Runs from -232 to 328, which leaves 42 to the right edge at 370; longer text shrinks to fit.
  const desc = label('desc', {
    size: 18,
    lineHeight: 26,
    color: color.text,
    anchorX: 0,
    x: -232,
    y: -18,
    w: 560,
    fit: 'shrink',
    align: 'left',
  })
  const root = well('chestPreviewItem', { w: 740, h: 118 }, icon, itemName, desc).node
  root.add(ChestPreviewItem, { item: icon.need(ItemComp), itemName, desc })
  return root
}
