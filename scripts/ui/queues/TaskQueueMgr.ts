/*
 * Keeps a SerialTaskQueue per tag, made on first use. Tasks under one tag line up, while different
 * tags do not wait for each other; calls without a tag share tag 0.
 */
import { SerialTaskQueue } from './SerialTaskQueue'
import type { Task } from './TaskQueue'

/** Serial queues by tag, for work that several screens line up. */
export class TaskQueueMgr {
  private static _instance: TaskQueueMgr | null = null
  private _taskQueues = new Map<string | number, SerialTaskQueue>()

  static getInstance(): TaskQueueMgr {
    TaskQueueMgr._instance ??= new TaskQueueMgr()
    return TaskQueueMgr._instance
  }

  static destory(): void {
    // Only forgets the manager; its queues are not cleared.
    TaskQueueMgr._instance = null
  }

  getTaskQueue(tag: string | number = 0): SerialTaskQueue {
    // The number 0 and the string '0' are different tags.
    let queue = this._taskQueues.get(tag)
    if (!queue) {
      queue = new SerialTaskQueue()
      this._taskQueues.set(tag, queue)
    }
    return queue
  }

  pushTask(task: Task, priority = 0): void {
    this.pushTaskByTag(task, 0, priority)
  }

  pushTaskByTag(task: Task, tag: string | number, priority = 0): void {
    this.getTaskQueue(tag).pushTask(task, priority)
  }

  clearTaskQueue(tag: string | number = 0): void {
    this._taskQueues.get(tag)?.clearTask()
  }

  clearAllTaskQueue(): void {
    // Cleared first, since somebody may still hold a queue that the map forgets.
    for (const queue of this._taskQueues.values()) queue.clearTask()
    this._taskQueues.clear()
  }
}
