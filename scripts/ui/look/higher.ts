// What parts do in windows that are higher or longer than the design. Whole pages hang: see `hang`.
import { Align, Component, designHeight, type Fields, type Kid, Layout, type Node, node } from '#engine'
import { Across } from '#ui/screen/Across'
import { Cover } from '#ui/screen/Cover'
import { ReachDown } from '#ui/screen/ReachDown'

export const nodeOf = (part: Node | Component): Node => (part instanceof Component ? part.node : part)

/** Keeps a part's distance to the lower edge of what it lies in, which the design has at `edge`. */
export function atFoot<P extends Node | Component>(part: P, edge = -designHeight / 2): P {
  const held = nodeOf(part)
  const align = held.get(Align) ?? held.add(Align)
  if (align.bottom !== null) return part
  align.standsOnPoint = held.height === 0 || held.get(Layout) !== null
  align.bottom = held.y - edge - (align.standsOnPoint ? 0 : held.anchorY * held.height)
  return part
}

/** Whoever stands around `x` in a page that hangs; larger in higher windows, as the ground behind him is. */
export function standing(name: string, x: number, kids: Kid[], h = designHeight): Node {
  const made = node(name, { x }, ...kids)
  made.add(Align, { centerY: 0 })
  made.add(Cover, { w: Number.POSITIVE_INFINITY, h })
  return made
}

/** Clouds and grounds that reach both edges of a screen, however long it is. */
export function across<P extends Node | Component>(part: P): P {
  nodeOf(part).add(Across)
  return part
}

/** In higher windows a part goes down by this share of the room below. */
export function sink<P extends Node | Component>(part: P, share: number): P {
  nodeOf(part).add(ReachDown, { upper: share, lower: share })
  return part
}

/**
 * A panel that goes on to the lower edge of higher windows: its head stays as it is, what is stretched grows with it, and
 * the feet stand at its lower edge. Panels below each other share the room: `reach` is by how much of it their edges go down.
 */
export function tall<P extends Node | Component>(
  part: P,
  stretched: readonly (Node | Component)[],
  feet: readonly (Node | Component)[] = [],
  reach: Fields<ReachDown> = {},
): P {
  const panel = nodeOf(part)
  const { height } = panel
  // What lies in it hangs at the upper edge then.
  const rise = (1 - panel.anchorY) * height
  panel.anchorY = 1
  panel.y += rise
  for (const kid of panel.children) kid.y -= rise
  for (const each of stretched.map(nodeOf)) {
    const lower = each.y - each.anchorY * each.height
    each.add(Align, { top: -lower - each.height, bottom: lower + height })
  }
  for (const each of feet) atFoot(each, -height)
  panel.add(ReachDown, reach)
  return part
}
