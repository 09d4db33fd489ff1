import { guard } from '#engine/events'
import type { Node } from './node'

/** Dirty flags: what changed on a node since it was drawn last. */
export const Change = {
  /** x, y, angle, scale */
  place: 1,
  /** its children: which, and their order */
  tree: 2,
  /** `node.shown` */
  shown: 4,
  /** its own or an inherited layer */
  layer: 8,
  /** width, height, anchor */
  size: 16,
  /** drawn fields of a component, or a component added */
  look: 32,
  /** its opacity */
  fade: 64,
  /** destroyed: its drawing can be freed */
  gone: 128,
} as const

const listedBit = 256
const allBits = 127
const urgent = Change.shown | Change.gone

export const newNode = allBits

let nodes: Node[] = []
let spare: Node[] = []

/**
 * Hidden nodes only collect their bits and enter the list when they are shown, so trees
 * built off the stage cost nothing here.
 */
export function markChanged(node: Node, bits: number): void {
  const before = node.changes
  node.changes = before | bits
  if (before & listedBit || !(node.shown || bits & urgent)) return
  node.changes |= listedBit
  nodes.push(node)
}

/**
 * The renderer's call, once per drawn frame: each changed node once, with its bits, in the
 * order in which they changed first (parents before children when a tree appears).
 */
export function takeChanges(visit: (node: Node, bits: number) => void): void {
  // Measured first: a size found out while drawing would ask for one more drawing.
  for (const node of nodes) node.settleSize()
  const list = nodes
  nodes = spare
  spare = list
  for (const node of list) {
    const bits = node.changes & ~listedBit
    node.changes = 0
    visit(node, bits)
  }
  list.length = 0
}

/** Layouts whose children changed: they arrange them before the next drawing at the latest. */
const unarranged = new Set<{ apply(): void }>()

export function arrangeLater(layout: { apply(): void }): void {
  unarranged.add(layout)
}

export function arrangeAll(): void {
  // An arranged row may grow and so upset the layout around it: that one is appended and visited too.
  for (const layout of unarranged) {
    guard(() => layout.apply())
    unarranged.delete(layout) // last, since arranging upsets the layout itself too
  }
}

/** In place of drawing. */
export function forgetChanges(): void {
  for (const node of nodes) node.changes = 0
  nodes.length = 0
}

export function forgetLayouts(): void {
  unarranged.clear()
}
