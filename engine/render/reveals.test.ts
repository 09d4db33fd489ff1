/*
 * Runs scenes frame by frame through the real tree, Pictures and Reveals, and checks when a new
 * frame may replace the last one and which nodes are seen in it. The workers are fakes that keep
 * each order until a test answers it, and timers move only when a test says so. Each isLive or
 * seen is one frame, so their number and order matter, also inside an array, whose calls run from
 * left to right. Input, loop and scenes are shared by the tests, which is why every screen shows a
 * new scene.
 */
import { Texture } from 'pixi.js'
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { family } from '#engine/assets/pictures'
import { input } from '#engine/input'
import { loop } from '#engine/loop'
import { node } from '#engine/nodes/build'
import type { Node } from '#engine/nodes/node'
import { scenes } from '#engine/scenes'
import { Awaited } from '#engine/ui/awaited'
import { Label, label } from '#engine/ui/label'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import { Sprite, sprite } from '#engine/ui/sprite'
import type { Looks } from './drawing/looks'
import { PixiTree } from './drawing/pixiTree'
import type { View } from './drawing/view'
import { drawers } from './drawing/views'
import type { Atlas } from './painting/atlas'
import type { PaintWorkers } from './painting/paintWorkers'
import { Pictures } from './painting/pictures'
import { Reveals } from './reveals'

// What draws asks at once which browser this is.
vi.hoisted(() => vi.stubGlobal('navigator', { userAgent: '' }))

beforeAll(() => {
  family(/^test\/plate\d?$/, () => ({ w: 40, h: 40, slice: [9, 9, 9, 9], paint() {} }))
  family(/^test\/ground$/, () => ({ w: 900, h: 900, paint() {} }))
})

type Done = (pixels: Uint8ClampedArray | null, lost: boolean) => void

/** A new scene, whose pictures are there when somebody paints them. */
function screen() {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const orders = new Map<string, Done>()
  const workers = { free: true, paint: ({ path }: { path: string }, done: Done) => orders.set(path, done) }
  const atlas = { take: () => ({ texture: Texture.EMPTY }), copy() {} } as unknown as Atlas
  const views = new Map<Node, View>()
  const draw = (view: View) => {
    views.set(view.node, view)
    // Labels are not drawn here; drawInTurn only notes that they are still unwritten.
    for (const component of view.node.components) {
      if (component instanceof Sprite || component instanceof Awaited) {
        drawers.find(([type]) => component instanceof type)![1](view, component, looks)
      }
    }
  }
  const pictures = new Pictures(atlas, workers as unknown as PaintWorkers, draw)
  const reveals = new Reveals()
  const forget = (view: View) => reveals.forget(view)
  const drawInTurn = (view: View) => {
    // No text is ever written here, so a test has to clear this set itself before words can count
    // as ready.
    if (view.node.get(Label)) reveals.unwritten.add(view)
    draw(view)
  }
  const looks = { scale: 1, pictures, reveals, draw, drawInTurn, forget } as unknown as Looks
  const tree = new PixiTree(looks)
  scenes.show('test', () => node('test'))
  const camera = { mask: ~0 }
  /** Whether a new picture is drawn after so long. */
  const isLive = (milliseconds = 0) => {
    vi.advanceTimersByTime(milliseconds)
    loop.step()
    tree.update(camera.mask)
    pictures.work()
    // Asked after the drawing, because that is what comes upon missing pictures. Only a frame that
    // is not held is settled, since a held one is not seen by anybody.
    const isHeld = reveals.holds()
    if (!isHeld) reveals.settle()
    return !isHeld
  }
  const isSeen = (view?: View | null): boolean =>
    !view?.node || (view.visible && view.alpha > 0.5 && isSeen(view.parent as View))
  return {
    isLive,
    camera,
    reveals,
    /** Which of these nodes are to be seen after so long. */
    seen: (names: string, milliseconds = 0) => {
      // In a held frame the screen still shows the old picture, so the views say nothing about
      // what is seen.
      if (!isLive(milliseconds)) return 'what was there before'
      const found = names.split(' ').map(name => scenes.root.find(name)!)
      const there = found.filter(each => isSeen(views.get(each)))
      // Whatever is in sight must count as shown, too.
      expect(there.every(each => reveals.shows(each))).toBe(true)
      return there.map(({ name }) => name).join(' ')
    },
    // The picture must have been ordered, so a frame has to be run before this. With isLost there
    // are no pixels while `lost` stays false: the picture cannot be painted at all.
    paint: (path: string, isLost = false) => orders.get(path)!(isLost ? null : new Uint8ClampedArray(4), false),
  }
}

/** A window with one picture. */
function open(name: string, picture: string, isTimed = false): Node {
  const window = sprite(name, { picture }).node
  window.add(RevealWhenPainted, { isTimed })
  return scenes.root.addChild(window)
}

test('the last picture stays until a scene is whole, and again until its window is', () => {
  const { isLive, paint, reveals } = screen()
  scenes.root.addChild(sprite('ground', { picture: 'test/ground' }).node)
  expect([isLive(), isLive(2000), reveals.shows(scenes.root)]).toEqual([false, false, false])
  paint('test/ground')
  expect([isLive(), reveals.shows(scenes.root)]).toEqual([true, true])
  const window = open('window', 'test/plate')
  // The new window does not count as shown even before its first frame, while the scene, seen
  // already, goes on counting.
  expect([reveals.shows(window), isLive(), reveals.shows(window), reveals.shows(scenes.root)]).toEqual([
    false,
    false,
    false,
    true,
  ])
  paint('test/plate')
  expect([isLive(), reveals.shows(window)]).toEqual([true, true])
  // Hidden and shown again it comes anew, with what it fills in a step later.
  window.active = false
  // This frame lets the hiding be noticed; its answer does not matter.
  isLive()
  window.active = true
  expect([isLive(), reveals.shows(window)]).toEqual([false, false])
  // It joins while the window is still held, so the window now waits for this picture as well.
  window.addChild(sprite('late', { picture: 'test/plate2' }).node)
  expect(isLive()).toBe(false)
  paint('test/plate2')
  expect([isLive(), reveals.shows(window)]).toEqual([true, true])
})

test('a device that paints no more shows what there is, and a window that closes unseen keeps nobody', () => {
  const { isLive, paint } = screen()
  isLive()
  // Two frames of the empty scene come first, so that the window opens over a scene that has been
  // seen.
  isLive()
  open('window', 'test/plate')
  scenes.root.find('window')!.addChild(sprite('more', { picture: 'test/plate2' }).node)
  // Before the first picture of all the painters have to come, too.
  expect([isLive(), isLive(60_000)]).toEqual([false, false])
  paint('test/plate')
  // One picture has come, so now the patience runs: 4900 ms later the frame is still held, at 5100
  // ms it is shown although test/plate2 is missing.
  expect([isLive(), isLive(4900), isLive(200)]).toEqual([false, false, true])
  const next = open('next', 'test/plate1')
  expect(isLive()).toBe(false)
  // Its picture never came and no time has passed: closing it is what ends the waiting.
  next.destroy()
  expect(isLive()).toBe(true)
})

test('what did not come in time is not waited for again at the next tap', () => {
  const { isLive, paint } = screen()
  const window = open('window', 'test/plate')
  // The window lacks more than its picture: as long as this is late, painting alone does not bring
  // it.
  window.add(Awaited, { isLate: true })
  isLive()
  paint('test/plate')
  expect([isLive(), isLive(5000)]).toEqual([false, true])
  // As if somebody had just tapped, which makes the next change in the window one to wait for. The
  // late answer was given up before and still has not come, yet only the new picture holds the
  // frame.
  input.tappedAt = loop.time
  window.addChild(sprite('face', { picture: 'test/plate1' }).node)
  expect(isLive()).toBe(false)
  paint('test/plate1')
  expect(isLive()).toBe(true)
})

test('a scene comes back whole from behind a window that covered it', () => {
  const { isLive, camera, paint } = screen()
  const bar = scenes.root.addChild(sprite('bar', { picture: 'test/plate', active: false }).node)
  const window = open('window', 'test/plate1')
  // The camera now takes in the window's layer alone, as when a window covers the whole scene.
  window.layer = camera.mask = 2
  isLive()
  paint('test/plate1')
  expect(isLive()).toBe(true)
  camera.mask = ~0
  window.destroy()
  // Comes into sight together with the scene, without its picture. The scene has to wait for it
  // instead of showing a gap where the bar belongs.
  bar.active = true
  expect([isLive(), isLive()]).toEqual([false, false])
  paint('test/plate')
  expect(isLive()).toBe(true)
})

test('a window that was hidden before anybody saw it comes back whole', () => {
  const { isLive, paint, reveals } = screen()
  isLive()
  const window = open('window', 'test/plate')
  expect(isLive()).toBe(false)
  // Hidden before its picture came, it must neither hold up the next window nor pass for one that
  // has been seen.
  window.active = false
  open('next', 'test/plate1')
  expect(isLive()).toBe(false)
  paint('test/plate1')
  expect([isLive(), reveals.shows(window)]).toEqual([true, false])
  // The next window is in sight already, and still the frame is held until this one is whole.
  window.active = true
  expect(isLive()).toBe(false)
  paint('test/plate')
  expect([isLive(), reveals.shows(window)]).toEqual([true, true])
})

test('what has to be answered in time does not wait for what lies behind it', () => {
  const { isLive, paint } = screen()
  scenes.root.addChild(sprite('ground', { picture: 'test/ground' }).node)
  // The last argument makes it timed: the ground is ordered as well but never painted, and the
  // window's own plate is enough.
  open('question', 'test/plate', true)
  expect(isLive()).toBe(false)
  paint('test/plate')
  expect(isLive()).toBe(true)
})

/** A row with a sign and words, and words that lie on its plate or beside it: all of that comes into a scene that is seen. */
function rowLater() {
  const all = screen()
  // After these two frames the scene counts as seen. What is added later is hidden part by part
  // while the frames go on, instead of holding the whole picture.
  all.isLive()
  all.isLive()
  const row = sprite('row', { picture: 'test/plate', w: 200, h: 100, x: 300 }, node('in'))
  row.node.addChild(sprite('sign', { picture: 'test/plate2' }).node)
  // The row reaches from 200 to 400: 390 lies on its plate, 410 beside it.
  const [on, beside] = [node('on', { x: 390, y: 40 }), node('beside', { x: 410 })]
  for (const part of [row.node, on, beside]) scenes.root.addChild(part)
  return { ...all, row: row.node, seen: (milliseconds = 0) => all.seen('row in on beside', milliseconds) }
}

test('a part of a scene comes as a whole, with what lies on it, and nothing else waits', () => {
  const { seen, paint } = rowLater()
  expect([seen(), seen(3000)]).toEqual(['beside', 'beside'])
  paint('test/plate')
  // The plate alone is not enough, as the sign in the row is still missing.
  expect(seen()).toBe('beside')
  paint('test/plate2')
  expect(seen()).toBe('row in on beside')
})

test('nothing waits for a light that comes later', () => {
  const { seen, row, paint } = rowLater()
  // Its picture is never painted, and the row comes without it.
  row.addChild(sprite('sparks', { picture: 'test/plate3', light: true }).node)
  expect(seen()).toBe('beside')
  paint('test/plate')
  paint('test/plate2')
  expect(seen()).toBe('row in on beside')
})

test('words do not wait where nothing is painted any more, nor for a plate that has been hidden', () => {
  const { seen, row, paint } = rowLater()
  expect(seen()).toBe('beside')
  row.active = false
  // 'in' stays away because its own parent is hidden; 'on' has nothing left to wait for.
  expect(seen()).toBe('on beside')
  row.active = true
  paint('test/plate')
  // 'on' has been seen by now and is not taken away again when the row returns. The sign never
  // comes, so the row appears once 5100 ms have passed without a painting.
  expect([seen(), seen(4900), seen(200)]).toEqual(['on beside', 'on beside', 'row in on beside'])
})

test('words do not wait for a plate that cannot be painted', () => {
  const { seen, paint } = rowLater()
  expect(seen()).toBe('beside')
  paint('test/plate2')
  paint('test/plate', true)
  expect(seen()).toBe('row in on beside')
})

test('words are waited for until they are written, however long nothing was painted before', () => {
  const { isLive, reveals, seen } = screen()
  isLive()
  isLive()
  scenes.root.addChild(node('bubble', {}, label('words', { text: '攻击' })))
  // The minute passes before the bubble is drawn for the first time, so it must not be counted as
  // time spent waiting for its words. The empty answer means that the frame went on without the
  // bubble.
  expect(seen('bubble', 60_000)).toBe('')
  reveals.unwritten.clear()
  expect(seen('bubble')).toBe('bubble')
})

test('what a tap has changed in a window is seen when it is whole, new pictures too', () => {
  const { isLive, paint, reveals } = screen()
  const window = open('window', 'test/plate')
  isLive()
  paint('test/plate')
  expect(isLive()).toBe(true)
  input.tappedAt = loop.time
  const face = window.addChild(sprite('face', { picture: 'test/plate1' }).node)
  // The frame is held, but the window was seen before and goes on counting as shown.
  expect([isLive(), reveals.shows(window)]).toEqual([false, true])
  paint('test/plate1')
  expect(isLive()).toBe(true)
  // No time has passed since the tap, so a changed picture in an old node is waited for just like
  // a new node.
  face.need(Sprite).picture = 'test/plate2'
  expect(isLive()).toBe(false)
  paint('test/plate2')
  expect(isLive()).toBe(true)
  // The tap is now too long ago to be the cause of the change, so the frame goes on although
  // test/plate3 is never painted.
  input.tappedAt -= 1
  face.need(Sprite).picture = 'test/plate3'
  expect(isLive()).toBe(true)
})

test('a page that a tap turns to is seen with the answer that fills it', () => {
  const { isLive, paint, reveals } = screen()
  const window = open('window', 'test/plate')
  isLive()
  paint('test/plate')
  expect(isLive()).toBe(true)
  const answer = window.addChild(node('rows')).add(Awaited)
  const face = window.addChild(sprite('face', { picture: 'test/plate1' }).node)
  isLive()
  paint('test/plate1')
  expect(isLive()).toBe(true)
  input.tappedAt = loop.time
  // The answer becomes late right after the tap, so the page is held for it even though no picture
  // is missing.
  answer.isLate = true
  const choice = window.addChild(node('choice'))
  expect([isLive(), isLive(1000)]).toEqual([false, false])
  // What the screen shows still takes taps, and nothing else does.
  expect([reveals.shows(face), reveals.shows(choice)]).toEqual([true, false])
  // The tap is old by now, but the frame is still held because of it. The picture that arrives
  // with the answer is therefore waited for, too, and the page is seen only when it is filled.
  input.tappedAt -= 1
  answer.isLate = false
  face.need(Sprite).picture = 'test/plate2'
  expect(isLive()).toBe(false)
  paint('test/plate2')
  expect([isLive(), reveals.shows(choice)]).toEqual([true, true])
})
