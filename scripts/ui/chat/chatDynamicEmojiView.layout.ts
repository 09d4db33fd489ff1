/*
 * Builds the sticker panel. Its origin is the lower left corner, so the list's centre lies half
 * the size away.
 */
import { Blocker, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { ChatDynamicEmojiView } from './ChatDynamicEmojiView'

const size = { w: 540, h: 420 }

export default () => {
  // Four tiles fit in a row: 4 * 126 + 3 * 2 = 510 of 516.
  const ctrl = listView(
    'stickers',
    { w: 516, h: 396, x: size.w / 2, y: size.h / 2 },
    { itemWidth: 126, itemHeight: 126, spacingx: 2, spacingy: 4 },
  )
  const root = sprite('chatDynamicEmojiView', { picture: 'kit/tip', ...size, anchorX: 0, anchorY: 0 }, ctrl).node
  // A touch beside the stickers leaves them open.
  root.add(Blocker)
  root.add(ChatDynamicEmojiView, { ctrl })
  return root
}
