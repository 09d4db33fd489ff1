import { lastPainted } from '#engine/assets/pictures'
import { madeSound } from '#engine/assets/sounds'
import { bake, type Job, type Pixels, rawPixels } from './bake'
import { type FontFile, type Letters, loadFonts } from './fonts'
import { heartbeatMs } from './paintWorkers'
import { PictureCache } from './pictureCache'

export interface SoundJob {
  key: string
  sound: string
  rate: number
}
/** A picture to draw with; others are made for textures. */
export interface DrawingJob extends Job {
  toDraw: true
}
export type Product = Pixels | ImageBitmap | Float32Array<ArrayBuffer>

/** What the page sends: something to make, or the wish to load the rest before it is needed. */
export type Order = Job | DrawingJob | SoundJob | 'load the rest'
export type Answer = { key: string; product: Product | null } | { gaveUp: string } | 'still here'

/** What painting takes beside the painters that are there at once. */
export interface ArtLoader {
  /** for the first screens */
  loadFirst(): Promise<unknown>
  /** for all others */
  loadRest(): Promise<unknown>
}

/** A picture that took so long to paint is kept for the next visit. */
const worthKeepingMs = 10

function tell(answer: Answer, transfer: Transferable[] = []): void {
  self.postMessage(answer, { transfer })
}

const handOver = (canvas: OffscreenCanvas, job: Job) =>
  'toDraw' in job ? createImageBitmap(canvas) : rawPixels(canvas)

/** Makes pictures and sounds. When something is missing for that, it loads the rest first. */
class Maker {
  private readonly fonts = (self as unknown as { fonts: FontFaceSet }).fonts
  private readonly cache: PictureCache
  private readonly started: Promise<[Letters, unknown]>
  private loading: Promise<void> | null = null
  private isAllLoaded = false

  constructor(
    fontFiles: FontFile[],
    private readonly loader: ArtLoader,
    edition: string,
  ) {
    this.cache = new PictureCache(edition)
    this.started = Promise.all([loadFonts(fontFiles), loader.loadFirst()])
  }

  async obey(order: Order): Promise<void> {
    if (order === 'load the rest') {
      const [letters] = await this.started
      await this.loadRest()
      letters.next() // the page has fetched them meanwhile
      return
    }
    const product = await this.serve(order)
    tell({ key: order.key, product }, product ? [product instanceof ImageBitmap ? product : product.buffer] : [])
  }

  private loadRest(): Promise<void> {
    this.loading ??= this.loader.loadRest().then(() => {
      this.isAllLoaded = true
    })
    return this.loading
  }

  private async serve(job: Job | SoundJob): Promise<Product | null> {
    const known = 'sound' in job ? null : await this.cache.find(job.key)
    if (known) return handOver(known, job as Job)
    await this.started
    for (;;) {
      try {
        return await this.make(job)
      } catch (error) {
        if (this.isAllLoaded) {
          console.error(`Making ${job.key} failed`, error)
          return null
        }
      }
      await this.loadRest()
    }
  }

  private async make(job: Job | SoundJob): Promise<Product> {
    if ('sound' in job) return (await madeSound(job.sound).samples(job.rate)) as Float32Array<ArrayBuffer>
    return handOver(await this.paint(job), job)
  }

  private async paint(job: Job): Promise<OffscreenCanvas> {
    let start = performance.now()
    lastPainted.hasWords = false
    let canvas = bake(job)
    if (lastPainted.hasWords && this.fonts.status === 'loading') {
      // Rarer letters begin to load when they are first painted; pictures without words do not wait for them.
      await this.fonts.ready
      start = performance.now()
      canvas = bake(job)
    }
    if (performance.now() - start >= worthKeepingMs && !this.lacksLetters) this.cache.keep(job.key, canvas)
    return canvas
  }

  /** Others stand in for them, and may do better next time. */
  private get lacksLetters(): boolean {
    return [...this.fonts].some(({ status }) => status === 'error')
  }
}

/**
 * The worker's side: makes what the page orders. A worker that cannot load something gives up, and the page starts another.
 * `edition` names the painters; without it nothing is kept.
 */
export function servePaints(fontFiles: FontFile[], loader: ArtLoader, edition = ''): void {
  tell('still here')
  setInterval(() => tell('still here'), heartbeatMs)
  const maker = new Maker(fontFiles, loader, edition)
  self.onmessage = ({ data: order }: MessageEvent<Order>) => {
    maker.obey(order).catch(error => tell({ gaveUp: String(error) }))
  }
}
