import { Align, Component, view } from '#engine'
import { Hung } from './Hung'

/** A part that ends at the design's lower edge goes on to that of a higher window. */
export class ReachDown extends Component {
  private more = 0

  override onLoad(): void {
    view.on('resize', this.fit, this)
    this.fit()
  }

  override onDestroy(): void {
    view.offAll(this)
  }

  private fit(): void {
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
