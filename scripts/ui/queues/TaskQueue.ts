import { report } from '#engine'

/** Work that ends when it calls back, at once or much later. */
export type Task = (done: () => void) => void

export interface QueueTask {
  task: Task
  priority: number
  taskDesc?: string
  isFinshed: boolean
}

/** A task that fails is over: it must not hold those behind it. */
export function begin(task: Task, done: () => void): void {
  try {
    task(done)
  } catch (error) {
    report(error)
    done()
  }
}

/** Lower priorities first, equal ones in the order in which they came. */
export function insertByPriority(queue: QueueTask[], task: Task, priority: number): number {
  const place = queue.findLastIndex(waiting => waiting.priority <= priority) + 1
  queue.splice(place, 0, { task, priority, isFinshed: false })
  return place
}

export const warnFinishedTwice = (): void => console.warn('your task finish twice!')

/** Tasks one after another, each started by the end of the last one or, in manual mode, by hand. */
export class TaskQueue {
  private _curTask: QueueTask | null = null
  private mPauseTask = false
  private mAuto = true
  private _taskQueue: QueueTask[] = []

  /** Starts nothing. */
  pushTask(task: Task, priority = 0): void {
    insertByPriority(this._taskQueue, task, priority)
  }

  AutoExecuteNextTask(): void {
    if (!this.mPauseTask && this.mAuto) this.runNext()
  }

  /** Whether it started one. */
  executeNextTask(): boolean {
    const idle = this._curTask ? this._curTask.isFinshed : !this.mPauseTask
    return idle && this.runNext()
  }

  private runNext(): boolean {
    const record = this._taskQueue.shift() ?? null
    this._curTask = record
    if (!record) return false
    begin(record.task, () => {
      record.isFinshed = true
      if (record === this._curTask) this.AutoExecuteNextTask()
      else warnFinishedTwice()
    })
    return true
  }

  setAutoState(auto: boolean): void {
    this.mAuto = auto
    if (this._curTask?.isFinshed) this.AutoExecuteNextTask()
  }

  getAutoState(): boolean {
    return this.mAuto
  }

  pauseTask(): void {
    this.mPauseTask = true
  }

  reuseTask(): void {
    this.mPauseTask = false
    this.executeNextTask()
  }

  jumpForwardTask(count: number): void {
    if (count > 0 && !this.mPauseTask) this._taskQueue.splice(0, count)
  }

  jumpForwardTaskAndExecute(count: number): void {
    if (count <= 0 || this.mPauseTask) return
    this._taskQueue.splice(0, count - 1)
    this.executeNextTask()
  }

  clearTask(): void {
    this._curTask = null
    this._taskQueue = []
  }

  getCurTask(): QueueTask | null {
    return this._curTask
  }

  getCurTaskFinsh(): boolean {
    return this._curTask?.isFinshed ?? true
  }

  getTaskLength(): number {
    return this._taskQueue.length
  }
}
