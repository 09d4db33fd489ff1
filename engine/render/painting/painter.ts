import { lastPainted } from '#engine/assets/pictures'
import { madeSound } from '#engine/assets/sounds'
import { bake, type Job, type Pixels, rawPixels } from './bake'
import { type FontFile, loadFonts } from './fonts'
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

/** What the page sends: something to make, or the wish to learn the rest before it is needed. */
export type Order = Job | DrawingJob | SoundJob | 'learn the rest'
export type Answer = { key: string; product: Product | null } | { gaveUp: string } | 'still here'

/** What painting takes beside the painters that are there at once. */
export interface Lessons {
  /** for the first screens */
  first(): Promise<unknown>
  /** for all others */
  rest(): Promise<unknown>
}

/** A picture that took so long to paint is kept for the next visit. */
const worthKeepingMs = 10

/**
 * The worker's side: makes what the page orders. A worker that cannot learn gives up, and the page starts another.
 * `edition` names the painters; without it nothing is kept.
 */
export function servePaints(fontFiles: FontFile[], lessons: Lessons, edition = ''): void {
  const cache = new PictureCache(edition)
  const { fonts } = self as unknown as { fonts: FontFaceSet }
  let knowsAll = false
  let learning: Promise<unknown> | null = null
  const learn = () =>
    (learning ??= lessons.rest().then(() => {
      knowsAll = true
    }))
  const tell = (answer: Answer, transfer: Transferable[] = []) => self.postMessage(answer, { transfer })

  async function paint(job: Job): Promise<OffscreenCanvas> {
    let start = performance.now()
    lastPainted.hasWords = false
    let canvas = bake(job)
    if (lastPainted.hasWords && fonts.status === 'loading') {
      // Rarer letters begin to load when they are first painted; pictures without words do not wait for them.
      await fonts.ready
      start = performance.now()
      canvas = bake(job)
    }
    if (performance.now() - start >= worthKeepingMs && !lacksLetters()) cache.keep(job.key, canvas)
    return canvas
  }

  /** Others stand in for them, and may do better next time. */
  const lacksLetters = () => [...fonts].some(({ status }) => status === 'error')

  async function make(job: Job | SoundJob): Promise<Product> {
    if ('sound' in job) return (await madeSound(job.sound).samples(job.rate)) as Float32Array<ArrayBuffer>
    return handOver(await paint(job), job)
  }

  const handOver = (canvas: OffscreenCanvas, job: Job) =>
    'toDraw' in job ? createImageBitmap(canvas) : rawPixels(canvas)

  async function serve(job: Job | SoundJob): Promise<Product | null> {
    const known = 'sound' in job ? null : await cache.find(job.key)
    if (known) return handOver(known, job as Job)
    await started
    for (;;) {
      try {
        return await make(job)
      } catch (error) {
        if (knowsAll) {
          console.error(`Making ${job.key} failed`, error)
          return null
        }
      }
      await learn()
    }
  }

  tell('still here')
  setInterval(() => tell('still here'), heartbeatMs)
  const started = Promise.all([loadFonts(fontFiles), lessons.first()])
  self.onmessage = ({ data: order }: MessageEvent<Order>) => {
    const work =
      order === 'learn the rest'
        ? started.then(async ([letters]) => {
            await learn()
            letters.next() // the page has fetched them meanwhile
          })
        : serve(order).then(product =>
            tell(
              { key: order.key, product },
              product ? [product instanceof ImageBitmap ? product : product.buffer] : [],
            ),
          )
    work.catch(error => tell({ gaveUp: String(error) }))
  }
}
