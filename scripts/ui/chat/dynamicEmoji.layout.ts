/*
 * Builds one sticker tile of figure, padlock and prompt. The last two start hidden;
 * `DynamicEmojiComp` decides when they show.
 */
import { node, opacity, richText, Skeleton, sprite } from '#engine'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { DynamicEmojiComp } from './DynamicEmojiComp'

/**
 * Equal to the item size of the list in `chatDynamicEmojiView`, so both must change together.
 */
const size = { w: 126, h: 126 }

export default () => {
  const figure = node('figure', { ...size, scale: 1.25 })
  figure.add(Skeleton)
  const lockNode = sprite('lock', { picture: 'kit/hint_padlock', w: 52, h: 52, active: false }).node
  const lockPrompt = richText('words', { size: 22 })
  const nodePrompt = opacity(
    'prompt',
    { active: false },
    sprite('plate', { picture: 'kit/tip', w: 166, h: 54 }),
    lockPrompt,
  )
  const root = node('dynamicEmoji', size, figure, lockNode, nodePrompt)
  root.add(DynamicEmojiComp, { emojiNode: figure.add(RuntimeSpine), lockNode, lockPrompt, nodePrompt })
  return root
}
