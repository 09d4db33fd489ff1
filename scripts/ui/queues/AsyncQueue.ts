import { begin, type Task, warnFinishedTwice } from './TaskQueue'

/** Steps of a load: they run once, one after another, when all are known. */
export class AsyncQueue {
  /** Runs after the last step. */
  complete: (() => void) | null = null
  private readonly tasks: Task[] = []

  /** Steps that have not begun. */
  get size(): number {
    return this.tasks.length
  }

  push(task: Task): void {
    this.tasks.push(task)
  }

  play(): void {
    const task = this.tasks.shift()
    if (!task) {
      this.complete?.()
      return
    }
    let isOver = false
    begin(task, () => {
      if (isOver) {
        warnFinishedTwice()
        return
      }
      isOver = true
      this.play()
    })
  }
}
