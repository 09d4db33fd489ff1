import { report } from '#engine/events'
import type { Held, View } from '#engine/render/drawing/view'
import type { Atlas, Slot } from './atlas'
import { framed, gutterPixels } from './bake'

const pageWidth = 2048
const pageHeight = 512

/** One text as it is painted, shared by all views that show the same. */
export class Written implements Held {
  readonly users = new Set<View>()

  constructor(
    readonly slot: Slot,
    readonly paint: Paint,
    private readonly unused: () => void,
  ) {}

  leave(view: View): void {
    if (this.users.delete(view) && this.users.size === 0) this.unused()
  }
}

/** Answers whether everything could be painted. */
type Paint = (g: CanvasRenderingContext2D) => boolean
type Draw = (g: CanvasRenderingContext2D) => void

/** Paints the texts of a frame side by side on one canvas, then copies each to its place on a page. */
export class Texts {
  private readonly written = new Map<string, Written>()
  private readonly canvas = document.createElement('canvas')
  private readonly g: CanvasRenderingContext2D
  private readonly incomplete = new Set<Written>()
  private copies: { slot: Slot; x: number; y: number }[] = []
  private x = 0
  private y = 0
  private row = 0

  constructor(private readonly atlas: Atlas) {
    this.canvas.width = pageWidth
    this.canvas.height = pageHeight
    // In main memory: a few letters get to the page sooner than from a canvas on the graphics card.
    this.g = this.canvas.getContext('2d', { willReadFrequently: true })!
  }

  /** `paint` works in pixels, from the upper left corner of `w` x `h`. */
  use(view: View, key: string, w: number, h: number, paint: Paint): Written {
    let text = this.written.get(key)
    if (!text) {
      const slot = this.atlas.take(w, h)
      const made = new Written(slot, paint, () => {
        this.written.delete(key)
        this.incomplete.delete(made)
        this.copies = this.copies.filter(copy => copy.slot !== slot)
        this.atlas.give(slot)
      })
      text = made
      this.written.set(key, text)
      this.write(text)
    }
    text.users.add(view)
    return text
  }

  /** The fonts or the graphics memory are new. */
  repaint(): void {
    for (const text of this.written.values()) this.write(text)
  }

  /** Whether one of its signs is still being painted. */
  isIncomplete(text: Written): boolean {
    return this.incomplete.has(text)
  }

  /** What the unfinished ones waited for has come, perhaps: answers with those who show what is whole now. */
  finish(): View[] {
    const late = [...this.incomplete]
    for (const text of late) this.write(text)
    return late.filter(text => !this.incomplete.has(text)).flatMap(({ users }) => [...users])
  }

  /** How many are not on their page yet. */
  get waiting(): number {
    return this.copies.length
  }

  /** Before drawing. */
  flush(): void {
    // Those that were dropped since have taken room, too.
    if (this.x === 0 && this.y === 0) return
    for (const { slot, x, y } of this.copies) this.atlas.copy(slot, this.canvas, x, y)
    this.copies = []
    this.g.clearRect(0, 0, pageWidth, pageHeight)
    this.x = 0
    this.y = 0
    this.row = 0
  }

  private write(text: Written): void {
    const { slot } = text
    const { width, height } = slot.texture
    const paint = (g: CanvasRenderingContext2D) => {
      if (text.paint(g)) this.incomplete.delete(text)
      else this.incomplete.add(text)
    }
    const w = width + 2 * gutterPixels
    const h = height + 2 * gutterPixels
    if (w > pageWidth || h > pageHeight) {
      this.writeLarge(slot, paint)
      return
    }
    if (this.x + w > pageWidth) {
      this.x = 0
      this.y += this.row
      this.row = 0
    }
    if (this.y + h > pageHeight) this.flush()
    this.row = Math.max(this.row, h)
    this.draw(this.g, paint, this.x + gutterPixels, this.y + gutterPixels, width, height)
    this.copies.push({ slot, x: this.x, y: this.y })
    this.x += w
  }

  private writeLarge(slot: Slot, paint: Draw): void {
    const { width, height } = slot.texture
    this.atlas.copy(
      slot,
      framed(width, height, '', g => paint(g as unknown as CanvasRenderingContext2D)),
    )
  }

  private draw(g: CanvasRenderingContext2D, paint: Draw, x: number, y: number, w: number, h: number): void {
    g.save()
    g.beginPath()
    g.rect(x, y, w, h)
    g.clip()
    g.translate(x, y)
    try {
      paint(g)
    } catch (error) {
      // One text that cannot be painted must not spoil those that come after it.
      report(error)
    } finally {
      g.restore()
    }
  }
}
