/*
 * Builds a card animation with a line of bold words after it, and gives both to
 * MarqueeVipOnlineItem as its fields.
 */
import { node, richText } from '#engine'
import { MarqueeVipOnlineItem } from '#features/social/marquee/MarqueeVipOnlineItem'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

export default () => {
  const runSpine = node('card').add(RuntimeSpine)
  const content = richText('words', { size: 22, bold: true })
  const root = node('marqueeVipOnline', {}, runSpine, content)
  root.add(MarqueeVipOnlineItem, { runSpine, content })
  return root
}
