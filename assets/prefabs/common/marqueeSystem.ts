/*
 * Builds a marquee strip: a background picture, a text window on it and the component that
 * receives both the window and its text.
 */
import { sprite } from '#engine'
import { MarqueeSystemInfoItem } from '#features/social/marquee/MarqueeSystemInfoItem'
import { marqueeText } from './_marqueeText'

export default () => {
  const { mask, content } = marqueeText(620)
  const root = sprite('marqueeSystem', { picture: 'lobby/marqueeSystem', w: 670, h: 44 }, mask).node
  // The window is anchored at its left edge, so minus half of 620 centres it and leaves 25 of the
  // strip on either side.
  mask.x = -310
  root.add(MarqueeSystemInfoItem, { mask, content })
  return root
}
