import type { Node } from '#engine/nodes/node'
import type { View } from './drawing/view'

/** Nobody has to do without words for longer because what they lie on is late. */
const patienceMs = 5000

/** Where a node's area lies in its parent: its middle and its size. */
function areaOf({ x, y, width, height, anchorX, anchorY, scaleX, scaleY }: Node) {
  const [w, h] = [width * scaleX, height * scaleY]
  return { x: x + (0.5 - anchorX) * w, y: y + (0.5 - anchorY) * h, w: Math.abs(w), h: Math.abs(h) }
}

/** Whether a sibling lies on the plate; what is on its edge does too. */
function carries(plate: Node, sibling: Node): boolean {
  const [under, on] = [areaOf(plate), areaOf(sibling)]
  if (on.w > under.w || on.h > under.h) return false
  return Math.abs(on.x - under.x) <= under.w / 2 && Math.abs(on.y - under.y) <= under.h / 2
}

/** What lies on a plate, in its node or later beside it, comes with the plate: nobody sees words on nothing. */
export class Plates {
  /** Those without a picture, and since when somebody looks at their place. */
  private readonly missing = new Map<View, number | null>()
  private hidden = new Set<View>()

  /** Whenever the view is drawn. */
  mark(view: View, isMissing: boolean): void {
    if (!isMissing) this.missing.delete(view)
    else if (!this.missing.has(view)) this.missing.set(view, null)
  }

  forget(view: View): void {
    this.missing.delete(view)
    this.hidden.delete(view)
  }

  /** Whether the node lies on a plate that is still to come. */
  hides(node: Node): boolean {
    if (this.hidden.size === 0) return false
    const hidden = new Set([...this.hidden].map(view => view.node))
    for (let above: Node | null = node; above; above = above.parent) if (hidden.has(above)) return true
    return false
  }

  /** Once per frame that is to be seen; answers whether anything came into sight. */
  work(): boolean {
    if (this.missing.size + this.hidden.size === 0) return false
    const before = this.hidden
    this.hidden = this.find(performance.now())
    for (const view of this.hidden) view.rest(true)
    let changes = false
    for (const view of before) {
      if (this.hidden.has(view)) continue
      view.rest(false)
      changes = true
    }
    return changes
  }

  private find(now: number): Set<View> {
    const found = new Set<View>()
    for (const [plate, since] of this.missing) {
      const { shown } = plate.node
      if (!shown || since === null) this.missing.set(plate, shown ? now : null)
      if (!shown || now - (since ?? now) > patienceMs) continue
      found.add(plate)
      const beside = (plate.parent?.children ?? []) as View[]
      for (let i = beside.indexOf(plate) + 1; i < beside.length; i++) {
        if (carries(plate.node, beside[i]!.node)) found.add(beside[i]!)
      }
    }
    return found
  }
}
