// Where things are on a screen, and what of them is seen there.
import { type Node, Opacity, view } from '#engine'

/** In the world. */
export interface Box {
  left: number
  right: number
  bottom: number
  top: number
}

export function around(points: readonly { x: number; y: number }[]): Box {
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)]
  return { left: Math.min(...xs), right: Math.max(...xs), bottom: Math.min(...ys), top: Math.max(...ys) }
}

/** How far one reaches into the other; less than nothing while they lie apart. */
export const overlap = (a: Box, b: Box): number =>
  Math.min(a.right - b.left, b.right - a.left, a.top - b.bottom, b.top - a.bottom)

/** Pixels of the window that one of its units takes. */
export function scaleOf(node: Node): number {
  const [a, b] = [node.toWorld(0, 0), node.toWorld(0, 1)]
  return Math.hypot(b.x - a.x, b.y - a.y) * view.scale
}

/** A point of the node in the world, by shares of its size from the middle. */
export function pointOf(node: Node, right = 0, up = 0) {
  const { width, height, anchorX, anchorY } = node
  return node.toWorld((0.5 + right - anchorX) * width, (0.5 + up - anchorY) * height)
}

export const boxOf = (node: Node): Box => around([pointOf(node, -0.5, -0.5), pointOf(node, 0.5, 0.5)])

/** Neither outside the screen or a list there, nor transparent. */
export function isSeen(node: Node, right = 0, up = 0): boolean {
  const { x, y } = pointOf(node, right, up)
  if (Math.abs(x) > view.width / 2 || Math.abs(y) > view.height / 2) return false
  for (let part: Node | null = node; part; part = part.parent) {
    if (part.scaleX === 0 || (part.get(Opacity)?.value ?? 255) < 40) return false
    const local = part.toLocal(x, y)
    if (part.components.some(each => each.enabled && each.lets?.(local.x, local.y) === false)) return false
  }
  return true
}

/** What a list or the screen cuts off can be moved into sight. */
export const isWhole = (node: Node) => [-0.45, 0.45].every(share => isSeen(node, share) && isSeen(node, 0, share))

export function isWithin(node: Node | null, whole: Node): boolean {
  return node !== null && (node === whole || isWithin(node.parent, whole))
}

/** Rows of a list share one name. */
export const nameOf = (node: Node) => node.path.replace(/\d+/g, '#').split('/').slice(-3).join('/')
