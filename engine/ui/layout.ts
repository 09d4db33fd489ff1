import { make } from '#engine/nodes/build'
import { arrangeLater } from '#engine/nodes/changes'
import { drawn } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { pictured } from './sprite'

/**
 * Puts its active children side by side, one below the other, or into a grid. Their place across the row or column is
 * their own, and so is their scale: a pressed button moves no neighbour.
 */
export class Layout extends drawn({
  dir: 'row' as 'row' | 'column' | 'grid',
  /** may be negative: the children overlap */
  gapX: 0,
  gapY: 0,
  pad: 0,
  /** of a grid; 0 as many as its width holds */
  columns: 0,
  /** from right to left, a column from below */
  reverse: false,
  /** The node takes the children's size. Across a row or column it does so until somebody sets another. */
  fit: true,
}) {
  private ownWidth = 0
  private ownHeight = 0

  /** Puts the children in their places now; else it happens before the next drawing. Switched off, it leaves them alone. */
  apply(): void {
    if (!this.enabled) return
    const { node, pad, gapX, gapY, reverse } = this
    const { width, height } = node
    const left = -node.anchorX * width
    const top = (1 - node.anchorY) * height
    const children = this.placed()
    if (this.dir === 'grid') {
      const { w, h, columns } = this.cells(children)
      children.forEach((child, i) => {
        const column = i % columns
        const x = pad + column * (w + gapX) + (w - child.width) / 2
        const y = pad + Math.floor(i / columns) * (h + gapY) + (h - child.height) / 2
        child.x = left + (reverse ? width - x - child.width : x) + child.anchorX * child.width
        child.y = top - y - (1 - child.anchorY) * child.height
      })
      return
    }
    let at = pad
    for (const child of children) {
      if (this.dir === 'row') {
        child.x = left + (reverse ? width - at - child.width : at) + child.anchorX * child.width
        at += child.width + gapX
      } else {
        child.y = top - (reverse ? height - at - child.height : at) - (1 - child.anchorY) * child.height
        at += child.height + gapY
      }
    }
  }

  override measure(): void {
    if (!this.fit || !this.enabled) return
    const { node, dir, pad, gapX, gapY } = this
    const children = this.placed()
    const count = children.length
    let width = 2 * pad
    let height = 2 * pad
    if (dir === 'grid') {
      const { w, h, columns } = this.cells(children)
      const rows = Math.ceil(count / columns)
      width += Math.max(0, columns * (w + gapX) - gapX)
      height += Math.max(0, rows * (h + gapY) - gapY)
    } else {
      const sum = (all: number, size: number) => all + size
      const widths = children.map(child => child.width)
      const heights = children.map(child => child.height)
      width += dir === 'row' ? widths.reduce(sum, Math.max(0, count - 1) * gapX) : Math.max(0, ...widths)
      height += dir === 'column' ? heights.reduce(sum, Math.max(0, count - 1) * gapY) : Math.max(0, ...heights)
    }
    if (dir === 'row' || (dir === 'grid' && this.columns > 0) || node.width === this.ownWidth) {
      this.ownWidth = width
      node.width = width
    }
    if (dir !== 'row' || node.height === this.ownHeight) {
      this.ownHeight = height
      node.height = height
    }
  }

  override onChildren(): void {
    if (!this.enabled) return
    arrangeLater(this)
    if (this.fit) this.resized()
  }

  override onResize(): void {
    if (this.enabled) arrangeLater(this)
  }

  protected override changed(): void {
    this.onChildren()
  }

  private placed(): Node[] {
    return this.node.children.filter(child => child.active)
  }

  private cells(children: Node[]): { w: number; h: number; columns: number } {
    const w = Math.max(0, ...children.map(child => child.width))
    const h = Math.max(0, ...children.map(child => child.height))
    const room = this.node.width - 2 * this.pad + this.gapX
    const fitting = this.columns || Math.floor((room + 0.01) / (w + this.gapX || 1))
    return { w, h, columns: Math.max(1, fitting) }
  }
}

export const layout = pictured(make(Layout))
