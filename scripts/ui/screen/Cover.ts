import { view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** Grows a background until it covers the window, whatever its shape. */
export class Cover extends FitsScreen {
  /** What is painted; the design's height and more than its width. */
  w = 2000
  h = 900
  /** What lies there stays there; without it the middle does, wherever it is. */
  focusX: number | null = null

  override fit(): void {
    // The side on which it lies has less to grow.
    const beside = Math.abs(this.focusX ?? 0)
    const wide = (view.width / 2 - beside) / (this.w / 2 - beside)
    const scale = Math.max(1, wide, view.height / this.h)
    this.node.scale = scale
    if (this.focusX !== null) this.node.x = this.focusX * (1 - scale)
  }
}
