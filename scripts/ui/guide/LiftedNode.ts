import { Align, Node } from '#engine'

/** A node that stands above an overlay for a while, where it stood before. An empty one keeps its place meanwhile. */
export class LiftedNode {
  readonly place = new Node('place')
  /** Stands in for the parent, so that the node keeps its own position and size. */
  private readonly stand = new Node('lifted')

  constructor(
    readonly node: Node,
    private readonly parent: Node,
    private readonly overlay: Node,
    index: number,
  ) {
    const { x, y, width, height, anchorX, anchorY, scaleX, scaleY, angle } = node
    Object.assign(this.place, { x, y, width, height, anchorX, anchorY, scaleX, scaleY, angle })
    parent.addChild(this.place, node.index)
    overlay.addChild(this.stand, index)
    this.follow()
    this.stand.addChild(node)
  }

  /** The parent may move, or grow with its window. */
  follow(): void {
    const { node, parent, overlay, stand } = this
    const { width, height, anchorX, anchorY } = parent
    const isResized = node.parent === stand && (stand.width !== width || stand.height !== height)
    const { x, y } = overlay.pointFrom(parent, 0, 0)
    const unit = overlay.pointFrom(parent, 1, 1)
    Object.assign(stand, { width, height, anchorX, anchorY, x, y, scaleX: unit.x - x, scaleY: unit.y - y })
    if (isResized) this.align()
  }

  /** Its distances are those to the parent's sides, which the stand has only now. */
  private align(): void {
    const { node, place } = this
    const align = node.get(Align)
    if (!align?.enabled) return
    align.apply()
    const { x, y, width, height } = node
    Object.assign(place, { x, y, width, height })
  }

  putBack(): void {
    const { node, place, parent, stand } = this
    if (place.alive) {
      if (node.alive) parent.addChild(node, place.index)
      place.destroy()
    }
    // What is left goes the way of its parent.
    stand.destroy()
  }
}
