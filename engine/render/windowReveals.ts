import { clamp } from '#engine/clamp'
import type { Node } from '#engine/nodes/node'
import type { Camera } from '#engine/scenes'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import type { View } from './drawing/view'
import type { Pictures } from './painting/pictures'

/** A window waits for what can be tapped, its frames, digits and texts; where time is short, hardly. */
const maxWaitMs = 10_000
const maxBriefWaitMs = 400
const fadeMs = 130

const isBrief = ({ node }: View) => !!node.get(RevealWhenPainted)?.isBrief

/** Holds back new windows until their buttons are painted, then fades them in over what they cover. */
export class WindowReveals {
  private readonly closed = new Map<View, number>()
  private readonly fading = new Map<View, number>()
  /** Texts in closed windows that still have to be written. */
  readonly unwritten = new Set<View>()
  /** Windows that others replace, and all in them. */
  private readonly leaving = new Set<View>()
  /** What windows stand on comes with the first of them, or it would hide what there is to see until then. */
  private readonly grounds = new Set<View>()
  /** One that was seen has closed since the last drawing. */
  private hasClosed = false
  private last = 0
  private readonly opened = new WeakSet<Node>()
  private camera: Camera | null = null
  /** The layers that the camera shows, and those that it showed before a window came. */
  private mask = 0
  private former = 0

  constructor(private readonly pictures: Pictures) {}

  /** Once for each view. */
  close(view: View): void {
    if (this.closed.has(view) || this.opened.has(view.node)) return
    this.closed.set(view, performance.now())
    view.veil(0)
  }

  /** Whether the view is in a closed window whose texts can wait for their turn. */
  delays(view: View): boolean {
    if (this.closed.size === 0) return false
    for (let above = view.parent; above; above = above.parent) {
      if (this.closed.has(above as View)) return !isBrief(above as View)
    }
    return false
  }

  private isBare(view: View): boolean {
    return (this.unwritten.size > 0 && !isBrief(view)) || this.pictures.isBare(view)
  }

  /** A hidden window stays on the screen until the one that replaces it comes. */
  leave(view: View): void {
    if (this.isInHiddenWindow(view.node)) this.leaving.add(view)
    else view.visible = false
  }

  private isInHiddenWindow(node: Node): boolean {
    for (let above: Node | null = node; above; above = above.parent) {
      if (!above.shown && this.opened.has(above)) return true
    }
    return false
  }

  /** It is shown again, perhaps without all that was in it. */
  comeBack(view: View): void {
    if (this.leaving.has(view)) this.letGo()
    view.visible = true
  }

  private showsWindow({ children }: View): boolean {
    return children.some(child => child.visible && this.opened.has((child as View).node))
  }

  private stripGrounds(): void {
    const { closed, grounds } = this
    for (const { parent } of closed.keys()) if (parent) grounds.add(parent as View)
    for (const ground of grounds) {
      const isBare = closed.size > 0 && !this.showsWindow(ground)
      ground.strip(isBare)
      if (!isBare) grounds.delete(ground)
    }
  }

  private letGo(): void {
    for (const view of this.leaving) view.visible = false
    this.leaving.clear()
  }

  /** The layers to draw: what a window covers is all there is to see until that comes, though the camera leaves it out. */
  layersOf(camera: Camera): number {
    if (camera !== this.camera) this.former = 0
    this.camera = camera
    this.mask = camera.mask
    return this.mask | this.former
  }

  /** Another window takes the place of one that has closed: until it comes, the screen keeps the last picture. */
  get replaces(): boolean {
    return this.hasClosed && [...this.closed.keys()].some(view => !isBrief(view))
  }

  /** A window in which time runs can be used: it does not wait for what lies behind it. */
  get presses(): boolean {
    return [...this.closed.keys()].some(
      view => view.node.get(RevealWhenPainted)?.isBrief && !this.pictures.isBare(view),
    )
  }

  get open(): boolean {
    return this.closed.size + this.fading.size === 0
  }

  /** Whether the node is in a window that nobody sees yet. */
  hides(node: Node): boolean {
    for (let above: Node | null = node; above; above = above.parent) {
      if (above.get(RevealWhenPainted) && !this.opened.has(above)) return true
    }
    return false
  }

  /** A scene that comes into sight brings its windows along. */
  lift(): void {
    this.hasClosed = false
    for (const views of [this.closed, this.fading]) {
      for (const view of views.keys()) {
        if (this.isBare(view)) continue
        view.veil(1)
        views.delete(view)
        this.opened.add(view.node)
      }
    }
  }

  forget(view: View): void {
    this.hasClosed ||= view.visible && this.opened.has(view.node)
    this.closed.delete(view)
    this.fading.delete(view)
    this.leaving.delete(view)
    this.unwritten.delete(view)
    this.grounds.delete(view)
  }

  /** Once per drawn frame; answers whether anything changed. */
  work(): boolean {
    const now = performance.now()
    for (const [view, since] of this.closed) {
      const waits = now - since
      if (waits < (isBrief(view) ? maxBriefWaitMs : maxWaitMs) && this.isBare(view)) continue
      this.closed.delete(view)
      this.opened.add(view.node)
      // At once where frames take longer than this, and where what lies behind was not to be seen.
      this.fading.set(view, this.hasClosed ? Number.NEGATIVE_INFINITY : this.last)
    }
    this.last = now
    this.stripGrounds()
    const changes = this.fading.size + this.leaving.size > 0
    if (this.open) this.former = this.mask
    // Through most windows one sees what lies behind them.
    if (this.closed.size === 0) {
      this.letGo()
      this.hasClosed = false
    }
    for (const [view, since] of this.fading) {
      const share = (now - since) / fadeMs
      view.veil(clamp(share, 0, 1))
      if (share >= 1) this.fading.delete(view)
    }
    return changes
  }
}
