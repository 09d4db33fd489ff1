import { Mask, node, richText } from '#engine'
import { RichtextComp } from '#ui/controls/RichtextComp'

/** A window for a line that is longer than itself. */
export function marqueeText(w: number) {
  const content = richText('words', { size: 20, outline: 2, anchorX: 0 })
  content.node.add(RichtextComp)
  const mask = node('window', { w, h: 44, anchorX: 0 }, content)
  mask.add(Mask)
  return { mask, content }
}
