/*
 * Drives a list of ten rows, each 100 high, behind a window 400 high, by touch, wheel and code,
 * and checks where it comes to lie. The list is built anew before each test, while `clicks`
 * gathers the rows that were tapped and `heard` the list's events except 'scroll'. Moves act on
 * the offset at once; gliding, coming back and arranging need steps of the world.
 */
import { beforeEach, expect, test } from 'vitest'
import { button, input, layout, type ScrollView, scenes, scrollView } from '#engine'
import { start, type World } from '#test/harness'

let g: World
let list: ScrollView
let clicks: string[]
let heard: string[]

const rows = (count: number) =>
  Array.from({ length: count }, (_, i) => {
    const row = button(`row${i}`, { w: 300, h: 100 })
    row.node.on('click', () => clicks.push(row.node.name))
    return row
  })

beforeEach(async () => {
  g = await start()
  clicks = []
  heard = []
  list = scrollView('list', { w: 300, h: 400 }, layout('rows', { dir: 'column' }, ...rows(10)))
  scenes.root.addChild(list.node)
  for (const type of ['ended', 'at-top', 'at-bottom']) list.node.on(type, () => heard.push(type))
  g.steps(1)
})

test('it begins at the top and shows what it holds', () => {
  expect([list.offset, list.max]).toEqual([
    { x: 0, y: 0 },
    { x: 0, y: 600 },
  ])
  g.tap('row0')
  // The window reaches from y 200 down to -200, so 199 is just inside the first row; row5 begins
  // at -300, below it.
  expect(input.at(0, 199).name).toBe('row0')
  expect(() => g.tap('row5')).toThrow('outside')
  expect(clicks).toEqual(['row0'])
})

test('a small move is a tap, a longer one scrolls and the row loses the touch', () => {
  input.down(0, 50)
  input.move(0, 59)
  input.up(0, 59)
  input.down(0, 50)
  input.move(0, 80)
  expect([clicks.length, list.offset.y, list.scrolling, list.gliding]).toEqual([1, 30, true, false])
  // The finger rests: each step halves the speed, so letting go starts no glide and the offset
  // stays at 30.
  g.steps(30)
  input.up(0, 80)
  g.steps(5)
  expect([clicks.length, list.offset.y, list.scrolling, heard]).toEqual([1, 30, false, ['ended']])
})

test('a throw glides to its rest, and a finger stops it without a tap', () => {
  g.drag('list', 0, 150, 0.1)
  expect(list.gliding).toBe(true)
  const released = list.offset.y
  g.steps(10)
  // The list takes a touch that begins while it glides, so no row gets a click, and its speed is
  // set to 0.
  g.tap('list')
  const stopped = list.offset.y
  expect(stopped).toBeGreaterThan(released + 50)
  g.steps(60)
  expect([list.offset.y, clicks.length]).toEqual([stopped, 0])
  g.drag('list', 0, 150, 0.1)
  g.advance(5)
  expect([list.scrolling, heard.at(-1)]).toEqual([false, 'ended'])
})

test('beyond an end it follows half the way and comes back', () => {
  input.down(0, 0)
  input.move(0, -100)
  // The first 100 count in full because the offset was still at the end, the next 100 by half:
  // -100 - 50 = -150.
  input.move(0, -200)
  expect(list.offset.y).toBe(-150)
  input.up(0, -200)
  g.advance(1)
  // No 'at-top' here: it is told only when the offset comes down from above 0, not on the way back
  // from below.
  expect([list.offset.y, heard]).toEqual([0, ['ended']])
  list.elastic = false
  g.drag('list', 0, -100)
  expect(list.offset.y).toBe(0)
})

test('it goes where code and wheel send it', () => {
  // For `scrollTo` y 1 is the top, so 0 leads to the largest offset, 600, and 0.5 to 300.
  list.scrollTo({ y: 0 })
  expect([list.offset.y, heard]).toEqual([600, ['at-bottom']])
  list.scrollTo({ y: 0.5 }, 0.3)
  g.steps(5)
  expect(list.gliding).toBe(true)
  g.steps(20)
  expect(list.offset.y).toBe(300)
  input.wheel(0, 0, 50)
  expect(list.offset.y).toBe(350)
  list.offset = { x: 9, y: 1000 }
  expect(list.offset).toEqual({ x: 0, y: 600 })
})

test('new rows and another size keep it in place', () => {
  list.offset = { x: 0, y: 500 }
  for (const row of rows(3)) list.content.addChild(row.node)
  g.steps(1)
  expect([list.offset.y, list.max.y]).toEqual([500, 900])
  // The content's upper edge: 200, where the window begins, plus the offset of 500.
  expect(list.content.y + list.content.height / 2).toBe(700)
  list.node.height = 600
  // The window grows with the node at once, by 200, which leaves 1300 - 600 = 700 to scroll.
  expect([list.view.height, list.max.y]).toEqual([600, 700])
  // Four rows are 400 high and fit into 600: the offset falls back to 0 and the content hangs from
  // the upper edge, with its middle at 300 - 200 = 100.
  for (const row of [...list.content.children].slice(4)) row.destroy()
  g.steps(1)
  expect([list.offset.y, list.content.y]).toEqual([0, 100])
})

test('of two inside each other, the one that can follow the finger moves', () => {
  const wide = scrollView(
    'wide',
    { w: 300, h: 100, horizontal: true, vertical: false },
    layout('tiles', {}, ...rows(5)),
  )
  list.content.addChild(wide.node, 0)
  g.steps(1)
  const move = (dx: number, dy: number) => {
    input.down(0, 150)
    input.move(dx, 150 + dy)
    input.move(dx * 2, 150 + dy * 2)
    input.up(dx * 2, 150 + dy * 2)
    // Read before any step, so that no glide is added; setting the offsets afterwards also ends
    // the glide.
    const moved = [wide.offset.x, list.offset.y]
    wide.offset = { x: 0, y: 0 }
    list.offset = { x: 0, y: 0 }
    return moved
  }
  expect([move(-50, 20), move(-20, 50)]).toEqual([
    [100, 0],
    [0, 100],
  ])
  // A touchpad goes sideways as well, with a little up and down.
  input.wheel(0, 150, 3, 40)
  // The sideways 40 outweighs the 3 and moves the wide list; a plain 30 up and down moves it too,
  // to 70.
  expect(wide.offset.x).toBe(40)
  input.wheel(0, 150, 30)
  expect(wide.offset.x).toBe(70)
})
