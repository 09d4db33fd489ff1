import { Align, Component, DESIGN_HEIGHT, view } from '#engine'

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
    const more = Math.max(0, (view.height - DESIGN_HEIGHT) / 2)
    const step = more - this.more
    this.more = more
    node.height += step
    node.y -= step * (1 - node.anchorY)
    Align.applyBelow(node)
  }
}
