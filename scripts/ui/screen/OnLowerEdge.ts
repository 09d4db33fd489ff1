import { view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** Stands on the lower edge of the window, wherever the layer ends on which it lies. */
export class OnLowerEdge extends FitsScreen {
  protected override fit(): void {
    const { node } = this
    node.y = node.parent?.toLocal(0, -view.height / 2).y ?? node.y
  }
}
