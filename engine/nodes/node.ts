import { freeLater } from '#engine/loop'
import { Change, markChanged, newNode } from './changes'
import { type Component, type Fields, registered, type Type } from './component'
import { Transform } from './transform'

type Kind<C> = abstract new () => C

/** The layer of a tree in which no node has one. */
export const sceneLayer = 1 << 25

const none: readonly Component[] = []
let lastId = 0

/** A node of the scene graph. Children count from its anchor point. */
export class Node extends Transform {
  readonly id = ++lastId
  /** own touch shape, in local coordinates */
  hits: ((x: number, y: number) => boolean) | null = null
  /** what the renderer has not seen yet, see changes.ts */
  changes: number = newNode
  /** those of its components that decide what below it can be touched */
  masks: readonly Component[] = none

  private _parent: Node | null = null
  private _children: Node[] = []
  private _components: Component[] = []
  private _width = 0
  private _height = 0
  private _anchorX = 0.5
  private _anchorY = 0.5
  private _layer = 0
  private _active = true
  private _shown = false
  private _alive = true
  private onStage = false
  private stale = false

  constructor(public name = '') {
    super()
  }

  override get parent(): Node | null {
    return this._parent
  }
  get children(): readonly Node[] {
    return this._children
  }
  get components(): readonly Component[] {
    return this._components
  }

  /** Always right: a stale text or layout measures itself first. */
  get width(): number {
    this.settleSize()
    return this._width
  }
  set width(v: number) {
    if (v === this.width) return
    this._width = v
    this.sizeChanged()
  }

  get height(): number {
    this.settleSize()
    return this._height
  }
  set height(v: number) {
    if (v === this.height) return
    this._height = v
    this.sizeChanged()
  }

  get anchorX(): number {
    return this._anchorX
  }
  set anchorX(v: number) {
    if (v === this._anchorX) return
    this._anchorX = v
    markChanged(this, Change.size)
    this._parent?.childrenChanged()
  }

  get anchorY(): number {
    return this._anchorY
  }
  set anchorY(v: number) {
    if (v === this._anchorY) return
    this._anchorY = v
    markChanged(this, Change.size)
    this._parent?.childrenChanged()
  }

  /** Bits tested by the camera mask. 0 takes the parent's. */
  get layer(): number {
    let node: Node | null = this
    while (node) {
      if (node._layer) return node._layer
      node = node._parent
    }
    return sceneLayer
  }
  set layer(v: number) {
    if (v === this._layer) return
    this._layer = v
    this.layerChanged()
  }

  get active(): boolean {
    return this._active
  }
  set active(v: boolean) {
    if (v === this._active) return
    this._active = v
    this._parent?.childrenChanged()
    this.refreshShown()
  }

  /** 0 without one of its own. */
  get ownLayer(): number {
    return this._layer
  }

  /** In the scene, itself and all parents active. */
  get shown(): boolean {
    return this._shown
  }

  /** False from `destroy()` on. */
  get alive(): boolean {
    return this._alive
  }

  get depth(): number {
    let n = 0
    for (let node = this._parent; node; node = node._parent) n++
    return n
  }

  /** Place among the siblings. */
  get index(): number {
    return this._parent ? this._parent._children.indexOf(this) : 0
  }
  set index(to: number) {
    const parent = this._parent
    if (!parent || parent._children[to] === this) return
    const others = parent._children.filter(n => n !== this)
    others.splice(to, 0, this)
    parent._children = others
    markChanged(parent, Change.tree)
    parent.childrenChanged()
  }

  addChild<N extends Node>(child: N, index = this._children.length): N {
    if (!child._alive) throw new Error(`${child.path} is destroyed and cannot be added to ${this.path}`)
    for (let node: Node | null = this; node; node = node._parent) {
      if (node === (child as Node)) throw new Error(`${child.path} cannot be put below itself`)
    }
    if (child._parent === this) {
      child.index = Math.min(index, this._children.length - 1)
      return child
    }
    const layer = child._shown ? child.layer : 0
    child.leaveParent()
    child._parent = this
    if (index >= this._children.length) this._children.push(child)
    else this._children = this._children.toSpliced(index, 0, child)
    markChanged(this, Change.tree)
    this.childrenChanged()
    // A late answer may still fill a window that has closed: what it adds must not stay behind.
    if (!this._alive) child.destroy()
    else if (child._shown && this._shown && child.layer !== layer) child.layerChanged()
    child.refreshShown()
    return child
  }

  detach(): void {
    if (!this._parent) return
    this.leaveParent()
    this.refreshShown()
  }

  /** Out of the tree at once; `onDestroy` runs at the end of the step. */
  destroy(): void {
    if (!this._alive) return
    this._alive = false
    this.leaveParent()
    this.onStage = false
    this.refreshShown()
    this.die() // after onDisable, where a pool may take its nodes back
    freeLater(this)
  }

  destroyChildren(): void {
    for (const child of [...this._children]) child.destroy()
  }

  add<C extends Component>(type: Type<C>, fields?: Fields<C>): C {
    const component = new type()
    ;(component as { node: Node }).node = this
    if (fields) Object.assign(component, fields)
    this._components = [...this._components, component]
    if (component.lets) this.masks = [...this.masks, component]
    markChanged(this, Change.look)
    component.lifecycle.load()
    component.lifecycle.wake()
    return component
  }

  get<C extends Component>(type: Kind<C>): C | null {
    for (const component of this._components) if (component instanceof type) return component
    return null
  }

  /** Throws where `get` answers null. */
  need<C extends Component>(type: Kind<C>): C {
    const component = this.get(type)
    if (!component) throw new Error(`${this.path} has no ${type.name}`)
    return component
  }

  /** The first in this tree, itself included. */
  getDeep<C extends Component>(type: Kind<C>): C | null {
    const own = this.get(type)
    if (own) return own
    for (const child of this._children) {
      const found = child.getDeep(type)
      if (found) return found
    }
    return null
  }

  getNamed(name: string): Component | null {
    const type = registered(name)
    return type ? this.get(type) : null
  }

  /** A direct child. */
  child(name: string): Node | null {
    for (const child of this._children) if (child.name === name) return child
    return null
  }

  /** Anywhere below. */
  find(name: string): Node | null {
    for (const child of this._children) {
      const found = child.name === name ? child : child.find(name)
      if (found) return found
    }
    return null
  }

  get path(): string {
    return this._parent ? `${this._parent.path}/${this.name}` : this.name
  }

  /** Whether a local point lies on it. */
  contains(x: number, y: number): boolean {
    if (this.hits) return this.hits(x, y)
    const left = -this._anchorX * this.width
    const bottom = -this._anchorY * this.height
    return x >= left && y >= bottom && x <= left + this._width && y <= bottom + this._height
  }

  /** Makes it the root of what is shown, or no longer. */
  putOnStage(on: boolean): void {
    this.onStage = on
    this.refreshShown()
  }

  /** A component's content changed: the size is measured when somebody reads it. */
  sizeIsStale(): void {
    if (this.stale) return
    this.stale = true
    markChanged(this, Change.size)
    this._parent?.childrenChanged()
  }

  settleSize(): void {
    if (!this.stale) return
    this.stale = false
    for (const component of this._components) component.measure?.()
  }

  /** The end of the step after `destroy`. */
  free(): void {
    for (const child of this._children) child.free()
    for (const component of this._components) component.lifecycle.end()
    this.dropListeners()
  }

  protected override moved(): void {
    markChanged(this, Change.place)
  }

  private sizeChanged(): void {
    markChanged(this, Change.size)
    for (const component of this._components) component.onResize?.()
    this._parent?.childrenChanged()
  }

  private childrenChanged(): void {
    for (const component of this._components) component.onChildren?.()
  }

  private layerChanged(): void {
    markChanged(this, Change.layer)
    for (const child of this._children) if (!child._layer) child.layerChanged()
  }

  private leaveParent(): void {
    const parent = this._parent
    if (!parent) return
    this._parent = null
    // A new list, so that loops over the old one visit everybody.
    parent._children = parent._children.filter(n => n !== this)
    markChanged(parent, Change.tree)
    parent.childrenChanged()
  }

  private refreshShown(): void {
    const shown = this._active && this._alive && (this._parent ? this._parent._shown : this.onStage)
    if (shown === this._shown) return
    const components: Component[] = []
    this.spreadShown(shown, components)
    if (shown) {
      for (const component of components) component.lifecycle.load()
      for (const component of components) component.lifecycle.wake()
    } else {
      for (const component of components) component.lifecycle.sleep()
    }
  }

  private spreadShown(shown: boolean, components: Component[]): void {
    this._shown = shown
    markChanged(this, Change.shown)
    components.push(...this._components)
    for (const child of this._children) if (child._active) child.spreadShown(shown, components)
  }

  private die(): void {
    this._alive = false
    markChanged(this, Change.gone)
    for (const child of this._children) child.die()
  }
}
