/*
 * Keeps the started task in _curTask and the waiting ones by priority; each completion pulls the
 * next. A push starts work only while _curTask is null.
 */
import { begin, insertByPriority, type QueueTask, type Task, warnFinishedTwice } from './TaskQueue'

/** Starts each task as soon as the one before is done, the first one with its push. */
export class SerialTaskQueue {
  private _curTask: QueueTask | null = null
  private _taskQueue: QueueTask[] = []
  private mPauseTask = false

  pushTask(task: Task, priority = 0): void {
    const place = insertByPriority(this._taskQueue, task, priority)
    if (place === 0 && !this._curTask) this.executeNextTask()
  }

  executeNextTask(): void {
    // A task that ends during a pause stays in _curTask, so pushes only collect until reuseTask.
    if (this.mPauseTask) return
    const record = this._taskQueue.shift() ?? null
    this._curTask = record
    if (!record) return
    begin(record.task, () => {
      if (record === this._curTask) this.executeNextTask()
      else warnFinishedTwice()
    })
  }

  pauseTask(): void {
    this.mPauseTask = true
  }

  /**
   * Unlike reuseTask, lifting the pause here starts nothing.
   */
  setTaskState(paused: boolean): void {
    this.mPauseTask = paused
  }

  reuseTask(): void {
    if (!this.mPauseTask) return
    this.mPauseTask = false
    this.executeNextTask()
  }

  clearTask(): void {
    // A task still running is not stopped; its completion no longer matches and only warns.
    this._curTask = null
    this._taskQueue = []
  }

  getCurTaskFinsh(): boolean {
    return this._curTask === null
  }

  getTaskLength(): number {
    return this._taskQueue.length
  }
}
