import { Align, Component, DESIGN_HEIGHT, view } from '#engine'

/** In windows higher than the design everything in it comes nearer, instead of leaving the middle empty. */
export class Nearer extends Component {
  most = 1.2

  override onLoad(): void {
    view.on('resize', this.fit, this)
    this.fit()
  }

  override onDestroy(): void {
    view.offAll(this)
  }

  private fit(): void {
    const { node } = this
    node.scale = Math.min(this.most, view.height / DESIGN_HEIGHT)
    node.width = view.width / node.scale
    node.height = view.height / node.scale
    Align.applyBelow(node)
  }
}
