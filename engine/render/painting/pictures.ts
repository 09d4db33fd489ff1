import type { Texture } from 'pixi.js'
import { type Picture, paintedPicture } from '#engine/assets/pictures'
import { clamp } from '#engine/clamp'
import { report } from '#engine/events'
import type { Node } from '#engine/nodes/node'
import { isClear } from '#engine/render/drawing/isClear'
import type { Held, View } from '#engine/render/drawing/view'
import { Button } from '#engine/ui/button'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import { ScrollView } from '#engine/ui/scrollView'
import type { Atlas, Slot } from './atlas'
import { bake, framed, type Job, type Mood, type Pixels } from './bake'
import type { PaintWorkers } from './paintWorkers'
import { sizeStep, steps } from './sizes'

/** Of a frame, for painting in the page; at least one picture is painted in each. */
const paintSliceMs = 4
/** Of pictures that nobody shows but that are kept for the next opening of the same window. */
const maxSparePixels = 2048 * 2048 * 2
const maxPictureSide = 4096
const maxPicturePixels = maxPictureSide * maxPictureSide
/** Added to what nobody sees yet, so that it comes behind everything else. */
const unseen = 2 * maxPicturePixels
const maxFileTries = 4
const retryDelayMs = 1000

type Painted = OffscreenCanvas | Pixels

/** What keeps it from the screen: a window that covers everything, and that it is to appear only later. */
const veilsOf = (view: View) => (view.masked ? 1 : 0) + (isClear(view) ? 0 : 1)
const maxVeils = 2

/** A button or tab, or the sign on it. The tiles of a list can be tapped too, but there are too many to come first. */
function isOnButton({ node }: View): boolean {
  if (!node.get(Button) && !node.parent?.get(Button)) return false
  for (let above = node.parent; above; above = above.parent) if (above.get(ScrollView)) return false
  return true
}

/** In a window that has to be answered in time. */
function isTimed({ node }: View): boolean {
  for (let above: Node | null = node; above; above = above.parent)
    if (above.get(RevealWhenPainted)?.isTimed) return true
  return false
}

/** One picture in one size and colouring, shared by all views that show it. */
class Baked implements Job, Held {
  slot: Slot | null = null
  isLost = false
  readonly users = new Set<View>()
  private isButton = false
  private isTimed = false

  constructor(
    readonly key: string,
    readonly path: string,
    readonly mood: Mood,
    readonly w: number,
    readonly h: number,
    private readonly unused: (baked: Baked) => void,
  ) {}

  get pixels(): number {
    return this.w * this.h
  }

  /** What can be tapped is painted first, then the smallest; all of that sooner where time runs. */
  get turn(): number {
    return this.pixels - (this.isButton ? maxPicturePixels : 0) - (this.isTimed ? 2 * maxPicturePixels : 0)
  }

  enter(view: View): void {
    this.users.add(view)
    if (this.slot) return
    this.isButton ||= isOnButton(view)
    this.isTimed ||= isTimed(view)
  }

  /** Of whoever is nearest to the screen. */
  get veils(): number {
    let fewest = maxVeils
    for (const view of this.users) {
      fewest = Math.min(fewest, veilsOf(view))
      if (fewest === 0) break
    }
    return fewest
  }

  /** Somebody shows it, and not only below a window that covers everything. */
  get isAwaited(): boolean {
    for (const { masked } of this.users) if (!masked) return true
    return false
  }

  leave(view: View): void {
    if (this.users.delete(view) && this.users.size === 0) this.unused(this)
  }
}

/** The texture cache: paints the pictures that are shown, little by little, and keeps them on shared pages. */
export class Pictures {
  private readonly baked = new Map<string, Baked>()
  private readonly queue = new Set<Baked>()
  private readonly painting = new Set<Baked>()
  private readonly spare = new Set<Baked>()
  private sparePixels = 0
  private given: Baked | null = null
  /** Nobody sees any of them yet: then nothing large may be left for the end, the ground least of all. */
  largestFirst = false

  constructor(
    private readonly atlas: Atlas,
    private readonly workers: PaintWorkers | null,
    private readonly ready: (view: View) => void,
  ) {}

  /** How many pictures are still to come to somebody who shows them. */
  get awaited(): number {
    let count = 0
    for (const waiting of [this.queue, this.painting]) for (const baked of waiting) if (baked.isAwaited) count++
    return count
  }

  /**
   * Enters the view as a user of the picture, painted for `scale` pixels a unit and `zoom` times its size. The slot is
   * filled when the picture is painted; `ready` tells each user.
   */
  use(view: View, path: string, mood: Mood, scale: number, zoom: number): Baked | null {
    const picture = paintedPicture(path)
    if (!picture) return null
    const pixels = pixelsOf(picture, scale * (picture.soft ?? sizeStep(zoom)))
    const key = keyOf(picture, mood, pixels)
    let baked = this.baked.get(picture.path) ?? this.baked.get(key)
    if (!baked) {
      baked = new Baked(key, picture.path, mood, ...pixels, b => this.retire(b))
      this.baked.set(key, baked)
      this.queue.add(baked)
    }
    return this.enter(view, baked)
  }

  /**
   * What the view can show until its picture is painted: the same one in the size that it has, or else in the largest
   * there is. A view that shows another picture keeps that, unless it has just come into sight.
   */
  useOtherSize(view: View, { path, mood }: Baked, scale: number): Baked | null {
    const { held } = view
    if (held instanceof Baked && held.path === path) return held
    if (held && !view.isAppearing) return null
    held?.leave(view)
    view.held = null
    const picture = paintedPicture(path)!
    for (const step of steps.toReversed()) {
      const baked = this.baked.get(keyOf(picture, mood, pixelsOf(picture, scale * step)))
      if (baked?.slot) return this.enter(view, baked)
    }
    return null
  }

  private enter(view: View, baked: Baked): Baked {
    if (this.spare.delete(baked)) this.sparePixels -= baked.pixels
    baked.enter(view)
    return baked
  }

  /** Takes a texture made elsewhere as the picture of a path; it is freed when nobody shows it any more. */
  give(path: string, texture: Texture): void {
    const { width: w, height: h } = texture
    if (this.given?.users.size === 0) this.free(this.given)
    const baked = new Baked(path, path, '', w, h, b => this.free(b))
    baked.slot = { texture, page: null, place: null }
    this.baked.set(path, baked)
    this.given = baked
  }

  /** Once per drawn frame. */
  work(): void {
    this.trim()
    this.handOut()
  }

  private handOut(): void {
    if (this.queue.size === 0) return
    const { workers } = this
    const inPage = !workers || workers.gone
    const end = performance.now() + paintSliceMs
    for (const baked of this.inOrder()) {
      const url = paintedPicture(baked.path)?.url
      if (!url && !inPage && !workers.free) break
      this.queue.delete(baked)
      if (!url && inPage) this.fill(baked, bake(baked))
      else {
        this.painting.add(baked)
        const done = (painted: Painted | null, lost = false) => this.take(baked, painted, lost)
        if (url) void loadFile(baked, url).then(done)
        else workers!.paint(baked, done)
      }
      if (performance.now() > end) break
    }
  }

  /**
   * What is seen comes before what a window covers, and that before what is still hidden there; each with buttons before
   * tiles before large art, or with `largestFirst` that before tiles.
   */
  private inOrder(): Baked[] {
    const ranks = new Map<Baked, number>()
    for (const baked of this.queue) {
      const { turn, veils } = baked
      ranks.set(baked, (this.largestFirst && turn > 0 ? -turn : turn) + veils * unseen)
    }
    return [...this.queue].sort((a, b) => ranks.get(a)! - ranks.get(b)!)
  }

  private take(baked: Baked, painted: Painted | null, lost: boolean): void {
    this.painting.delete(baked)
    if (this.baked.get(baked.key) === baked) {
      if (lost) this.queue.add(baked)
      else this.fill(baked, painted)
    }
    // A slow page draws few frames: no painter waits for the next one.
    if (!lost && this.workers?.free) this.handOut()
  }

  /** The graphics memory was lost: all are painted again, into the places they have. */
  repaint(): void {
    for (const baked of this.baked.values()) this.queue.add(baked)
  }

  /** Frees what nobody shows and `held` does not name. */
  sweep(held: (path: string) => boolean): void {
    for (const baked of this.spare) if (!held(baked.path)) this.free(baked)
  }

  private retire(baked: Baked): void {
    if (!baked.slot && !this.painting.has(baked)) {
      this.free(baked)
      return
    }
    this.spare.add(baked)
    this.sparePixels += baked.pixels
  }

  /** The next scene may show what the last one had: only then is it known what is too much. */
  private trim(): void {
    for (const old of this.spare) {
      if (this.sparePixels <= maxSparePixels) break
      this.free(old)
    }
  }

  private free(baked: Baked): void {
    if (this.spare.delete(baked)) this.sparePixels -= baked.pixels
    this.queue.delete(baked)
    this.baked.delete(baked.key)
    if (baked.slot) this.atlas.give(baked.slot)
  }

  private fill(baked: Baked, painted: Painted | null): void {
    baked.isLost = !painted
    if (painted) {
      baked.slot ??= this.atlas.take(baked.w, baked.h)
      this.atlas.copy(baked.slot, painted)
    }
    for (const view of baked.users) this.ready(view)
  }
}

/** Its width alone names a painted size, also in the cache: pictures of one width are of one height. */
function pixelsOf({ w, h }: Picture, scale: number): [w: number, h: number] {
  const width = Math.max(1, Math.ceil(w * Math.min(scale, maxPictureSide / w, maxPictureSide / h)))
  return [width, clamp(Math.ceil((h * width) / w), 1, maxPictureSide)]
}

const keyOf = ({ path }: Picture, mood: Mood, [w]: readonly [w: number, h: number]) => `${path}|${w}|${mood}`

async function loadFile({ mood, w, h }: Job, url: string): Promise<OffscreenCanvas | null> {
  for (let tries = 1; ; tries++) {
    try {
      const answer = await fetch(url)
      if (!answer.ok) throw new Error(`${url}: ${answer.status}`)
      const size = { resizeWidth: w, resizeHeight: h, resizeQuality: 'high' } as const
      const bitmap = await createImageBitmap(await answer.blob(), size)
      return framed(w, h, mood, g => g.drawImage(bitmap, 0, 0))
    } catch (error) {
      if (tries < maxFileTries) {
        await new Promise(resolve => setTimeout(resolve, retryDelayMs * tries))
        continue
      }
      report(error)
      return null
    }
  }
}
