import { Align, type Node } from '#engine'
import { isNotchScreen } from '#ui/view/geometry'
import { FitsScreen } from './FitsScreen'

/** On long phones a camera or round corners cover the edges: what lies along them moves inwards. */
export class NotchScreenAdapter extends FitsScreen {
  /** These keep their margins. */
  notChangeNode: Node[] = []
  /** What is stretched between both edges moves less. */
  listLeft = 15
  listRight = 15
  normalLeft = 45
  normalRigth = 45
  /** Otherwise only what lies directly in a kept node moves, and nothing within it. */
  isDeep = true
  private aligns: Align[] = []
  private isMoved = false

  override onLoad(): void {
    this.aligns = this.alignsBelow(this.node)
    super.onLoad()
  }

  /** What lies in a part at one edge moves with it; a part with an adapter of its own sees to itself. */
  private alignsBelow(node: Node): Align[] {
    if (node !== this.node && node.get(NotchScreenAdapter)) return []
    const own = node.get(Align)
    const isKept = this.notChangeNode.includes(node)
    const moved = own?.enabled && !isKept ? [own] : []
    const isAtOneEdge = own && (own.left === null) !== (own.right === null)
    if (isAtOneEdge || !(this.isDeep || isKept)) return moved
    return [...moved, ...node.children.flatMap(child => this.alignsBelow(child))]
  }

  /** Adds to the margins: others may have changed them since. */
  protected override fit(): void {
    if (isNotchScreen() === this.isMoved) return
    this.isMoved = !this.isMoved
    const way = this.isMoved ? 1 : -1
    for (const align of this.aligns) {
      const { left, right } = align
      if (!align.alive || (left === null && right === null)) continue
      const isStretched = left !== null && right !== null
      if (left !== null) align.left = left + way * (isStretched ? this.listLeft : this.normalLeft)
      if (right !== null) align.right = right + way * (isStretched ? this.listRight : this.normalRigth)
      align.apply()
    }
  }
}
