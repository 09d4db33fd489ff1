import { Mask, node, richText, Skeleton } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'

/** Swings while somebody speaks to everybody. */
export function marqueeSign(name: string, x: number) {
  const sign = node('sign', { x })
  sign.add(Skeleton, { path: `UI/xitongbobao/${name}/${name}` }).play('animation', { loop: true })
  return sign
}

/** A window for a line that is longer than itself. */
export function marqueeText(w: number) {
  const content = richText('words', { size: 20, outline: 2, anchorX: 0 })
  content.node.add(RichtextComp)
  const mask = node('window', { w, h: 44, anchorX: 0 }, content)
  mask.add(Mask)
  return { mask, content }
}
