/*
 * Builds the line for server announcements: a swinging sign and a 520 wide window that reaches
 * from -236 to 284.
 */
import { sprite } from '#engine'
import { MarqueeSystemInfoItem } from './MarqueeSystemInfoItem'
import { marqueeSign, marqueeText } from './marqueeText.pieces'

export default () => {
  const { mask, content } = marqueeText(520)
  const root = sprite(
    'marqueeSystem',
    { picture: 'lobby/marqueeSystem', w: 670, h: 44 },
    marqueeSign('guangbo', -262),
    mask,
  ).node
  mask.x = -236
  root.add(MarqueeSystemInfoItem, { mask, content })
  return root
}
