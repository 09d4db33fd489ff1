import { Container } from 'pixi.js'
import { Change, takeChanges } from '#engine/nodes/changes'
import type { Node } from '#engine/nodes/node'
import { sizeOf, sizeStep } from '#engine/render/painting/sizes'
import type { Looks } from './looks'
import { View } from './view'

const radians = Math.PI / 180
const treeBits = Change.tree | Change.shown | Change.layer

/** Copies what changed in the node tree into Pixi objects, one for each node that was ever shown. */
export class PixiTree {
  readonly world = new Container()
  private views = new Map<Node, View>()
  private mask = ~0
  private dirty = true
  /** Something came that the camera does not see: perhaps its whole tree is hidden. */
  private hides = false

  constructor(private readonly looks: Looks) {}

  /** Answers whether anything on the screen changed. */
  update(mask: number): boolean {
    if (mask !== this.mask) {
      // What was covered comes back with all that comes beside it.
      if (mask & ~this.mask) for (const view of this.world.children) this.looks.reveals.come(view as View)
      this.mask = mask
      this.maskAll()
      this.dirty = true
    }
    takeChanges(this.visit)
    if (this.hides) this.maskAll()
    const { dirty } = this
    this.dirty = false
    return dirty
  }

  private maskAll(): void {
    this.hides = false
    for (const view of this.world.children) this.applyMask(view as View)
  }

  /** Paints everything again: the fonts, the pixel scale or the context are new. */
  refresh(): void {
    this.dirty = true
    for (const view of this.views.values()) {
      if (view.node.shown) this.looks.draw(view)
      else view.missed |= Change.look
    }
  }

  /** Paints anew what came to rest in another size than it was painted for. */
  sharpen(): void {
    for (const view of this.world.children) this.compare(view as View, 1)
  }

  private compare(view: View, around: number): void {
    if (!view.visible || view.masked) return
    const zoom = around * sizeOf(view.node)
    const isOtherSize = sizeStep(zoom * view.stretch) !== sizeStep(view.zoom * view.stretch)
    if (view.renderPipeId && isOtherSize && zoom === view.lastZoom) {
      view.zoom = zoom
      this.looks.draw(view)
      this.dirty = true
    }
    view.lastZoom = zoom
    for (let i = view.extras.length; i < view.children.length; i++) this.compare(view.children[i] as View, zoom)
  }

  private visit = (node: Node, changed: number): void => {
    if (changed & Change.gone) {
      this.drop(node)
      return
    }
    if (!node.shown) {
      const view = this.views.get(node)
      if (!view) return
      view.missed |= changed
      view.visible = false
      this.looks.reveals.leave(view)
      this.dirty ||= !view.masked
      return
    }
    const view = this.views.get(node) ?? this.create(node)
    const bits = changed | view.missed
    view.missed = 0
    view.isAppearing = (bits & Change.shown) !== 0
    if (bits & Change.place) {
      view.position.set(node.x, -node.y)
      view.scale.set(node.scaleX, node.scaleY)
      view.rotation = -node.angle * radians
    }
    let redraw = (bits & (Change.look | Change.size)) !== 0
    if (bits & treeBits) {
      if (bits & Change.shown) this.show(view)
      if (bits & Change.tree) this.arrange(view)
      if (bits & (Change.layer | Change.shown)) redraw = this.assign(view) || redraw
    }
    if (redraw) this.looks.drawInTurn(view)
    else if (bits & Change.fade) this.looks.fade(view)
    this.dirty ||= !view.masked
  }

  private create(node: Node): View {
    const view = new View(node)
    this.views.set(node, view)
    return view
  }

  private show(view: View): void {
    const { parent } = view.node
    view.visible = true
    if (parent) {
      const above = this.views.get(parent)
      if (above && view.parent !== above) this.arrange(above)
    } else if (view.parent !== this.world) this.world.addChild(view)
    this.looks.reveals.appear(view)
  }

  /** Gives the view the children of its node, in their order; those never shown have none yet. */
  private arrange(view: View): void {
    const { children } = view
    const first = view.extras.length
    for (let i = children.length - 1; i >= first; i--) {
      if ((children[i] as View).node.parent !== view.node) view.removeChildAt(i)
    }
    let at = first
    for (const node of view.node.children) {
      const child = this.views.get(node) ?? (node.shown ? this.create(node) : null)
      if (!child) continue
      if (children[at] !== child) view.addChildAt(child, at)
      at++
    }
    this.dirty ||= !view.masked
  }

  /** Finds out whether the camera sees the node's layer; answers whether that is new. */
  private assign(view: View): boolean {
    const { node } = view
    // Windows and tips come and go: apart from the scene, they do not make it build its batches anew.
    if (node.parent && !node.parent.parent && node.layer !== node.parent.layer) view.enableRenderGroup()
    const seen = (node.layer & this.mask) !== 0
    const above = view.parent
    if (seen) {
      unmask(view)
      for (let tree = above; tree instanceof View && tree.masked; tree = tree.parent) unmask(tree)
    } else if (above instanceof View && above.masked) {
      view.masked = true
      view.renderable = false
    } else this.hides ||= !view.masked
    const draws = seen || view.masked
    const changed = view.inMask !== draws
    view.inMask = draws
    return changed
  }

  /** Hides whole trees that the camera does not see, so that they cost nothing. They are painted for when it does. */
  private applyMask(view: View): boolean {
    const own = (view.node.layer & this.mask) !== 0
    let seen = own
    for (let i = view.extras.length; i < view.children.length; i++) {
      if (this.applyMask(view.children[i] as View)) seen = true
    }
    view.masked = !seen
    view.renderable = seen
    const draws = own || !seen
    if (draws !== view.inMask) {
      view.inMask = draws
      this.looks.draw(view)
    }
    return seen
  }

  private drop(node: Node): void {
    const view = this.views.get(node)
    if (!view) return
    this.views.delete(node)
    this.looks.forget(view)
    this.dirty ||= !view.masked
    view.destroy()
  }
}

function unmask(view: View): void {
  view.masked = false
  view.renderable = true
}
