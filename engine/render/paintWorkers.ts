import { madeSound } from '../sounds'
import { bake, type Job } from './bake'
import { loadFonts } from './fonts'

interface SoundJob {
  key: string
  sound: string
  rate: number
}
type Product = ImageBitmap | Float32Array<ArrayBuffer>
interface Answer {
  key: string
  product: Product | null
}
type Waiting = (product: Product | null) => void

interface Painter {
  worker: Worker
  jobs: Map<string, Waiting>
  /** A piece of music takes as long as a hundred pictures; none may wait behind it. */
  plays: boolean
}

const SOUND = 'sound '
const FULL = 2
const load = ({ jobs, plays }: Painter) => (plays ? FULL : 0) + jobs.size

/** A few workers that paint pictures and make music, so that neither ever stops a frame. */
export class PaintWorkers {
  private readonly workers: Painter[]

  constructor(start: () => Worker) {
    const count = Math.max(1, Math.min(3, (navigator.hardwareConcurrency ?? 2) - 1))
    this.workers = Array.from({ length: count }, () => {
      const worker = start()
      const jobs = new Map<string, Waiting>()
      const painter: Painter = { worker, jobs, plays: false }
      worker.onmessage = ({ data }: MessageEvent<Answer>) => {
        const done = jobs.get(data.key)
        jobs.delete(data.key)
        if (data.key.startsWith(SOUND)) painter.plays = false
        done?.(data.product)
      }
      worker.onerror = event => {
        console.error(event.message)
        for (const done of jobs.values()) done(null)
        jobs.clear()
      }
      return painter
    })
  }

  /** Whether somebody has nothing to do: what waits outside can still be dropped or overtaken. */
  get free(): boolean {
    return this.workers.some(painter => load(painter) < FULL)
  }

  paint({ key, path, mood, w, h }: Job, done: (picture: ImageBitmap | null) => void): void {
    this.send({ key, path, mood, w, h }, done as Waiting)
  }

  /** The samples of a sound; null when that failed. */
  synthesize(sound: string, rate: number): Promise<Float32Array<ArrayBuffer> | null> {
    return new Promise(done => this.send({ key: SOUND + sound, sound, rate }, done as Waiting))
  }

  private send(job: Job | SoundJob, done: Waiting): void {
    const painter = this.workers.reduce((a, b) => (load(b) < load(a) ? b : a))
    painter.jobs.set(job.key, done)
    if ('sound' in job) painter.plays = true
    painter.worker.postMessage(job)
  }
}

function make(job: Job | SoundJob): Product | null {
  try {
    if ('sound' in job) return madeSound(job.sound).samples(job.rate) as Float32Array<ArrayBuffer>
    return bake(job).transferToImageBitmap()
  } catch (error) {
    console.error(`Making ${job.key} failed`, error)
    return null
  }
}

/** The worker's side; the caller has registered the families and may bring what they have to know. */
export async function servePaints(knowledge?: Promise<unknown>): Promise<void> {
  const jobs: (Job | SoundJob)[] = []
  let ready = false
  const { fonts } = self as unknown as { fonts: FontFaceSet }
  const serve = async (job: Job | SoundJob) => {
    let product = make(job)
    // Rarer letters begin to load when they are first painted.
    if (fonts.status === 'loading' && !('sound' in job)) {
      await fonts.ready
      product = make(job)
    }
    const transfer = product ? [product instanceof ImageBitmap ? product : product.buffer] : []
    self.postMessage({ key: job.key, product } satisfies Answer, { transfer })
  }
  self.onmessage = ({ data }: MessageEvent<Job | SoundJob>) => {
    if (ready) void serve(data)
    else jobs.push(data)
  }
  await Promise.all([loadFonts(), knowledge])
  ready = true
  for (const job of jobs) void serve(job)
}
