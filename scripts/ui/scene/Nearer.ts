import { Align, DESIGN_HEIGHT, view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** In windows higher than the design everything in it comes nearer, instead of leaving the middle empty. */
export class Nearer extends FitsScreen {
  most = 1.2

  protected override fit(): void {
    const { node } = this
    node.scale = Math.min(this.most, view.height / DESIGN_HEIGHT)
    node.width = view.width / node.scale
    node.height = view.height / node.scale
    Align.applyBelow(node)
  }
}
