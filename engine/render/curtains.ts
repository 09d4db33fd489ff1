import type { Node } from '#engine/nodes/node'
import type { View } from './drawing/view'
import type { Pictures } from './painting/pictures'

/** Milliseconds after which a window shows what it has, and for which it waits for frames and digits all the same. */
const patience = 400
const longest = 5000
const fade = 130
/** Pictures of what is hidden would be painted last. */
const barely = 0.005

/** Holds back new windows until their buttons are painted, then fades them in. */
export class Curtains {
  private readonly closed = new Map<View, number>()
  private readonly fading = new Map<View, number>()
  private last = 0
  private readonly known = new WeakSet<View>()

  constructor(private readonly pictures: Pictures) {}

  /** Once for each view. */
  close(view: View): void {
    if (this.known.has(view)) return
    this.known.add(view)
    this.closed.set(view, performance.now())
    view.veil(barely)
  }

  get open(): boolean {
    return this.closed.size + this.fading.size === 0
  }

  /** Whether the node is in a window that nobody sees yet. */
  hides(node: Node): boolean {
    const windows = [...this.closed.keys()].map(view => view.node)
    for (let above: Node | null = node; above; above = above.parent) if (windows.includes(above)) return true
    return false
  }

  /** A scene that comes into sight brings its windows along. */
  lift(): void {
    for (const views of [this.closed, this.fading]) {
      for (const view of views.keys()) {
        if (this.pictures.awaitsButtons(view)) continue
        view.veil(1)
        views.delete(view)
      }
    }
  }

  forget(view: View): void {
    this.closed.delete(view)
    this.fading.delete(view)
  }

  /** Once per drawn frame; answers whether anything changed. */
  work(): boolean {
    const now = performance.now()
    for (const [view, since] of this.closed) {
      const waits = now - since
      if (waits < patience ? this.pictures.awaitsButtons(view) : waits < longest && this.pictures.isBare(view)) continue
      this.closed.delete(view)
      this.fading.set(view, this.last) // at once where frames take longer than this
    }
    this.last = now
    const changes = this.fading.size > 0
    for (const [view, since] of this.fading) {
      const share = (now - since) / fade
      view.veil(Math.min(1, Math.max(barely, share)))
      if (share >= 1) this.fading.delete(view)
    }
    return changes
  }
}
