/*
 * Hands out places for pictures on shared square textures and takes them back. A page is filled
 * with shelves from the top down, and each shelf keeps a list of its free spans; a picture with a
 * side above LARGE gets a texture of its own. A caller takes a slot, copies pixels into it, and
 * gives it back when done. The slot carries its page, shelf and span, which is all that giving
 * back needs.
 */
import { Rectangle, Texture, TextureSource, type WebGLRenderer } from 'pixi.js'

const PAGE = 2048
const LARGE = 1024
/** Transparent pixels around each slot, so that neighbours do not bleed in and turned edges stay smooth. */
const GUTTER = 1

export interface Span {
  x: number
  w: number
}
export interface Shelf {
  y: number
  h: number
  free: Span[]
}
export interface Page {
  source: TextureSource
  shelves: Shelf[]
  top: number
}

/** A place on a shared page, or a whole texture of its own for large pictures. */
export interface Slot {
  texture: Texture
  x: number
  y: number
  page: Page | null
  shelf: Shelf | null
  span: Span
}

/**
 * Rounding to steps of four lets a freed span serve sizes that differ slightly: 30 takes 32, while
 * 31 needs 33 and takes 36.
 */
const room = (size: number) => Math.ceil((size + 2 * GUTTER) / 4) * 4

function emptySource(w: number, h: number): TextureSource {
  return new TextureSource({ width: w, height: h, scaleMode: 'linear', autoGarbageCollect: false })
}

function take(shelf: Shelf, w: number): Span | null {
  const span = shelf.free.find(free => free.w >= w)
  if (!span) return null
  const taken = { x: span.x, w }
  span.x += w
  span.w -= w
  if (span.w === 0) shelf.free.splice(shelf.free.indexOf(span), 1)
  return taken
}

/**
 * Keeps the spans sorted by x and joins those that touch, the right neighbour first so that the
 * index stays valid. With 0-100 and 200-250 free, giving 100-200 leaves one span, 0-250. The span
 * object itself goes into the list, so a slot may be given back only once.
 */
function give({ free }: Shelf, span: Span): void {
  const after = free.findIndex(other => other.x > span.x)
  const at = after < 0 ? free.length : after
  free.splice(at, 0, span)
  for (let i = Math.min(at + 1, free.length - 1); i > 0 && i >= at; i--) {
    if (free[i - 1].x + free[i - 1].w !== free[i].x) continue
    free[i - 1].w += free[i].w
    free.splice(i, 1)
  }
}

/** Shared textures in which pictures and texts lie side by side, so that most of a screen is one draw call. */
export class Pages {
  private readonly pages: Page[] = []

  constructor(private renderer: WebGLRenderer) {}

  take(w: number, h: number): Slot {
    if (w > LARGE || h > LARGE) {
      const texture = new Texture({ source: emptySource(w, h) })
      return { texture, x: 0, y: 0, page: null, shelf: null, span: { x: 0, w } }
    }
    const width = room(w)
    const height = room(h)
    for (const page of this.pages) {
      // A picture 40 high accepts shelves up to 50 high; otherwise a new shelf is opened. Wasting
      // more height comes only after every page has refused, and before another page is made.
      const slot = this.place(page, width, height, height * 1.25) ?? this.shelve(page, width, height)
      if (slot) return this.cut(slot, w, h)
    }
    for (const page of this.pages) {
      const slot = this.place(page, width, height, PAGE)
      if (slot) return this.cut(slot, w, h)
    }
    const page = { source: emptySource(PAGE, PAGE), shelves: [], top: 0 }
    this.pages.push(page)
    return this.cut(this.shelve(page, width, height)!, w, h)
  }

  give(slot: Slot): void {
    const { page, shelf, texture } = slot
    // The source goes too when the slot has no page; a page's source is still shown by others.
    texture.destroy(!page)
    if (!page || !shelf) return
    give(shelf, slot.span)
    // Only shelves at the end can go, since `top` is where the next one starts. An empty shelf
    // further up waits until those after it are empty too.
    while (page.shelves.at(-1)?.free[0]?.w === PAGE) page.top = page.shelves.pop()!.y
  }

  /** Copies a part of a canvas, or a whole bitmap, into the slot. */
  copy(slot: Slot, from: HTMLCanvasElement | OffscreenCanvas | ImageBitmap, x = 0, y = 0): void {
    const { gl, texture: textures } = this.renderer
    const { source, frame } = slot.texture
    const edge = slot.page ? GUTTER : 0
    textures.bindSource(source, 0)
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true)
    gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, x)
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, y)
    const w = Math.min(frame.width + 2 * edge, from.width - x)
    const h = Math.min(frame.height + 2 * edge, from.height - y)
    gl.texSubImage2D(gl.TEXTURE_2D, 0, slot.x, slot.y, w, h, gl.RGBA, gl.UNSIGNED_BYTE, from)
    // These settings belong to the whole context, so later uploads would skip pixels as well.
    gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, 0)
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0)
  }

  private place(page: Page, w: number, h: number, highest: number): Omit<Slot, 'texture'> | null {
    let best: Shelf | null = null
    for (const shelf of page.shelves) {
      // The lowest shelf that is high enough wins, and of equal ones the first.
      if (shelf.h < h || shelf.h > highest || (best && best.h <= shelf.h)) continue
      if (shelf.free.some(free => free.w >= w)) best = shelf
    }
    const span = best && take(best, w)
    return best && span && { x: span.x, y: best.y, page, shelf: best, span }
  }

  private shelve(page: Page, w: number, h: number): Omit<Slot, 'texture'> | null {
    if (page.top + h > PAGE) return null
    const shelf = { y: page.top, h, free: [{ x: 0, w: PAGE }] }
    page.shelves.push(shelf)
    page.top += h
    return this.place(page, w, h, h)
  }

  private cut(slot: Omit<Slot, 'texture'>, w: number, h: number): Slot {
    const frame = new Rectangle(slot.x + GUTTER, slot.y + GUTTER, w, h)
    return { ...slot, texture: new Texture({ source: slot.page!.source, frame }) }
  }
}
