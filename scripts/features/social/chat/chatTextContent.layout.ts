/*
 * Builds the text of a message over a ground without a picture; the view on the root receives both
 * parts.
 */
import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { ChatTextContent } from './ChatTextContent'

export default () => {
  const ndTextBg = sprite('ground')
  const lbText = label('text', { size: 20, lineHeight: 28, color: color.text, align: 'left' })
  const root = node('chatTextContent', {}, ndTextBg, lbText)
  root.add(ChatTextContent, { lbText, ndTextBg })
  return root
}
