/*
 * Builds the nodes of the bubble and hands them to `ChatBubbleView`, which fills and resizes them
 * later.
 */
import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ChatBubbleView } from './ChatBubbleView'

export default () => {
  // It grows downwards.
  const ground = sprite('ground', { w: 300, h: 100, anchorY: 1 }).node
  const chatLabel = label('words', { size: 19, lineHeight: 26, color: color.text, maxWidth: 230, align: 'left' })
  const sideSp = sprite('side', { w: 30, h: 30 })
  const stickerPlace = node('sticker', { x: -93, y: -62 })
  // The top of `ground` thus lies at 50; at its first height of 100 it ends at -50.
  const bubble = node('bubble', { y: 50 }, ground, chatLabel, sideSp)
  const root = node('chatBubbleView', { w: 300, h: 100 }, bubble, stickerPlace)
  root.add(ChatBubbleView, { bgImg: ground.add(RuntimeImg), chatLabel, sideSp, stickerPlace })
  return root
}
