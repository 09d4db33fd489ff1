/*
 * Pins down how events are delivered: what makes two subscriptions the same, whom a running
 * delivery still reaches, and where the error of a handler goes. Each test has its own `events`,
 * but `app` is shared, so its listeners are dropped before each.
 */
import { beforeEach, expect, test } from 'vitest'
import { app, Events } from '#engine'

let events: Events
let said: string[]
/**
 * Each call makes a new function, so a handler that is to be taken off must be kept, like `third`
 * below.
 */
const say = (what: string) => () => void said.push(what)

beforeEach(() => {
  events = new Events()
  said = []
  app.dropListeners()
})

test('the same subscription counts once, other targets and functions count on their own', () => {
  const fn = function (this: unknown) {
    said.push(String(this))
  }
  events.on('a', fn, 'x')
  events.on('a', fn, 'x')
  events.on('a', fn, 'y')
  events.emit('a')
  expect(said).toEqual(['x', 'y'])
  events.offAll('x')
  events.emit('a')
  expect(said).toEqual(['x', 'y', 'y'])
  events.off('a', fn, 'y')
  expect(events.has('a')).toBe(false)
})

test('what happens during delivery', () => {
  const third = say('3')
  let again = true
  events.on('a', () => {
    said.push('1')
    events.off('a', third)
    events.on('a', say('new'))
    if (!again) return
    again = false
    // The inner delivery says 1, once and new. Back in the outer one, `once` is used up and
    // `third` is off, so nothing more is said.
    events.emit('a') // reaches the new one, which the outer delivery does not
  })
  events.once('a', say('once'))
  events.on('a', third)
  events.emit('a')
  expect(said).toEqual(['1', '1', 'once', 'new'])
})

test('a throwing handler is reported and stops nobody', () => {
  const errors: unknown[] = []
  app.on('error', e => {
    errors.push(e)
    // This second error goes to the console and not to 'error' again, which could go round
    // forever; `errors` keeps one entry.
    throw new Error('the report fails too')
  })
  events.on('a', () => {
    throw new Error('broken')
  })
  events.on('a', say('after'))
  const log = console.error
  console.error = (e: Error) => said.push(e.message)
  events.emit('a')
  console.error = log
  expect(errors).toMatchObject([{ message: 'broken' }])
  expect(said).toEqual(['the report fails too', 'after'])
})
