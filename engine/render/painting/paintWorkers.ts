import { clamp } from '#engine/clamp'
import type { Job, Pixels } from './bake'
import type { Answer, DrawingJob, Order, Product, SoundJob } from './painter'

/** `lost`: the worker ended, and another try may help. */
type Waiting = (product: Product | null, lost: boolean) => void

interface Painter {
  worker: Worker
  jobs: Map<string, { done: Waiting; effort: number }>
  /** Looks since it was last heard of. */
  silence: number
  /** Looks until it is given up. */
  maxSilentLooks: number
}

const soundPrefix = 'sound '
/** Keeps a painter busy while a slow page draws a frame, and yet is soon done when others are wanted. */
const maxQueuedPixels = 150_000
/** The smallest picture takes as long as so many pixels. */
const minJobPixels = 5000
/** A piece of music takes as long as a hundred pictures; none may wait behind it. */
const musicPixels = 100 * maxQueuedPixels
/** Of workers that end one soon after the other, before the page paints for itself. */
const maxRestarts = 6
/** Without a loss for so long the earlier ones are forgotten: a phone ends workers now and then. */
const restartsForgottenMs = 180_000
/** Times the number of workers that ended. */
const restartDelayMs = 500
/** Between two signs of life of a worker, and between two looks for them. */
export const heartbeatMs = 5000
/**
 * A worker that has not been heard of at so many looks is not coming back. Music keeps it silent for a while on a slow
 * device, and before the first sign its code may be on a slow line. Looks are counted, not time: a phone that slept or a
 * page that was busy has heard nobody.
 */
const maxSilentLooks = 12
const maxSilentLooksAtStart = 36

const effortOf = (job: Job | SoundJob) => ('sound' in job ? musicPixels : Math.max(minJobPixels, job.w * job.h))
const load = ({ jobs }: Painter) => [...jobs.values()].reduce((sum, { effort }) => sum + effort, 0)
/** A second picture always lies ready behind the first: a busy page may be long in sending the next. */
const hasRoom = (painter: Painter) => load(painter) < (painter.jobs.size < 2 ? musicPixels : maxQueuedPixels)

/** The worker pool: it paints pictures and makes music, so that neither ever stops a frame. */
export class PaintWorkers {
  private readonly painters: Painter[] = []
  private ended = 0
  private lastEnd = 0
  private isAllWanted = false
  /** No worker can paint here: the page has loaded what it takes. */
  gone = false

  constructor(
    private readonly start: () => Worker,
    /** Loads into the page what painting takes. */
    private readonly loadArt: () => Promise<unknown> = async () => {},
  ) {
    const count = clamp((navigator.hardwareConcurrency ?? 2) - 1, 1, 3)
    for (let i = 0; i < count; i++) this.hire()
    setInterval(() => this.look(), heartbeatMs)
  }

  /** Whether somebody has too little to do: what waits outside can still be dropped or overtaken. */
  get free(): boolean {
    return this.painters.some(hasRoom)
  }

  paint({ key, path, mood, w, h }: Job, done: (picture: Pixels | null, lost: boolean) => void): void {
    this.send({ key, path, mood, w, h }, done as Waiting)
  }

  /** A picture to draw with. */
  paintDrawing(job: Job, done: (picture: ImageBitmap | null, lost: boolean) => void): void {
    if (this.painters.length > 0) this.send({ ...job, toDraw: true }, done as Waiting)
    else setTimeout(() => done(null, true), restartDelayMs)
  }

  /** The samples of a sound; null when that failed. */
  synthesize(sound: string, rate: number): Promise<Float32Array<ArrayBuffer> | null> {
    return new Promise(done => {
      if (this.painters.length > 0) this.send({ key: soundPrefix + sound, sound, rate }, done as Waiting)
      else done(null)
    })
  }

  /** Whether pictures are on their way: what nobody waits for can come later. */
  get paints(): boolean {
    return this.painters.some(({ jobs }) => [...jobs.keys()].some(key => !key.startsWith(soundPrefix)))
  }

  /** The first screen stands: what the next ones need can come. */
  prepare(): void {
    // A second one makes the music.
    if (this.painters.length === 1) this.hire()
    this.isAllWanted = true
    for (const { worker } of this.painters) worker.postMessage('load the rest' satisfies Order)
  }

  private hire(): void {
    const worker = this.start()
    const painter: Painter = { worker, jobs: new Map(), silence: 0, maxSilentLooks: maxSilentLooksAtStart }
    worker.onmessage = ({ data }: MessageEvent<Answer>) => {
      painter.silence = 0
      painter.maxSilentLooks = maxSilentLooks
      if (data === 'still here') return
      if ('gaveUp' in data) this.dismiss(painter, data.gaveUp)
      else this.take(painter, data.key, data.product)
    }
    worker.onerror = event => {
      event.preventDefault()
      this.dismiss(painter, event.message)
    }
    if (this.isAllWanted) worker.postMessage('load the rest' satisfies Order)
    this.painters.push(painter)
  }

  private take(painter: Painter, key: string, product: Product | null): void {
    const job = painter.jobs.get(key)
    painter.jobs.delete(key)
    job?.done(product, false)
  }

  private dismiss(painter: Painter, why: string): void {
    const at = this.painters.indexOf(painter)
    if (at < 0) return
    console.warn(`A painter ended: ${why}`)
    this.painters.splice(at, 1)
    painter.worker.terminate()
    const now = Date.now()
    this.ended = now - this.lastEnd < restartsForgottenMs ? this.ended + 1 : 1
    this.lastEnd = now
    if (this.ended <= maxRestarts) setTimeout(() => this.hire(), restartDelayMs * this.ended)
    else if (this.painters.length === 0) this.paintInPage()
    else setTimeout(() => this.gone || this.hire(), restartsForgottenMs)
    for (const { done } of painter.jobs.values()) done(null, true)
  }

  /** The page paints from now on. */
  private paintInPage(): void {
    this.loadArt().then(
      () => {
        this.gone = true
      },
      () => setTimeout(() => this.paintInPage(), restartDelayMs * maxRestarts),
    )
  }

  private look(): void {
    for (const painter of [...this.painters]) {
      if (++painter.silence > painter.maxSilentLooks && painter.jobs.size > 0) this.dismiss(painter, 'no sign of life')
    }
  }

  private send(job: Job | DrawingJob | SoundJob, done: Waiting): void {
    // One never plays: pictures do not wait until music is made.
    const able = 'sound' in job && this.painters.length > 1 ? this.painters.slice(1) : this.painters
    const painter = able.reduce((a, b) => (load(b) < load(a) ? b : a))
    const first = painter.jobs.get(job.key)
    if (first) {
      // It is on its way already, for somebody who may not want it any more but waits for the end.
      const { done: tell } = first
      first.done = (...made) => {
        tell(...made)
        done(...made)
      }
      return
    }
    painter.jobs.set(job.key, { done, effort: effortOf(job) })
    painter.worker.postMessage(job satisfies Order)
  }
}
