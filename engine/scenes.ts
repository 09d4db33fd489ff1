import { assets } from './assets/assets'
import { guard, LastingEvents, report } from './events'
import { freeDestroyed } from './loop'
import { Change, markChanged } from './nodes/changes'
import { Component } from './nodes/component'
import { Node } from './nodes/node'
import type { Point } from './nodes/transform'
import { RevealWhenPainted } from './ui/revealWhenPainted'

export const designWidth = 1600
export const designHeight = 900
/**
 * Smaller letters cannot be read: in window pixels, of which a phone's are smaller, too. For more than `most` design units
 * there is no room, so the smallest windows show all of it smaller.
 */
const leastLetters = { phone: { pixels: 11, most: 28 }, other: { pixels: 9, most: 24 } }
/** Touched devices that show the design smaller are phones. */
const phoneScale = 0.55

/** Widths along the four edges. */
interface Edges {
  left: number
  top: number
  right: number
  bottom: number
}
const nothing: Edges = { left: 0, top: 0, right: 0, bottom: 0 }

/** The visible part of the world in design units: all of the design, and more in windows of other shapes. 'resize' */
class Viewport extends LastingEvents {
  width = designWidth
  height = designHeight
  /** window pixels of one unit */
  scale = 1
  /** Pixels of one unit on what is drawn on. */
  pixels = 1
  /** The window as whoever looks at the game holds it. */
  frameWidth = designWidth
  frameHeight = designHeight
  /** The window as the page knows it. */
  pageWidth = designWidth
  pageHeight = designHeight
  /** What a camera or round corners cover of the page, in its pixels. */
  private covered = nothing
  /** The player touches the screen rather than pointing with a mouse. */
  isTouched = false
  private _turned = false

  /** The game lies on its side in the page: its width runs along the page's height. The camera's angle shows it so. */
  get turned(): boolean {
    return this._turned
  }
  set turned(turned: boolean) {
    if (turned === this._turned) return
    this._turned = turned
    this.fit(this.pageWidth, this.pageHeight)
  }

  /** How far a camera or round corners reach into the game, in design units. */
  get coveredLeft(): number {
    return (this._turned ? this.covered.bottom : this.covered.left) / this.scale
  }
  get coveredRight(): number {
    return (this._turned ? this.covered.top : this.covered.right) / this.scale
  }

  fit(pageWidth: number, pageHeight: number, covered = this.covered): void {
    if (pageWidth <= 0 || pageHeight <= 0) return
    this.covered = covered
    this.pageWidth = pageWidth
    this.pageHeight = pageHeight
    this.frameWidth = this._turned ? pageHeight : pageWidth
    this.frameHeight = this._turned ? pageWidth : pageHeight
    const { legible } = this
    this.scale = Math.min(this.frameWidth / designWidth, this.frameHeight / designHeight)
    this.width = this.frameWidth / this.scale
    this.height = this.frameHeight / this.scale
    if (this.legible !== legible) measureAnew(scenes.root)
    fill(scenes.root)
    this.emit('resize')
  }

  /** At least as many design units as pixels of the window: on a phone a finger and an eye need more of them. */
  unitsOf(pixels: number): number {
    return Math.max(pixels, pixels / this.scale)
  }

  /** The smallest letters that can be read, in design units. */
  get legible(): number {
    const { pixels, most } = leastLetters[this.isTouched && this.scale < phoneScale ? 'phone' : 'other']
    return Math.min(pixels / this.scale, most)
  }

  /** From the page's pixels to design units around its middle, as cameras take them. */
  fromPage(x: number, y: number): Point {
    return { x: (x - this.pageWidth / 2) / this.scale, y: (this.pageHeight / 2 - y) / this.scale }
  }

  toPage({ x, y }: Point): Point {
    return { x: this.pageWidth / 2 + x * this.scale, y: this.pageHeight / 2 - y * this.scale }
  }

  reset(): void {
    this.dropListeners()
    this._turned = false
    this.fit(designWidth, designHeight, nothing)
  }
}

/** Shows the layers of its mask; the angle of its node turns the view. */
export class Camera extends Component {
  private _mask = -1

  get mask(): number {
    return this._mask
  }
  set mask(mask: number) {
    if (mask === this._mask) return
    this._mask = mask
    this.changed()
  }

  /** From the view (design units, origin in its centre, y up) into the world. */
  toWorld(x: number, y: number): Point {
    return turned(x, y, this.node.angle)
  }

  toView(worldX: number, worldY: number): Point {
    return turned(worldX, worldY, -this.node.angle)
  }
}

function turned(x: number, y: number, angle: number): Point {
  const cos = Math.cos((angle * Math.PI) / 180)
  const sin = Math.sin((angle * Math.PI) / 180)
  return angle === 0 ? { x, y } : { x: x * cos - y * sin, y: x * sin + y * cos }
}

function fill(root: Node): void {
  root.width = view.width
  root.height = view.height
}

/** Small letters are larger in small windows, and with them all that follows its text. */
function measureAnew(node: Node): void {
  if (node.components.some(each => each.measure)) {
    node.sizeIsStale()
    markChanged(node, Change.look)
  }
  for (const child of node.children) measureAnew(child)
}

function emptyScene(): Node {
  const root = new Node('Canvas')
  root.addChild(new Node('camera')).add(Camera)
  return root
}

let wanted = ''
let wantedDone: (() => void)[] = []
let kept: Node[] = []

class Scenes {
  name = ''
  root = emptyScene()
  camera = this.root.getDeep(Camera)!
  /** Whether the screen shows the node already, and not still what was there before. Whoever draws knows. */
  isSeen = (_node: Node): boolean => true

  /** Answers whether there is such a scene. */
  preload(name: string, done?: (ok: boolean) => void): void {
    const path = `scenes/${name}`
    assets.load(path, ok => done?.(ok && assets.has(path)))
  }

  /** Switches in a later step, once the scene is loaded; a later call takes the place of one that still waits. */
  run(name: string, done?: () => void): void {
    const first = !wanted
    wanted = name
    if (done) wantedDone.push(done)
    if (first) this.loadWanted()
  }

  /** Survives switches. */
  keep(node: Node): void {
    if (!kept.includes(node)) kept.push(node)
    if (!node.parent) this.root.addChild(node)
  }

  /** Shows a tree as the scene. */
  show(name: string, build: () => Node): void {
    kept = kept.filter(node => node.alive)
    for (const node of kept) node.detach()
    this.root.destroy()
    freeDestroyed()
    this.name = name
    const root = build()
    const camera = root.getDeep(Camera) ?? root.addChild(new Node('camera')).add(Camera)
    this.root = root
    this.camera = camera
    root.add(RevealWhenPainted, { isRunning: true })
    fill(root)
    for (const node of kept) root.addChild(node)
    root.putOnStage(true)
  }

  reset(): void {
    wanted = ''
    wantedDone = []
    kept = []
    this.show('', emptyScene)
  }

  private loadWanted(): void {
    const name = wanted
    this.preload(name, () => {
      if (name !== wanted) {
        if (wanted) this.loadWanted()
        return
      }
      const done = wantedDone
      wanted = ''
      wantedDone = []
      const build = assets.prefab(`scenes/${name}`)
      if (build) this.show(name, build)
      else report(new Error(`There is no scene "${name}"`))
      for (const fn of done) guard(fn)
    })
  }
}

export const scenes = new Scenes()
export const view = new Viewport()
scenes.root.putOnStage(true)
fill(scenes.root)
