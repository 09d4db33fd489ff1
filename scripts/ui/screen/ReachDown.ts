import { Align } from '#engine'
import { FitsScreen } from './FitsScreen'
import { Hung } from './Hung'

/** A part that ends at the design's lower edge goes on to that of a higher window, or shares that room with others. */
export class ReachDown extends FitsScreen {
  /** By how much of the room below its upper and its lower edge go down: a part with the same for both only moves. */
  upper = 0
  lower = 1
  private more = 0

  protected override fit(): void {
    const { node } = this
    // What is held by the foot of the screen is there already.
    const isAtFoot = (node.get(Align)?.bottom ?? null) !== null
    const more = isAtFoot ? 0 : Hung.roomBelow(node)
    const step = more - this.more
    this.more = more
    node.height += (step * (this.lower - this.upper)) / node.scaleY
    node.y -= step * (this.upper * node.anchorY + this.lower * (1 - node.anchorY))
    Align.applyBelow(node)
  }
}
