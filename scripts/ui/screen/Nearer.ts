import { Align, designHeight, view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** In windows higher than the design everything in it comes nearer, instead of leaving the middle empty. */
export class Nearer extends FitsScreen {
  most = 1.2
  /** As large as what it lies in, instead of the screen. */
  inParent = false

  protected override fit(): void {
    const { node } = this
    node.scale = Math.min(this.most, view.height / designHeight)
    const room = (this.inParent && node.parent) || view
    node.width = room.width / node.scale
    node.height = room.height / node.scale
    Align.applyBelow(node)
  }
}
