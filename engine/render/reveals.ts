import type { Container } from 'pixi.js'
import { input } from '#engine/input'
import { loop } from '#engine/loop'
import type { Node } from '#engine/nodes/node'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import { Sprite } from '#engine/ui/sprite'
import { isClear } from './drawing/isClear'
import { View } from './drawing/view'

/** Where no picture has come for so long, the player sees what there is. */
const patienceMs = 5000

/** Where a node's area lies in its parent: its middle and its size. */
function areaOf({ x, y, width, height, anchorX, anchorY, scaleX, scaleY }: Node) {
  const [w, h] = [width * scaleX, height * scaleY]
  return { x: x + (0.5 - anchorX) * w, y: y + (0.5 - anchorY) * h, w: Math.abs(w), h: Math.abs(h) }
}

/** Whether a sibling lies on the plate; what is on its edge does too. */
function carries(plate: View, sibling: View): boolean {
  if (plate.parent !== sibling.parent) return false
  const [under, on] = [areaOf(plate.node), areaOf(sibling.node)]
  if (on.w > under.w || on.h > under.h) return false
  if (Math.abs(on.x - under.x) > under.w / 2 || Math.abs(on.y - under.y) > under.h / 2) return false
  const { children } = plate.parent!
  return children.indexOf(plate) < children.indexOf(sibling)
}

/** What comes so soon after a tap is its answer. */
const answerSeconds = 0.5

/** No part waits for the lights round it. */
const isLight = ({ node }: View) => !!node.get(Sprite)?.light

/** A scene or window; all else is a part of one. */
const isPlace = ({ node }: View) => !!node.get(RevealWhenPainted)

/**
 * Decides what may be seen yet: what appears together is seen together. Until a scene or window is whole the screen keeps
 * its last picture, and again when a tap has changed a window; any other part that comes later is hidden until it is
 * whole, with what lies on it.
 */
export class Reveals {
  /** What nobody has seen yet, and the step in which it came. */
  private readonly coming = new Map<View, number>()
  /** Scenes and windows that have been seen. */
  private readonly seen = new WeakSet<Node>()
  /** Views without their picture. */
  private readonly gaps = new Set<View>()
  /** When a picture came or was wanted last. The first one of all takes its time: its painters have to come, too. */
  private lastChange = Number.POSITIVE_INFINITY
  private hidden = new Set<View>()
  /** What has appeared since the last picture. */
  private readonly unseen = new Set<Node>()
  /** Texts of what is coming that still have to be written. */
  readonly unwritten = new Set<View>()

  /** Whenever the view is shown, after what holds it. */
  appear(view: View): void {
    this.unseen.add(view.node)
    this.come(view)
  }

  /** It has to be whole before it is seen. */
  come(view: View): void {
    if (isPlace(view)) {
      this.want()
      this.coming.set(view, loop.frame)
    } else if (!this.isComing(view)) this.coming.set(this.answering(view) ?? view, 0)
  }

  /** It is hidden, and comes anew when it is shown again. */
  leave(view: View): void {
    this.coming.delete(view)
    this.seen.delete(view.node)
  }

  /** Whenever the view is drawn: whether it shows nothing yet, or what it showed before. */
  mark(view: View, isMissing: boolean, isStale = false): void {
    const isGap = this.gaps.has(view)
    // A new face belongs to new words.
    if (!isMissing && !(isStale && (isGap || this.answering(view)))) {
      if (this.gaps.delete(view)) this.lastChange = performance.now()
    } else if (!isGap) {
      this.gaps.add(view)
      this.want()
      this.come(view)
    }
  }

  /** The window that a tap has changed, by what has just come in it; a slow server may fill it much later. */
  private answering(part: View): View | null {
    let place: Container | null = part
    while (place instanceof View && !isPlace(place)) place = place.parent
    if (!(place instanceof View) || place.node.need(RevealWhenPainted).isRunning) return null
    return this.coming.has(place) || loop.time <= input.tappedAt + answerSeconds ? place : null
  }

  private want(): void {
    this.lastChange = Math.max(this.lastChange, performance.now())
  }

  forget(view: View): void {
    this.unseen.delete(view.node)
    for (const views of [this.coming, this.gaps, this.hidden, this.unwritten]) views.delete(view)
  }

  private get isPatient(): boolean {
    return performance.now() - this.lastChange < patienceMs
  }

  /** What is still waited for. Words always come: the page writes them itself. */
  private get late(): View[] {
    return [...(this.isPatient ? this.gaps : []), ...this.unwritten]
  }

  /** Whether it belongs to what nobody has seen yet. */
  isComing(view: View): boolean {
    if (this.coming.size === 0) return false
    let above: Container | null = view
    while (above && !this.coming.has(above as View)) above = above.parent
    return !!above
  }

  /** Whether the screen shows the node, or would if it lay in sight. A window that a tap has changed takes the next one. */
  shows(node: Node): boolean {
    const hidden = new Set([...this.hidden].map(view => view.node))
    for (let above: Node | null = node; above; above = above.parent) {
      if (this.unseen.has(above) || hidden.has(above) || (above.get(RevealWhenPainted) && !this.seen.has(above)))
        return false
    }
    return true
  }

  /** What is coming and lacks one of these, unless that is to appear only later. */
  private lacking(late: readonly View[]): Set<View> {
    const lacking = new Set<View>()
    for (const view of late) {
      for (let above: Container | null = view; above?.visible && above.alpha > 0; above = above.parent) {
        if (this.coming.has(above as View)) lacking.add(above as View)
      }
    }
    return lacking
  }

  /** Once per frame: whether the last picture stays. */
  holds(): boolean {
    const places = [...this.coming.keys()].filter(view => isPlace(view) && isClear(view))
    if (places.length === 0) return false
    const lacking = this.lacking(this.late.filter(view => !view.masked))
    // Much of a window fills itself a step later.
    for (const view of places) if (this.coming.get(view) === loop.frame) lacking.add(view)
    // What has to be answered in time does not wait for what lies behind it.
    const canAnswer = places.some(view => view.node.need(RevealWhenPainted).isTimed && !lacking.has(view))
    return !canAnswer && places.some(view => lacking.has(view))
  }

  /** What the player sees although something is missing does not wait for that again when he taps there. */
  private giveUp(): void {
    if (this.isPatient) return
    for (const view of this.gaps) if (!view.masked && this.lacking([view]).size > 0) this.gaps.delete(view)
  }

  /** Once per frame that is to be seen; answers whether anything came into sight. */
  settle(): boolean {
    this.unseen.clear()
    if (this.coming.size + this.hidden.size === 0) return false
    this.giveUp()
    const before = this.hidden
    const lacking = this.lacking(this.late.filter(view => !isLight(view)))
    this.hidden = new Set()
    for (const view of this.coming.keys()) {
      const isLate = lacking.has(view) || [...this.hidden].some(plate => carries(plate, view))
      if (isLate && !isPlace(view)) this.hidden.add(view)
      else {
        this.seen.add(view.node)
        this.coming.delete(view)
      }
    }
    for (const view of this.hidden) view.rest(true)
    const whole = [...before].filter(view => !this.hidden.has(view))
    for (const view of whole) view.rest(false)
    return whole.length > 0
  }
}
