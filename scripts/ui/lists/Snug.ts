import { Align, Component, type Node } from '#engine'
import type { ListViewCtrl } from './ListViewCtrl'

/** Makes a dialog no higher than what its list holds. */
export class Snug extends Component {
  panel!: Node
  list!: ListViewCtrl
  /** What hangs on the upper edge. */
  above: Node[] = []
  /** What stands on the lower edge. */
  below: Node[] = []
  /** The list keeps this height. */
  least = 0
  private most = 0
  private lost = 0

  override start(): void {
    this.most = this.list.scrollView.view.height
    this.update()
  }

  override update(): void {
    const { list, panel, most, least } = this
    if (list.items.length === 0) return
    const lost = Math.max(0, most - Math.max(least, list.viewHeight))
    const step = lost - this.lost
    if (step === 0) return
    this.lost = lost
    panel.height -= step
    list.node.height -= step
    Align.applyBelow(list.node)
    for (const node of this.above) node.y -= step / 2
    for (const node of this.below) node.y += step / 2
    list.scrollToTop()
  }
}
