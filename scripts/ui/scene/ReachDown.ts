import { Align } from '#engine'
import { FitsScreen } from './FitsScreen'
import { Hung } from './Hung'

/** A part that ends at the design's lower edge goes on to that of a higher window. */
export class ReachDown extends FitsScreen {
  private more = 0

  protected override fit(): void {
    const { node } = this
    // What is held by the foot of the screen is there already.
    const isAtFoot = (node.get(Align)?.bottom ?? null) !== null
    const more = isAtFoot ? 0 : Hung.roomBelow(node)
    const step = more - this.more
    this.more = more
    node.height += step
    node.y -= step * (1 - node.anchorY)
    Align.applyBelow(node)
  }
}
