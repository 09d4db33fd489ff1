/*
 * Lays out the small item tip, an icon with three texts to its right, and hands these parts to
 * `ItemTips`, which fills them.
 */
import { label } from '#engine'
import { color } from '#ui/look/look'
import { tip } from '#ui/look/tip'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { ItemTips } from './ItemTips'

export default () => {
  const icon = item()
  icon.scale = 0.72
  icon.x = 62
  icon.y = -64
  // Spread first in each label, so that a later `size` replaces the 17.
  const text = { size: 17, align: 'left', anchorX: 0, x: 116 } as const
  const itemName = label('name', { ...text, w: 250, size: 21, bold: true, outline: 2, y: -32 })
  const countdownLabel = label('time', { ...text, size: 15, color: color.good, y: -56 })
  const descLabel = label('description', {
    ...text,
    lineHeight: 25,
    maxWidth: 246,
    color: color.text,
    anchorY: 1,
    y: -64,
  })
  // The height of 128 is a starting value; `ItemTips.show` raises it for long descriptions.
  const root = tip('ItemTips', { w: 380, h: 128 }, icon, itemName, countdownLabel, descLabel)
  root.add(ItemTips, { item: icon.need(ItemComp), itemName, countdownLabel, descLabel })
  return root
}
