/*
 * Builds the VIP login card from an animation and a text, which init of MarqueeVipOnlineItem
 * fills.
 */
import { node, richText } from '#engine'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { MarqueeVipOnlineItem } from './MarqueeVipOnlineItem'

export default () => {
  const runSpine = node('card').add(RuntimeSpine)
  const content = richText('words', { size: 22, bold: true })
  const root = node('marqueeVipOnline', {}, runSpine, content)
  root.add(MarqueeVipOnlineItem, { runSpine, content })
  return root
}
