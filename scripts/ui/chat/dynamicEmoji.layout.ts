import { node, opacity, richText, Skeleton, sprite } from '#engine'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { DynamicEmojiComp } from './DynamicEmojiComp'

const size = { w: 126, h: 126 }

export default () => {
  const figure = node('figure', { ...size, scale: 1.25 })
  figure.add(Skeleton)
  const lock = sprite('picture', { picture: 'base/baseui/lock', color: 0x444444 })
  // As dark as the sticker, it shows on something light.
  const plate = sprite('plate', { picture: 'friends/light', color: 0xc6d3ee, w: 60, h: 60 })
  const lockNode = node('lock', { scale: 0.5, x: 60, y: 60, active: false }, plate, lock)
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
