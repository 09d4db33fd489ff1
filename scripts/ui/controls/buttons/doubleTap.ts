import { input, type Node, type Touch, view } from '#engine'

export const doubleTapSeconds = 0.3
/** The second tap of a thumb lands this near to the first. */
const samePlacePixels = 44

/** The second half of a double tap still means what has brought this node, not what lies there now. */
export function passOverSecondTap(node: Node): void {
  const { lastTap: first } = input
  if (!first) return
  const pass = (touch: Touch) => {
    if (Math.hypot(touch.x - first.x, touch.y - first.y) > view.unitsOf(samePlacePixels)) return
    touch.useUp()
    touch.stop()
  }
  node.on('capture:touch-start', pass)
  // The game's own clock falls behind on a slow device, and the player would tap in vain.
  setTimeout(() => node.off('capture:touch-start', pass), doubleTapSeconds * 1000)
}
