// What answers a finger, and how large it is for one.
import { Blocker, Button, input, type Node, view } from '#engine'
import { boxOf, isWithin, overlap, pointOf } from './places'

export const isTappable = (node: Node) => node.get(Button) !== null || (node.has('touch-end') && !node.get(Blocker))

/** Who would answer a tap there. */
function answers(x: number, y: number): Node | null {
  let node: Node | null = input.at(x, y)
  while (node && !isTappable(node)) node = node.parent
  return node
}

/** How far from there on, in one direction, the same node answers, or what lies in it. */
function reach(node: Node, x: number, y: number, dx: number, dy: number): number {
  const isIts = (far: number) => isWithin(answers(x + (dx * far) / view.scale, y + (dy * far) / view.scale), node)
  let [inside, outside] = [0, 48]
  if (isIts(outside)) return outside
  while (outside - inside > 0.5) {
    const middle = (inside + outside) / 2
    if (isIts(middle)) inside = middle
    else outside = middle
  }
  return (inside + outside) / 2
}

const grid = [0, -0.2, 0.2, -0.4, 0.4]

/** The sides of what answers a finger, in pixels, through the point of the node where it is largest. */
export function areaOf(node: Node, enough: number): [w: number, h: number] | null {
  let best: [number, number] | null = null
  let tries = 0
  for (const up of grid) {
    for (const right of grid) {
      const { x, y } = pointOf(node, right, up)
      if (Math.abs(x) > view.width / 2 || Math.abs(y) > view.height / 2 || !isWithin(answers(x, y), node)) continue
      const w = reach(node, x, y, 1, 0) + reach(node, x, y, -1, 0)
      const h = reach(node, x, y, 0, 1) + reach(node, x, y, 0, -1)
      if (!best || Math.min(w, h) > Math.min(...best)) best = [w, h]
      if (Math.min(w, h) >= enough || ++tries === 4) return best
    }
  }
  return best
}

/** Two states of a widget lie on each other until somebody fills it. */
export function isDoubled(node: Node): boolean {
  const others = node.parent?.children.filter(each => each !== node && each.shown && isTappable(each)) ?? []
  return others.some(each => overlap(boxOf(each), boxOf(node)) > 0)
}

/** Pixels between what is drawn of them; what lies on something is not beside it. */
export function distance(a: Node, b: Node): number {
  const [one, other] = [boxOf(a), boxOf(b)]
  const across = Math.max(one.left - other.right, other.left - one.right)
  const up = Math.max(one.bottom - other.top, other.bottom - one.top)
  if (Math.max(across, up) < 0) return Number.POSITIVE_INFINITY
  return Math.hypot(Math.max(across, 0), Math.max(up, 0)) * view.scale
}
