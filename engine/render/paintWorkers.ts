import { bake, type Job } from './bake'
import { loadFonts } from './fonts'

interface Answer {
  key: string
  bitmap: ImageBitmap | null
}
type Waiting = (bitmap: ImageBitmap | null) => void

/** A few workers that paint, so that a slow picture never stops a frame. */
export class PaintWorkers {
  private readonly workers: { worker: Worker; jobs: Map<string, Waiting> }[]

  constructor(start: () => Worker) {
    const count = Math.max(1, Math.min(3, (navigator.hardwareConcurrency ?? 2) - 1))
    this.workers = Array.from({ length: count }, () => {
      const worker = start()
      const jobs = new Map<string, Waiting>()
      worker.onmessage = ({ data }: MessageEvent<Answer>) => {
        const done = jobs.get(data.key)
        jobs.delete(data.key)
        done?.(data.bitmap)
      }
      worker.onerror = event => {
        console.error(event.message)
        for (const done of jobs.values()) done(null)
        jobs.clear()
      }
      return { worker, jobs }
    })
  }

  /** Whether somebody has nothing to do: what waits outside can still be dropped or overtaken. */
  get free(): boolean {
    return this.workers.some(({ jobs }) => jobs.size < 2)
  }

  paint(job: Job, done: Waiting): void {
    const idlest = this.workers.reduce((a, b) => (b.jobs.size < a.jobs.size ? b : a))
    idlest.jobs.set(job.key, done)
    idlest.worker.postMessage({ key: job.key, path: job.path, mood: job.mood, w: job.w, h: job.h } satisfies Job)
  }
}

/** The worker's side; the caller has registered the picture families and may bring what they have to know. */
export async function servePaints(knowledge?: Promise<unknown>): Promise<void> {
  const jobs: Job[] = []
  let ready = false
  const serve = (job: Job) => {
    let bitmap: ImageBitmap | null = null
    try {
      bitmap = bake(job).transferToImageBitmap()
    } catch (error) {
      console.error(`Painting ${job.path} failed`, error)
    }
    self.postMessage({ key: job.key, bitmap } satisfies Answer, { transfer: bitmap ? [bitmap] : [] })
  }
  self.onmessage = ({ data }: MessageEvent<Job>) => {
    if (ready) serve(data)
    else jobs.push(data)
  }
  await Promise.all([loadFonts(), knowledge])
  ready = true
  jobs.forEach(serve)
}
