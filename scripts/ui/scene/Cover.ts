import { Component, view } from '#engine'

/** Grows a background until it covers the window, whatever its shape. */
export class Cover extends Component {
  /** What is painted; the design's height and more than its width. */
  w = 2000
  h = 900
  /** What lies there stays there. */
  focusX = 0

  override onLoad(): void {
    view.on('resize', this.fit, this)
    this.fit()
  }

  override onDestroy(): void {
    view.offAll(this)
  }

  private fit(): void {
    const scale = Math.max(1, view.width / this.w, view.height / this.h)
    this.node.scale = scale
    if (this.focusX) this.node.x = this.focusX * (1 - scale)
  }
}
