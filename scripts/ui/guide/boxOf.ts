import type { Node } from '#engine'

/** A middle and a size. */
export interface Box {
  x: number
  y: number
  w: number
  h: number
}

/** Where a node is seen in the space of another one. */
export function boxOf(node: Node, space: Node): Box {
  const left = -node.anchorX * node.width
  const bottom = -node.anchorY * node.height
  const from = space.pointFrom(node, left, bottom)
  const to = space.pointFrom(node, left + node.width, bottom + node.height)
  return { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2, w: Math.abs(to.x - from.x), h: Math.abs(to.y - from.y) }
}
