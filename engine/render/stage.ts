import 'pixi.js/graphics'
import 'pixi.js/filters'
import { Container, WebGLRenderer } from 'pixi.js'
import { useScreen } from '../backdrop'
import { loop } from '../loop'
import { scenes, view } from '../scenes'
import { loadFonts } from './fonts'
import { Looks } from './looks'
import { Mirror } from './mirror'
import { startOverlay } from './overlay'
import { Pages } from './pages'
import { PaintWorkers } from './paintWorkers'
import { listenToPointer } from './pointer'
import { blurredPicture } from './snapshot'
import { startSound } from './sound'

export interface StageOptions {
  /** Fills this element. */
  parent?: HTMLElement
  /** Starts a worker that calls `servePaints`; without it pictures are painted in the page. */
  painter?: () => Worker
}

const SHARPEST = 2
/** A window that is being dragged is painted anew when it rests. */
const RESTS = 200
/** A hidden page gets no frames; what it missed is skipped. */
const LONGEST = 0.25

/** Draws the node tree into the page and feeds it with frames, touches and keys. */
export class Stage {
  readonly canvas = document.createElement('canvas')
  private readonly renderer = new WebGLRenderer()
  private readonly root = new Container()
  private readonly pages = new Pages(this.renderer)
  private readonly looks: Looks
  private readonly mirror: Mirror
  private resized = true
  private settle = 0
  private angle = 0

  constructor(
    private readonly parent: HTMLElement,
    painter?: () => Worker,
  ) {
    this.looks = new Looks(this.renderer, this.pages, painter ? new PaintWorkers(painter) : null)
    this.mirror = new Mirror(this.looks)
    this.root.addChild(this.mirror.world)
  }

  async start(): Promise<void> {
    const fonts = loadFonts(() => this.repaint())
    this.canvas.className = 'stage'
    this.parent.append(this.canvas)
    await this.renderer.init({
      canvas: this.canvas,
      autoDensity: true,
      antialias: devicePixelRatio < SHARPEST,
      backgroundColor: 0x070b1a,
      powerPreference: 'high-performance',
      skipExtensionImports: true,
      gcActive: false,
    })
    this.canvas.addEventListener('webglcontextrestored', () => this.repaint())
    await fonts
    listenToPointer(this.canvas)
    startOverlay(this.parent)
    startSound()
    useScreen(path => this.looks.pictures.give(path, blurredPicture(this.renderer, this.root)))
    new ResizeObserver(() => this.fit()).observe(this.parent)
    this.fit()
    loop.draw = () => this.draw()
    let last = performance.now()
    const frame = (now: number) => {
      requestAnimationFrame(frame)
      loop.tick(Math.min(Math.max(now - last, 0) / 1000, LONGEST))
      last = now
    }
    requestAnimationFrame(frame)
  }

  /** Everything that is on the screen is painted. */
  get painted(): boolean {
    return this.looks.awaited === 0
  }

  /** Paints every text and picture again, into the places they have. */
  repaint(): void {
    this.looks.repaint()
    this.resized = true
  }

  private fit(): void {
    const { clientWidth, clientHeight } = this.parent
    if (!clientWidth || !clientHeight) return
    const resolution = Math.min(devicePixelRatio, SHARPEST)
    this.renderer.resize(clientWidth, clientHeight, resolution)
    view.fit(clientWidth, clientHeight)
    this.root.position.set(clientWidth / 2, clientHeight / 2)
    this.root.scale.set(view.scale)
    this.resized = true
    clearTimeout(this.settle)
    const sharpen = () => {
      const scale = view.scale * resolution
      if (scale === this.looks.scale) return
      this.looks.scale = scale
      this.mirror.refresh()
    }
    if (this.looks.scale) this.settle = window.setTimeout(sharpen, RESTS)
    else sharpen()
  }

  private draw(): void {
    const { camera } = scenes
    const { angle } = camera.node
    if (angle !== this.angle) {
      this.angle = angle
      this.root.angle = angle
      this.resized = true
    }
    const changed = this.mirror.update(camera.mask)
    this.looks.work()
    // For whoever takes pictures of the page.
    this.canvas.dataset.painted = String(this.painted)
    if (!changed && !this.looks.changed && !this.resized) return
    this.looks.changed = false
    this.resized = false
    this.renderer.render(this.root)
  }
}
