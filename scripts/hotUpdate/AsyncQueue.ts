/** Work that calls back when it is done; what it passes is not looked at. */
export type AsyncTask = (done: (...results: unknown[]) => void) => void

/** Runs tasks one at a time in the order in which they were pushed, and says when all are done. */
export class AsyncQueue {
  complete: (() => void) | null = null
  private readonly waiting: AsyncTask[] = []

  /** Tasks that have not started yet. */
  get size(): number {
    return this.waiting.length
  }

  push(task: AsyncTask): void {
    this.waiting.push(task)
  }

  play(): void {
    const task = this.waiting.shift()
    if (!task) {
      this.complete?.()
      return
    }
    let open = true
    task(() => {
      if (!open) return
      open = false
      this.play()
    })
  }
}
