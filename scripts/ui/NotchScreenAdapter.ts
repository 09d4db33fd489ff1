/*
 * Moves aligned nodes inwards on notch screens. On load it gathers the enabled `Align`s of its
 * whole subtree with their original margins. `adapt` runs at once and on each resize and reckons
 * from those originals, so the offsets do not add up and are gone again when the screen has no
 * notch.
 */
import { Align, Component, type Node, register, view } from '#engine'
import { isNotchScreen } from './view/geometry'

interface Margins {
  align: Align
  left: number | null
  right: number | null
}

function alignsBelow(node: Node): Align[] {
  const own = node.get(Align)
  return [...(own ? [own] : []), ...node.children.flatMap(alignsBelow)]
}

/** On long phones a camera or round corners cover the edges: what lies along them moves inwards. */
export class NotchScreenAdapter extends Component {
  /** These keep their margins. */
  notChangeNode: Node[] = []
  /** What is stretched between both edges moves less. */
  listLeft = 15
  listRight = 15
  normalLeft = 45
  normalRigth = 45
  private margins: Margins[] = []

  override onLoad(): void {
    // `notChangeNode` spares just the listed nodes, not what lies below them.
    this.margins = alignsBelow(this.node)
      .filter(align => align.enabled && !this.notChangeNode.includes(align.node))
      .map(align => ({ align, left: align.left, right: align.right }))
    view.on('resize', this.adapt, this)
    this.adapt()
  }

  private adapt(): void {
    const inwards = isNotchScreen() ? 1 : 0
    for (const { align, left, right } of this.margins) {
      if (!align.alive || (left === null && right === null)) continue
      const isStretched = left !== null && right !== null
      // By default a left margin of 10 becomes 55 if only the left is held, but 25 if both sides
      // are.
      if (left !== null) align.left = left + inwards * (isStretched ? this.listLeft : this.normalLeft)
      if (right !== null) align.right = right + inwards * (isStretched ? this.listRight : this.normalRigth)
      align.apply()
    }
  }

  override onDestroy(): void {
    view.offAll(this)
  }
}
register('NotchScreenAdapter', NotchScreenAdapter)
