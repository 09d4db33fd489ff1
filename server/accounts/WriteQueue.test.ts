/*
 * Drives a WriteQueue with a file and a reserve that exist only in memory, so that a test decides
 * when each write ends and whether it fails. `change` adds keys and flushes, `end` settles the
 * oldest open write, and `written` keeps the keys of each write for comparison.
 */
import { asBinary, type Key } from 'lmdb'
import { expect, onTestFinished, test, vi } from 'vitest'
import { WriteQueue } from './WriteQueue'

/** A file whose writes end when the test says so, and a disk that may be full. */
function begin() {
  // Has to come before the queue is made, which starts its timer at once.
  vi.useFakeTimers({ toFake: ['setInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const written: Key[][] = []
  const ends: { done: () => void; failed: (reason: Error) => void }[] = []
  const file = {
    encoded: () => asBinary(Buffer.alloc(1)),
    write(changes: Iterable<readonly [Key, unknown]>) {
      written.push(Array.from(changes, ([key]) => key))
      return new Promise<void>((done, failed) => ends.push({ done, failed }))
    },
  }
  const reserve = {
    isGone: false,
    fill() {
      this.isGone = false
    },
    // Answers true only while there was something to give up. On false the queue counts as stuck.
    giveUp() {
      const { isGone } = this
      this.isGone = true
      return !isGone
    },
  }
  const queue = new WriteQueue(file, reserve)
  const change = (...keys: Key[]) => {
    for (const key of keys) queue.add(key)
    return queue.flush()
  }
  /** The next write begins, and ends like this. */
  const end = async (way: 'done' | 'failed') => {
    // A write begins some turns after `flush`, when encoding is done, so it has to be waited for.
    await expect.poll(() => ends.length).toBeGreaterThan(0)
    ends.shift()![way](new Error('no room'))
  }
  return { queue, change, end, written }
}

test('what changes during a write is written by one more, and whoever changes nothing waits for neither', async () => {
  const { queue, change, end, written } = begin()
  const first = change(1, 2)
  await expect.poll(() => written).toEqual([[1, 2]])
  // All three share the one write that waits for the first. Key 2 is added twice and written once.
  const later = [change(2), change(3), change(2)]
  expect(queue.flush()).toBeUndefined()
  await end('done')
  await first
  await end('done')
  await Promise.all(later)
  expect(written).toEqual([
    [1, 2],
    [2, 3],
  ])
})

test('on a full disk the reserve makes room for what was told; after it nobody waits, until there is room again', async () => {
  const { queue, change, end, written } = begin()
  const first = change(1)
  await end('failed')
  await end('done')
  await first
  expect([queue.isFull, queue.isStuck]).toEqual([true, false])
  // Resolves although nothing was written: the reserve is gone already, and the queue is stuck.
  const second = change(2)
  await end('failed')
  await second
  expect([queue.isFull, queue.isStuck]).toEqual([true, true])
  expect(change(3)).toBeUndefined()
  // As long as the queue's retry delay. Key 3 was kept although nobody waited for it, and goes
  // along with 2.
  vi.advanceTimersByTime(3000)
  await end('done')
  await expect.poll(() => queue.isFull).toBe(false)
  expect(written).toEqual([[1], [1], [2], [2, 3]])
})
