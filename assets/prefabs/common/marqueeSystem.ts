import { sprite } from '#engine'
import { MarqueeSystemInfoItem } from '#features/social/marquee/MarqueeSystemInfoItem'
import { marqueeText } from './_marqueeText'

export default () => {
  const { mask, content } = marqueeText(760)
  const root = sprite('marqueeSystem', { picture: 'lobby/marqueeSystem' }, mask).node
  mask.x = -380
  root.add(MarqueeSystemInfoItem, { mask, content })
  return root
}
