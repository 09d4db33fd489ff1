// Pages may forbid code that is made from text.
import 'pixi.js/unsafe-eval'
import {
  Container,
  extensions,
  FilterPipe,
  FilterSystem,
  GraphicsContextSystem,
  GraphicsPipe,
  type Texture,
  WebGLRenderer,
} from 'pixi.js'
import { assets } from '#engine/assets/assets'
import { useScreen } from '#engine/backdrop'
import { app, guard } from '#engine/events'
import { loop } from '#engine/loop'
import { arrangeAll } from '#engine/nodes/changes'
import type { Node } from '#engine/nodes/node'
import { scenes, view } from '#engine/scenes'
import { easeShaders, type Graphics, openGraphics, resolution } from './drawing/graphics'
import { lendGraphics } from './drawing/lendGraphics'
import { Looks } from './drawing/looks'
import { PixiTree } from './drawing/pixiTree'
import { blurredPicture } from './drawing/snapshot'
import { FrameLimiter } from './frameLimiter'
import { startOverlay } from './overlay'
import { Atlas } from './painting/atlas'
import { type FontFile, type Letters, loadFonts } from './painting/fonts'
import type { PaintWorkers } from './painting/paintWorkers'
import { listenToPointer } from './pointer'
import { startSound } from './sound'
import { ViewportFit } from './viewportFit'

// The entries of PixiJS for both would also bring its way to draw without a graphics card.
extensions.add(GraphicsPipe, GraphicsContextSystem, FilterPipe, FilterSystem)

/** A window that is being dragged is painted anew when it rests. */
const resizeDebounceMs = 200
/** For things that came to rest in another size. */
const framesBetweenLooks = 15
/** A hidden page gets no frames; what it missed is skipped. */
const maxFrameSeconds = 0.25

/** What a game brings for its pictures and texts. */
export interface Studio {
  fonts?: FontFile[]
  /** Brings the styles of letters that hardly any text has. */
  rareFonts?: () => Promise<unknown>
  /** Without them pictures are painted in the page. */
  painters?: PaintWorkers
  /** Opened before; else the stage opens them. */
  graphics?: Graphics
}

/**
 * Draws the node tree into the page and feeds it with frames, touches and keys.
 *
 * The canvas tells tools what it shows: `data-scene`, and `data-painted` once no picture is missing. While it still
 * shows the last picture, because the next one is being painted, `data-held` lets the page say so.
 */
export class Stage {
  readonly canvas: HTMLCanvasElement
  private readonly graphics: Graphics
  private readonly renderer = new WebGLRenderer()
  private readonly root = new Container()
  private readonly atlas = new Atlas(this.renderer)
  private readonly workers: PaintWorkers | null
  private readonly looks: Looks
  private readonly tree: PixiTree
  private limiter!: FrameLimiter
  private viewport!: ViewportFit
  private letters: Letters | null = null
  private openSpeakers: (() => void) | null = null
  private resized = true
  private settle = 0
  private ratio = 0
  private angle = 0
  /** looks still to take since the last change */
  private restless = 0
  private nextLook = 0
  /** What begins with the next picture. */
  private unseen: (() => void)[] = []
  /** the last scene of which no picture was missing */
  private complete: Node | null = null

  constructor(
    private readonly parent: HTMLElement,
    private readonly studio: Studio = {},
  ) {
    this.graphics = studio.graphics ?? openGraphics(parent)
    this.canvas = this.graphics.canvas
    this.workers = studio.painters ?? null
    this.looks = new Looks(this.atlas, this.workers)
    this.tree = new PixiTree(this.looks)
    this.root.addChild(this.tree.world)
  }

  async start(): Promise<void> {
    const repaint = () => {
      this.looks.texts.repaint()
      this.resized = true
    }
    const fonts = loadFonts(this.studio.fonts ?? [], repaint, this.studio.rareFonts)
    const { gl, bySoftware } = this.graphics
    lendGraphics(gl)
    await this.renderer.init({
      canvas: this.canvas,
      context: gl,
      width: this.parent.clientWidth || 1,
      height: this.parent.clientHeight || 1,
      resolution: resolution(),
      autoDensity: true,
      antialias: gl.getContextAttributes()?.antialias,
      backgroundColor: 0x070b1a,
      skipExtensionImports: true,
      gcActive: false,
    })
    if (bySoftware) easeShaders(this.renderer)
    this.limiter = new FrameLimiter(gl)
    this.canvas.addEventListener('webglcontextrestored', () => {
      if (bySoftware) easeShaders(this.renderer)
      this.looks.repaint()
      this.resized = true
    })
    this.letters = await fonts
    scenes.isSeen = node => this.looks.reveals.shows(node)
    loop.whenSeen = fn => void this.unseen.push(fn)
    listenToPointer(this.canvas)
    startOverlay(this.parent)
    this.openSpeakers = startSound(this.workers)
    useScreen(path => this.looks.pictures.give(path, this.snapshot()))
    view.on('resize', this.resize, this)
    this.viewport = new ViewportFit(this.parent)
    this.fit()
    loop.draw = () => this.draw()
    let last = performance.now()
    const frame = (now: number) => {
      requestAnimationFrame(frame)
      loop.tick(Math.min(Math.max(now - last, 0) / 1000, maxFrameSeconds))
      last = now
    }
    requestAnimationFrame(frame)
  }

  /** The first scene stands: what the next ones need can be loaded. */
  prepare(): void {
    this.openSpeakers?.()
    this.letters?.next()
    this.workers?.prepare()
  }

  /** Letters come before a text needs them, in their turn of all that is loaded ahead. */
  bringLetters(when: Parameters<Letters['later']>[0]): void {
    this.letters?.later(when).forEach((bring, i) => assets.preload(`letters/${when}${i}`, bring))
  }

  private place(width: number, height: number, angle: number): void {
    this.root.position.set(width / 2, height / 2)
    this.root.angle = angle
  }

  /** As the game sees itself, also where it lies on its side in the page. */
  private snapshot(): Texture {
    const { frameWidth, frameHeight, pageWidth, pageHeight } = view
    this.place(frameWidth, frameHeight, 0)
    const picture = blurredPicture(this.renderer, this.root, frameWidth, frameHeight)
    this.place(pageWidth, pageHeight, this.angle)
    return picture
  }

  private fit(): void {
    this.ratio = devicePixelRatio
    this.viewport.fit()
  }

  private resize(): void {
    this.place(view.pageWidth, view.pageHeight, this.angle)
    this.root.scale.set(view.scale)
    view.pixels = view.scale * resolution()
    this.resized = true
    clearTimeout(this.settle)
    const sharpen = () => {
      if (view.pixels === this.looks.scale) return
      this.looks.scale = view.pixels
      this.tree.refresh()
    }
    if (this.looks.scale) this.settle = window.setTimeout(sharpen, resizeDebounceMs)
    else sharpen()
  }

  private draw(): void {
    if (devicePixelRatio !== this.ratio) this.fit() // moved to another screen, or zoomed
    if (!this.looks.scale) return // the page gives it no room yet
    const now = performance.now()
    if (!this.limiter.ready(now)) {
      this.looks.work()
      return
    }
    const { camera } = scenes
    const { angle } = camera.node
    if (angle !== this.angle) {
      this.angle = angle
      this.root.angle = angle
      this.resized = true
    }
    let changed = this.tree.update(camera.mask)
    this.looks.work()
    let isHeld = this.looks.reveals.holds()
    if (!isHeld && this.unseen.length > 0) {
      for (const fn of this.unseen) guard(fn)
      this.unseen.length = 0
      arrangeAll()
      changed = this.tree.update(camera.mask) || changed
      // What begins may bring more, and all of it comes together.
      isHeld = this.looks.reveals.holds()
    }
    if (changed) this.restless = 2
    this.tell('held', String(isHeld))
    this.looks.pictures.largestFirst = isHeld
    if (isHeld) {
      this.tell('painted', 'false')
      this.resized = true
      return
    }
    if (this.restless > 0 && loop.frame >= this.nextLook) {
      this.restless--
      this.nextLook = loop.frame + framesBetweenLooks
      this.tree.sharpen()
    }
    this.looks.finish()
    this.tell('scene', scenes.name)
    this.tell('painted', String(this.looks.complete))
    if (this.looks.complete && this.complete !== scenes.root) {
      this.complete = scenes.root
      const { name } = scenes
      loop.nextFrame(() => app.emit('painted', name)) // drawn first
    }
    if (!changed && !this.looks.changed && !this.resized) return
    // That empties the canvas, so the last picture stays until the next one follows at once.
    if (this.resized) this.renderer.resize(view.pageWidth, view.pageHeight, resolution())
    this.looks.changed = false
    this.resized = false
    this.renderer.render(this.root)
    this.limiter.frameDrawn(now)
  }

  private tell(what: string, value: string): void {
    const { dataset } = this.canvas
    if (dataset[what] !== value) dataset[what] = value
  }
}
