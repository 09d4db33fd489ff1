/*
 * Builds one animated sticker: the figure, a lock in its corner and a prompt on a plate, both
 * hidden at first. The root component receives these parts and the figure's RuntimeSpine.
 */
import { node, opacity, richText, Skeleton, sprite } from '#engine'
import { DynamicEmojiComp } from '#features/social/stickers/DynamicEmojiComp'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

const size = { w: 126, h: 126 }

export default () => {
  // At 1.25 the figure measures 157.5, so it reaches 15.75 past the root on each side.
  const figure = node('figure', { ...size, scale: 1.25 })
  figure.add(Skeleton)
  const lockNode = sprite('lock', { picture: 'base/baseui/lock', scale: 0.5, x: 44, y: 44, active: false }).node
  const lockPrompt = richText('words', { size: 18 })
  const nodePrompt = opacity(
    'prompt',
    { active: false },
    sprite('plate', { picture: 'kit/tip', w: 190, h: 46 }),
    lockPrompt,
  )
  const root = node('dynamicEmoji', size, figure, lockNode, nodePrompt)
  root.add(DynamicEmojiComp, { emojiNode: figure.add(RuntimeSpine), lockNode, lockPrompt, nodePrompt })
  return root
}
