import { assets } from '#engine/assets/assets'
import { Change } from '#engine/nodes/changes'
import type { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import type { Atlas } from '#engine/render/painting/atlas'
import { InlinePictures } from '#engine/render/painting/inlinePictures'
import type { PaintWorkers } from '#engine/render/painting/paintWorkers'
import { Pictures } from '#engine/render/painting/pictures'
import { sizeOf } from '#engine/render/painting/sizes'
import { Texts } from '#engine/render/painting/texts'
import { Reveals } from '#engine/render/reveals'
import { Label } from '#engine/ui/label'
import { Opacity } from '#engine/ui/opacity'
import type { View } from './view'
import { type Drawer, drawers, drawOpacity } from './views'

/** For texts that nobody sees yet; in between painters get their next pictures. */
const writingSliceMs = 30
/** A frame that is drawn rather takes so long than to lack a part because of its words. */
const lastWritingMs = 100
/** The browser paints letters only when they are copied to their page. */
const textsPerCopy = 12

/** Draws the components of a node into its view. */
export class Looks {
  /** real pixels of a design unit */
  scale = 0
  /** a picture came since the last drawn frame */
  changed = false
  readonly pictures: Pictures
  readonly texts: Texts
  readonly reveals = new Reveals()
  readonly inline: InlinePictures
  /** Fog stands still in its node's space while the screen moves under it. */
  readonly fogs = new Map<View, () => void>()
  private readonly found = new Map<unknown, Drawer | null>()

  constructor(atlas: Atlas, workers: PaintWorkers | null) {
    this.pictures = new Pictures(atlas, workers, view => {
      this.draw(view)
      this.changed ||= !view.masked
    })
    this.texts = new Texts(atlas)
    this.inline = new InlinePictures(workers, () => {
      for (const view of this.texts.finish()) this.reveals.mark(view, false)
      this.changed = true
    })
    assets.sweepers.add(held => this.pictures.sweep(held))
  }

  draw(view: View): void {
    view.zoom ||= zoomOf(view.node)
    for (const component of view.node.components) this.drawerOf(component)?.(view, component, this)
  }

  /** Painters get their work before the letters of a new window are written. */
  drawInTurn(view: View): void {
    if (view.node.get(Label) && this.reveals.isComing(view)) this.reveals.unwritten.add(view)
    else this.draw(view)
  }

  private writeUnseen(milliseconds: number): void {
    const { unwritten } = this.reveals
    const end = performance.now() + milliseconds
    for (const view of unwritten) {
      unwritten.delete(view)
      if (view.node.shown) this.draw(view)
      else view.missed |= Change.look
      if (this.texts.waiting >= textsPerCopy) this.texts.flush()
      if (performance.now() > end) return
    }
  }

  /** When nothing else has changed. */
  fade(view: View): void {
    const opacity = view.node.get(Opacity)
    if (opacity) drawOpacity(view, opacity)
  }

  forget(view: View): void {
    view.hold(null)
    if (view.effects?.length) {
      view.mask = null
      view.filters = []
    }
    while (view.extras.length > 0) view.setExtra(view.extras[0]!, null)
    this.fogs.delete(view)
    this.reveals.forget(view)
  }

  /** No picture is missing. */
  get complete(): boolean {
    return this.pictures.awaited === 0
  }

  /** Once per frame. */
  work(): void {
    this.pictures.work()
    this.writeUnseen(writingSliceMs)
  }

  /** Before a frame is drawn. */
  finish(): void {
    this.writeUnseen(lastWritingMs)
    this.texts.flush()
    for (const place of this.fogs.values()) place()
    if (this.reveals.settle()) this.changed = true
  }

  repaint(): void {
    this.pictures.repaint()
    this.texts.repaint()
  }

  private drawerOf(component: Component): Drawer | null {
    const type = component.constructor
    let drawer = this.found.get(type)
    if (drawer === undefined) {
      drawer = drawers.find(([kind]) => component instanceof kind)?.[1] ?? null
      this.found.set(type, drawer)
    }
    return drawer
  }
}

/** What grows out of nothing will have its full size soon. */
const minGrownZoom = 0.2

function zoomOf(node: Node): number {
  let zoom = 1
  for (let above: Node | null = node; above; above = above.parent) zoom *= sizeOf(above)
  return zoom > minGrownZoom ? zoom : 1
}
