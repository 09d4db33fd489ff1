/*
 * Builds a tip around one rich text, wrapped at 360 and anchored at its top left, and hands that
 * text to CommonTips on the root.
 */
import { richText } from '#engine'
import { color } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { tip } from '#ui/look/tip'
import { CommonTips } from './CommonTips'

export default () => {
  const content = richText('text', {
    size: 17,
    lineHeight: 31,
    maxWidth: 360,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: 15,
    y: -5,
  })
  enlarge(content)
  const root = tip('CommonTips', { w: 200, h: 44 }, content)
  root.add(CommonTips, { content })
  return root
}
