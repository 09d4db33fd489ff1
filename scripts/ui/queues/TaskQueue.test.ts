/*
 * Pins down order, completion and pausing for the three queues. Most tasks come from recorder,
 * which notes each start and keeps the done callback until finish releases it, so a test can look
 * at the queue between a task's start and its end.
 */
import { describe, expect, test, vi } from 'vitest'
import { AsyncQueue } from './AsyncQueue'
import { SerialTaskQueue } from './SerialTaskQueue'
import { TaskQueue } from './TaskQueue'

/** Tasks that write their name down and end when told to. */
function recorder() {
  const ran: string[] = []
  const open: (() => void)[] = []
  const task = (name: string) => (done: () => void) => {
    ran.push(name)
    open.push(done)
  }
  // Ends the task that has been open longest; with none open it does nothing.
  return { ran, task, finish: () => open.shift()?.() }
}

describe('task queues', () => {
  test('run by priority, equal ones in order', () => {
    const { ran, task, finish } = recorder()
    const queue = new TaskQueue()
    // The queue grows as a, then b a, then b a c, then d b a c.
    for (const [name, priority] of [
      ['a', 5],
      ['b', 1],
      ['c', 5],
      ['d', 0],
    ] as const)
      queue.pushTask(task(name), priority)
    queue.AutoExecuteNextTask()
    // Each call ends one task and thereby starts the next; the last finds the queue empty.
    for (let i = 0; i < 4; i++) finish()
    expect(ran).toEqual(['d', 'b', 'a', 'c'])
  })

  test('a second completion, or one of a dropped task, only warns', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    const queue = new TaskQueue()
    const ran: string[] = []
    let finishFirst = () => {}
    queue.pushTask(done => (finishFirst = done))
    // Never calls done, so 'third' could only start if the repeated completion of the first task
    // counted.
    queue.pushTask(() => ran.push('second'))
    queue.pushTask(() => ran.push('third'))
    queue.AutoExecuteNextTask()
    finishFirst()
    finishFirst()
    expect(ran).toEqual(['second'])
    expect(warn).toHaveBeenCalledWith('your task finish twice!')
    warn.mockRestore()
  })

  test('in manual mode each step waits for the task and for the hand', () => {
    const { ran, task, finish } = recorder()
    const queue = new TaskQueue()
    queue.setAutoState(false)
    for (const name of ['a', 'b', 'c', 'd']) queue.pushTask(task(name))
    expect(queue.executeNextTask()).toBe(true)
    // Refused, because a has started but not ended.
    expect(queue.executeNextTask()).toBe(false)
    finish()
    // Drops two of the three waiting tasks, b and c, and starts d.
    queue.jumpForwardTaskAndExecute(3)
    expect(ran).toEqual(['a', 'd'])
    finish()
    expect(queue.executeNextTask()).toBe(false)
  })

  test.each([new TaskQueue(), new SerialTaskQueue()])('a task that fails holds nobody', queue => {
    const failed = vi.spyOn(console, 'error').mockReturnValue()
    const { ran, task } = recorder()
    queue.pushTask(() => {
      throw new Error('broken')
    })
    queue.pushTask(task('b'))
    // Only the TaskQueue needs this call; begin ends the broken task and b follows. The serial
    // queue has run both within their pushes and finds nothing left.
    queue.executeNextTask()
    expect([failed.mock.calls.length, ran]).toEqual([1, ['b']])
    failed.mockRestore()
  })

  test('a serial queue starts inside the push and keeps collecting while paused', () => {
    const { ran, task, finish } = recorder()
    const queue = new SerialTaskQueue()
    queue.pushTask(task('a'))
    expect(ran).toEqual(['a'])
    queue.pushTask(task('b'))
    queue.pauseTask()
    // Ends a during the pause, so b has to wait for reuseTask.
    finish()
    expect(ran).toEqual(['a'])
    queue.reuseTask()
    expect(ran).toEqual(['a', 'b'])
  })
})

test('the steps of a load run one after another, and then it is complete, once', () => {
  const steps = new AsyncQueue()
  const ran: string[] = []
  let finish = () => {}
  steps.push(done => {
    ran.push('folder')
    finish = done
  })
  steps.push(done => {
    ran.push('table')
    done()
  })
  steps.complete = () => ran.push('complete')
  expect([steps.size, ran]).toEqual([2, []])
  steps.play()
  // The size counts only steps that have not begun, so the running one is already out.
  expect([steps.size, ran]).toEqual([1, ['folder']])
  const warned = vi.spyOn(console, 'warn').mockReturnValue()
  finish()
  // The first call ran the table step and complete; this one must only warn, not complete again.
  finish()
  expect([ran, warned.mock.calls.length]).toEqual([['folder', 'table', 'complete'], 1])
  warned.mockRestore()
})
