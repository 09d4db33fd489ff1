import type { Container } from 'pixi.js'
import { loop } from '#engine/loop'
import type { Node } from '#engine/nodes/node'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import { isClear } from './drawing/isClear'
import type { View } from './drawing/view'

/** Where no picture has come for so long, the player sees what there is. */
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

/**
 * Decides what may be seen yet: what appears together is seen together. Until a scene or window is whole the screen keeps
 * its last picture; what comes later within them brings along what lies on it.
 */
export class Reveals {
  /** Scenes and windows that nobody has seen yet, and the step in which they came. */
  private readonly coming = new Map<View, number>()
  private readonly seen = new WeakSet<Node>()
  /** Views without their picture, and whether words and signs lie on it. */
  private readonly gaps = new Map<View, boolean>()
  /** When a picture came or was wanted last. The first one of all takes its time: its painters have to come, too. */
  private lastChange = Number.POSITIVE_INFINITY
  /** What waits for its plate, and the plates. */
  private hidden = new Set<View>()
  /** Texts of what is coming that still have to be written. */
  readonly unwritten = new Set<View>()

  /** Whenever a scene or window is shown. */
  come(view: View): void {
    this.coming.set(view, loop.frame)
    this.want()
  }

  /** It is hidden, and comes anew when it is shown again. */
  leave(view: View): void {
    this.coming.delete(view)
    this.seen.delete(view.node)
  }

  /** Whenever the view is drawn: whether it lacks its picture, and whether things lie on that. */
  mark(view: View, isMissing: boolean, isPlate = false): void {
    if (!isMissing && this.gaps.delete(view)) this.lastChange = performance.now()
    if (isMissing && !this.gaps.has(view)) this.want()
    if (isMissing) this.gaps.set(view, this.gaps.get(view) ?? isPlate)
  }

  private want(): void {
    this.lastChange = Math.max(this.lastChange, performance.now())
  }

  forget(view: View): void {
    for (const views of [this.coming, this.gaps, this.hidden, this.unwritten]) views.delete(view)
  }

  private get isPatient(): boolean {
    return performance.now() - this.lastChange < patienceMs
  }

  private placeOf(view: View): View | null {
    let above: Container | null = view
    while (above && !this.coming.has(above as View)) above = above.parent
    return above as View | null
  }

  isComing(view: View): boolean {
    return this.coming.size > 0 && !!this.placeOf(view)
  }

  /** Whether the screen shows the node, or would if it lay in sight. */
  shows(node: Node): boolean {
    const hidden = new Set([...this.hidden].map(view => view.node))
    for (let above: Node | null = node; above; above = above.parent) {
      if (hidden.has(above) || (above.get(RevealWhenPainted) && !this.seen.has(above))) return false
    }
    return true
  }

  /** Once per frame: whether the last picture stays. */
  holds(): boolean {
    if (this.coming.size === 0) return false
    const late = [...this.gaps.keys()].filter(view => !view.masked && isClear(view))
    const lacking = new Set([...late, ...this.unwritten].map(view => this.placeOf(view)))
    // Much of a window fills itself a step later.
    for (const [view, step] of this.coming) if (step === loop.frame) lacking.add(view)
    const places = [...this.coming.keys()]
    // What has to be answered in time does not wait for what lies behind it.
    const canAnswer = places.some(view => view.node.need(RevealWhenPainted).isTimed && !lacking.has(view))
    return this.isPatient && !canAnswer && places.some(view => lacking.has(view))
  }

  /** Once per frame that is to be seen; answers whether anything came into sight. */
  settle(): boolean {
    for (const { node } of this.coming.keys()) this.seen.add(node)
    this.coming.clear()
    if (this.gaps.size + this.hidden.size === 0) return false
    const before = this.hidden
    // What is seen then stays, though one more picture may come.
    if (!this.isPatient) for (const view of this.gaps.keys()) this.gaps.set(view, false)
    this.hidden = this.find()
    for (const view of this.hidden) view.rest(true)
    const late = [...before].filter(view => !this.hidden.has(view))
    for (const view of late) view.rest(false)
    return late.length > 0
  }

  private find(): Set<View> {
    const found = new Set<View>()
    for (const [plate, isPlate] of this.gaps) {
      if (!isPlate || !plate.node.shown) continue
      found.add(plate)
      const beside = (plate.parent?.children ?? []) as View[]
      for (let i = beside.indexOf(plate) + 1; i < beside.length; i++) {
        if (carries(plate.node, beside[i]!.node)) found.add(beside[i]!)
      }
    }
    return found
  }
}
