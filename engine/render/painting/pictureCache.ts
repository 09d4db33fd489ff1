import { software } from './bake'

/** Then painting is quicker than waiting: a browser under load may keep its cache shut for long. */
const readTimeoutMs = 2000
/** Without work for so long, something is put away. */
const idleMs = 1500
/** They wait to be put away, four bytes each. */
const maxWaitingPixels = 6_000_000
/** Those of the first screens come first. */
const maxPictures = 300
const prefix = 'painted '

/**
 * The picture cache: keeps what was slow to paint for the next visit, where the browser allows it. `edition` names the
 * painters: pictures of others are forgotten.
 */
export class PictureCache {
  private readonly kept = new Map<string, OffscreenCanvas>()
  private readonly pages: Promise<{ cache: Cache; keys: Set<string> } | null>
  private resting = 0
  private isShut = false

  constructor(private readonly edition: string) {
    this.pages = edition ? this.open(prefix + edition).catch(() => null) : Promise.resolve(null)
  }

  private get waiting(): number {
    let pixels = 0
    for (const { width, height } of this.kept.values()) pixels += width * height
    return pixels
  }

  async find(key: string): Promise<OffscreenCanvas | null> {
    if (this.isShut) return null
    let timer: ReturnType<typeof setTimeout>
    const late = new Promise<null>(done => {
      timer = setTimeout(() => {
        this.isShut = true
        done(null)
      }, readTimeoutMs)
    })
    return Promise.race([this.look(key), late]).finally(() => clearTimeout(timer))
  }

  private async look(key: string): Promise<OffscreenCanvas | null> {
    const pages = await this.pages
    const address = addressOf(key)
    if (!pages?.keys.has(address)) return null
    try {
      const answer = await pages.cache.match(address)
      if (!answer) return null
      const picture = await createImageBitmap(await answer.blob())
      const canvas = new OffscreenCanvas(picture.width, picture.height)
      canvas.getContext('2d', software)!.drawImage(picture, 0, 0)
      return canvas
    } catch {
      return null
    }
  }

  /** Puts the picture away when there is nothing else to do. */
  keep(key: string, canvas: OffscreenCanvas): void {
    this.rest()
    if (this.edition && this.waiting + canvas.width * canvas.height <= maxWaitingPixels) this.kept.set(key, canvas)
  }

  private async open(name: string) {
    for (const old of await caches.keys()) if (old.startsWith(prefix) && old !== name) await caches.delete(old)
    const cache = await caches.open(name)
    return { cache, keys: new Set((await cache.keys()).map(({ url }) => url)) }
  }

  private rest(): void {
    clearTimeout(this.resting)
    this.resting = self.setTimeout(() => void this.putAway(), idleMs)
  }

  /** One at a time, so that no new picture waits long. */
  private async putAway(): Promise<void> {
    const pages = await this.pages
    const [next] = this.kept
    if (!next) return
    const [key, canvas] = next
    this.kept.delete(key)
    if (!pages || pages.keys.size >= maxPictures) {
      this.kept.clear()
      return
    }
    try {
      await pages.cache.put(addressOf(key), new Response(await canvas.convertToBlob()))
      pages.keys.add(addressOf(key))
    } catch {
      // The device is full: it is painted again next time.
    }
    this.rest()
  }
}

const addressOf = (key: string) => new URL(`/painted/${encodeURIComponent(key)}`, self.location.origin).href
