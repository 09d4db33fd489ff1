/*
 * Builds a text tip whose content hangs from its upper left corner and wraps at 360. The content
 * passes through `enlarge` before the tip is built with it.
 */
import { richText } from '#engine'
import { CommonTips } from '#ui/tips/CommonTips'
import { color } from '../common/_look'
import { enlarge, tip } from './_tip'

export default () => {
  const content = richText('text', {
    size: 17,
    lineHeight: 27,
    maxWidth: 360,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: 15,
    y: -8,
  })
  enlarge(content)
  const root = tip('CommonTips', { w: 200, h: 44 }, content)
  root.add(CommonTips, { content })
  return root
}
