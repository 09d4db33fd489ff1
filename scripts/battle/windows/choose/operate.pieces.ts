// What the windows share in which a running battle asks something.

import { timeBar } from '#battle/hand/cards/ownHand.pieces'
import { label, type NodeProps, richText, sprite } from '#engine'
import { color, gilded, panel } from '#ui/look/look'

/** Its name, what it asks, and the time that is left; the panel lies below its upper edge. */
export function question(name: string, { w = 1100, h = 520, ...props }: NodeProps) {
  const title = label('title', { ...gilded, size: 34, outline: 3, y: h / 2 - 48 })
  const desc = richText('desc', { size: 22, color: color.text, align: 'center', y: h / 2 - 92 })
  const timebar = timeBar('timebar', 420)
  timebar.node.y = h / 2 - 126
  const veil = sprite('veil', { picture: 'battle/selectwin/veil', w: 3200, h: 1800 })
  return { title, desc, timebar, veil, box: panel(name, { w, h, ...props }) }
}
