import { Rectangle, Texture, TextureSource, type WebGLRenderer } from 'pixi.js'
import { gutterPixels, type Pixels } from './bake'
import { type Place, ShelfPacker } from './shelfPacker'

const pageSize = 2048
/** Larger pictures have a texture of their own. */
const maxSharedSide = 1024

const sharedSources = new WeakSet<TextureSource>()

/** A texture of its own is freed when nobody shows it any more; a page stays. */
export const isOnPage = ({ source }: Texture) => sharedSources.has(source)

interface Page {
  source: TextureSource
  shelves: ShelfPacker
}

/** A place on a shared page, or a whole texture. */
export interface Slot {
  texture: Texture
  page: Page | null
  place: Place | null
}

/** Rounded, so that what is given back fits the next one. */
const room = (size: number) => Math.ceil((size + 2 * gutterPixels) / 4) * 4

function emptySource(w: number, h: number): TextureSource {
  return new TextureSource({ width: w, height: h, scaleMode: 'linear', autoGarbageCollect: false })
}

/** The texture atlas: pictures and texts lie side by side on its pages, so that most of a screen is one draw call. */
export class Atlas {
  private readonly pages: Page[] = []

  constructor(private readonly renderer: WebGLRenderer) {}

  take(w: number, h: number): Slot {
    if (w > maxSharedSide || h > maxSharedSide) {
      const source = emptySource(w + 2 * gutterPixels, h + 2 * gutterPixels)
      return {
        texture: new Texture({ source, frame: new Rectangle(gutterPixels, gutterPixels, w, h) }),
        page: null,
        place: null,
      }
    }
    for (const page of this.pages) {
      const place = page.shelves.take(room(w), room(h))
      if (place) return this.cut(page, place, w, h)
    }
    const page = { source: emptySource(pageSize, pageSize), shelves: new ShelfPacker(pageSize) }
    sharedSources.add(page.source)
    this.pages.push(page)
    return this.cut(page, page.shelves.take(room(w), room(h))!, w, h)
  }

  give({ texture, page, place }: Slot): void {
    texture.destroy(!page)
    if (page && place) page.shelves.give(place)
  }

  /** Copies a picture, which has its gutter around it: its pixels, or what a canvas has from `x`, `y` on. */
  copy({ texture, place }: Slot, from: HTMLCanvasElement | OffscreenCanvas | Pixels, x = 0, y = 0): void {
    const { gl } = this.renderer
    const { frame, source } = texture
    // What is bound already is not made active again, and the pixels would land in another texture.
    this.renderer.texture.unbind(texture)
    this.renderer.texture.bindSource(source, 0)
    const isRaw = from instanceof Uint8ClampedArray
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, !isRaw)
    gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, x)
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, y)
    const [w, h] = [frame.width + 2 * gutterPixels, frame.height + 2 * gutterPixels]
    const [at, down] = [place?.x ?? 0, place?.y ?? 0]
    if (isRaw) gl.texSubImage2D(gl.TEXTURE_2D, 0, at, down, w, h, gl.RGBA, gl.UNSIGNED_BYTE, from)
    else gl.texSubImage2D(gl.TEXTURE_2D, 0, at, down, w, h, gl.RGBA, gl.UNSIGNED_BYTE, from)
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true)
    gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, 0)
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0)
  }

  private cut(page: Page, place: Place, w: number, h: number): Slot {
    const frame = new Rectangle(place.x + gutterPixels, place.y + gutterPixels, w, h)
    return { texture: new Texture({ source: page.source, frame }), page, place }
  }
}
