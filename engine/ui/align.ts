import { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { view } from '#engine/scenes'

/** Keeps distances to the parent's sides or middle: when first shown, when the window changes, and on `apply`. */
export class Align extends Component {
  left: number | null = null
  right: number | null = null
  top: number | null = null
  bottom: number | null = null
  centerX: number | null = null
  centerY: number | null = null
  /** The left or the right distance is that of the node's own point: its width may follow its text. */
  byPoint = false
  /** So is the lower distance: its height follows what it will hold. */
  standsOnPoint = false

  /** All that is aligned somewhere below a node, from the outside in. */
  static applyBelow(node: Node): void {
    for (const child of node.children) {
      const align = child.get(Align)
      if (align?.enabled) align.apply()
      Align.applyBelow(child)
    }
  }

  override onLoad(): void {
    view.on('resize', this.resize, this)
    if (this.enabled) this.apply()
  }

  /** Both sides given: the node is stretched. */
  apply(): void {
    const { node, left, right, top, bottom, centerX, centerY, byPoint, standsOnPoint } = this
    const { parent } = node
    if (!parent) return
    const { width, height } = parent
    const parentLeft = -parent.anchorX * width
    const parentBottom = -parent.anchorY * height
    const isWide = left !== null && right !== null
    const isHigh = top !== null && bottom !== null
    if (isWide) node.width = width - left - right
    if (isHigh) node.height = height - top - bottom
    // Windows are stretched while they grow in: their place is that of the full size.
    const w = byPoint ? 0 : node.width * (isWide ? 1 : Math.abs(node.scaleX))
    const h = node.height * (isHigh ? 1 : Math.abs(node.scaleY))
    if (left !== null) node.x = parentLeft + left + node.anchorX * w
    else if (right !== null) node.x = parentLeft + width - right - (1 - node.anchorX) * w
    else if (centerX !== null) node.x = parentLeft + width / 2 + centerX + (node.anchorX - 0.5) * w
    if (bottom !== null) node.y = parentBottom + bottom + (standsOnPoint ? 0 : node.anchorY * h)
    else if (top !== null) node.y = parentBottom + height - top - (1 - node.anchorY) * h
    else if (centerY !== null) node.y = parentBottom + height / 2 + centerY + (node.anchorY - 0.5) * h
  }

  private resize(): void {
    if (this.enabled) this.apply()
  }
}
