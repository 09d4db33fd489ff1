/*
 * Builds the sticker picker, a list of square tiles on a tip picture, and hands the list to
 * ChatDynamicEmojiView.
 */
import { sprite } from '#engine'
import { ChatDynamicEmojiView } from '#features/social/stickers/ChatDynamicEmojiView'
import { listView } from '../../common/_frames'

const size = { w: 540, h: 420 }

export default () => {
  // Four tiles of 126 with three gaps of 2 take 510 of the 516.
  const ctrl = listView('stickers', { w: 516, h: 396 }, { itemWidth: 126, itemHeight: 126, spacingx: 2, spacingy: 4 })
  const root = sprite('chatDynamicEmojiView', { picture: 'kit/tip', ...size }, ctrl).node
  root.add(ChatDynamicEmojiView, { ctrl })
  return root
}
