import { type Node, node } from '#engine'
import { MarqueeInfoCtrl } from './MarqueeInfoCtrl'

/** Where announcements wander by. Without a size it takes no touches. */
export function marquee(x = 0): Node {
  const made = node('marqueeinfo', { x })
  made.add(MarqueeInfoCtrl)
  return made
}
