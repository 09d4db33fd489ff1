/*
 * Answers whether a point in the node's own space lies in a rectangle, an ellipse or a drawing,
 * with `inverted` turning the answer round.
 */
import { make } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'
import type { Drawing } from './drawing'

/** Shows and lets touch only what lies inside its shape, or with `inverted` outside. */
export class Mask extends drawn({ shape: 'rect' as 'rect' | 'ellipse' | Drawing, inverted: false }) {
  override lets(x: number, y: number): boolean {
    return this.holds(x, y) !== this.inverted
  }

  private holds(x: number, y: number): boolean {
    const { node, shape } = this
    if (typeof shape === 'object') {
      // The drawing may sit on another node and judges points in that node's space.
      const point = shape.node === node ? { x, y } : shape.node.pointFrom(node, x, y)
      return shape.covers(point.x, point.y)
    }
    // from -1 to 1 inside
    const across = (x / node.width + node.anchorX) * 2 - 1
    // At height 100 and anchor 0.5, y = 50 gives 1: the edge itself still counts as inside.
    const up = (y / node.height + node.anchorY) * 2 - 1
    return shape === 'rect' ? Math.abs(across) <= 1 && Math.abs(up) <= 1 : across ** 2 + up ** 2 <= 1
  }
}

export const mask = make(Mask)
