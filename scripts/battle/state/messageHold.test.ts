/*
 * Checks when the hold on the server's messages begins and ends, with `isCaching` as the sign that
 * they wait. `messageHold` and the socket are shared by all tests, so each test starts from a
 * reset state and a fake clock. The tests take, release or drop holds and then look at the flag.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { messageHold } from './messageHold'

const socket = WebSocketMgr.instance

// `forget` delivers nothing, so the flag is reset by hand. The returned function runs after each
// test.
beforeEach(() => {
  vi.useFakeTimers()
  messageHold.forget()
  socket.isCaching = false
  return () => vi.useRealTimers()
})

test('of two animations that overlap the last one lets the messages go', () => {
  const first = messageHold.take()
  const second = messageHold.take()
  first()
  first()
  expect(socket.isCaching).toBe(true)
  second()
  expect(socket.isCaching).toBe(false)
})

test('a second hold does not prolong the first: after three seconds the messages come whatever still plays', () => {
  messageHold.take()
  vi.advanceTimersByTime(2000)
  const late = messageHold.take()
  vi.advanceTimersByTime(1000)
  expect(socket.isCaching).toBe(false)

  // The first hold has run out, so this take clears the old holders; `late` no longer finds itself
  // among them and cannot release `next`.
  const next = messageHold.take()
  late()
  expect(socket.isCaching).toBe(true)
  next()
  expect(socket.isCaching).toBe(false)
})

test('an opening may take longer, and what follows it is limited again', () => {
  const opened = messageHold.takeUntimed()
  vi.advanceTimersByTime(10_000)
  expect(socket.isCaching).toBe(true)
  opened()
  messageHold.take()
  vi.advanceTimersByTime(3000)
  expect(socket.isCaching).toBe(false)
})

test('what still plays after the line was lost does not release the battle that is told again', () => {
  const release = messageHold.take()
  socket.Close(true)
  socket.isCaching = true
  release()
  expect(socket.isCaching).toBe(true)
})

test('what a battle left behind does not release the messages that wait for the next scene', () => {
  const release = messageHold.take()
  messageHold.forget()
  release()
  expect(socket.isCaching).toBe(true)
})

test('who leaves gets his answer before what is still to be shown', () => {
  messageHold.take()
  // For three seconds from here `take` holds nothing; the 4000 ms below step past that.
  messageHold.leave()
  messageHold.take()
  expect(socket.isCaching).toBe(false)
  vi.advanceTimersByTime(4000)
  messageHold.take()
  expect(socket.isCaching).toBe(true)
})

test('nothing waits for a page that is hidden, except the end of the battle', () => {
  messageHold.take()
  messageHold.lookAway()
  messageHold.take()
  expect(socket.isCaching).toBe(false)
  // An untimed hold ignores the skip set by `lookAway`, and a further `lookAway` does not deliver
  // while it lasts.
  const seen = messageHold.takeUntimed()
  messageHold.lookAway()
  expect(socket.isCaching).toBe(true)
  seen()
  messageHold.lookAgain()
  messageHold.take()
  expect(socket.isCaching).toBe(true)
})
