import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Node } from '#engine/nodes/node'
import { Camera } from '#engine/scenes'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import type { View } from './drawing/view'
import type { Pictures } from './painting/pictures'
import { WindowReveals } from './windowReveals'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * Comes back with the window already closed, so its alpha is 0 and its waiting time runs from
 * here. `buttons` is read anew at each frame, which lets a test change it later.
 */
function windowWith(buttons: { missing: boolean }, isBrief = false) {
  const node = new Node('window')
  node.add(RevealWhenPainted, { isBrief })
  const view = { node, alpha: 1, veil: (share: number) => void (view.alpha = share) }
  const pictures = { isBare: () => buttons.missing }
  const reveals = new WindowReveals(pictures as unknown as Pictures)
  reveals.close(view as unknown as View)
  /** Answers whether the frame has to be drawn. */
  const frame = (milliseconds: number) => {
    vi.advanceTimersByTime(milliseconds)
    return reveals.work()
  }
  return { view, frame, reveals }
}

test('a window fades in when its buttons are painted, and its last change is drawn too', () => {
  const buttons = { missing: true }
  const { view, frame } = windowWith(buttons)
  // Still waiting: nothing fades, so no frame has to be drawn.
  expect([frame(100), view.alpha < 0.01]).toEqual([false, true])
  buttons.missing = false
  // The fade counts from the last frame, at 100 ms: 65 of 130 ms give one half.
  expect([frame(65), view.alpha]).toEqual([true, 0.5])
  // The fade ends in this frame, yet it answers true, or the fully visible window would not be
  // drawn.
  expect([frame(500), view.alpha]).toEqual([true, 1])
  expect(frame(16)).toBe(false)
})

test('what stands ready comes with its scene', () => {
  const buttons = { missing: true }
  const { view, reveals } = windowWith(buttons)
  // Lifting passes over a window whose buttons are missing; it stays closed until a later lift or
  // frame.
  reveals.lift()
  expect(view.alpha < 0.01).toBe(true)
  buttons.missing = false
  reveals.lift()
  expect([view.alpha, reveals.open]).toEqual([1, true])
})

test('nobody waits for ever for a button, nor a slow device for the fading', () => {
  const { view, frame } = windowWith({ missing: true })
  // 9900 ms is just below the limit of 10000. The next frame, at 10200, opens the window
  // unpainted, and its 300 ms exceed the whole fade.
  frame(9900)
  frame(300)
  expect(view.alpha).toBe(1)
})

test('on slow devices a window waits for its frames, and no tap reaches it before it is seen', () => {
  const buttons = { missing: true }
  const { view, frame, reveals } = windowWith(buttons)
  const button = new Node('button')
  view.node.addChild(button)
  frame(300)
  frame(1200)
  // The button is hidden because a window above it has not opened; a node without such a window is
  // never hidden.
  expect([view.alpha < 0.01, reveals.hides(button), reveals.hides(new Node('below'))]).toEqual([true, true, false])
  buttons.missing = false
  frame(300)
  expect([view.alpha, reveals.hides(button)]).toEqual([1, false])
})

test('whoever is asked something for a few seconds sees it at once', () => {
  const { view, frame } = windowWith({ missing: true }, true)
  // A brief window waits 400 ms at most: at 300 it is still closed, at 450 it opens, and 150 ms
  // are more than the fade takes.
  frame(300)
  expect(view.alpha < 0.01).toBe(true)
  frame(150)
  expect(view.alpha).toBe(1)
})

test('a window waits until all its texts are written, unless time is short', () => {
  const seen = (isBrief: boolean) => {
    const { view, frame, reveals } = windowWith({ missing: false }, isBrief)
    const words = { node: new Node('words'), parent: view } as unknown as View
    const waits = reveals.delays(words)
    // One unwritten text holds back all windows that are not brief, even with their buttons
    // painted.
    reveals.unwritten.add(words)
    frame(300)
    const before = view.alpha
    reveals.unwritten.clear()
    frame(300)
    frame(300)
    return [waits, before, view.alpha]
  }
  expect(seen(false)).toEqual([true, 0, 1])
  expect(seen(true)).toEqual([false, 1, 1])
})

test('what a window covers is drawn until the window is seen, and nothing of the last scene', () => {
  const buttons = { missing: true }
  const { frame, reveals } = windowWith(buttons)
  const camera = new Node('camera').add(Camera, { mask: 0b11 })
  const drawn = () => {
    const layers = reveals.layersOf(camera)
    frame(300)
    return layers
  }
  buttons.missing = false
  // Several rounds are needed: the first frame opens the window and ends its fade, and only a
  // later one, with nothing closed or fading, remembers layers 0b11.
  for (let i = 0; i < 3; i++) drawn()
  Object.assign(buttons, { missing: true })
  const next = new Node('next')
  next.add(RevealWhenPainted)
  reveals.close({ node: next, veil: () => {} } as unknown as View)
  // The new window leaves out layer 0b10, but while it is closed the remembered layers are added:
  // 0b01 | 0b11 is 0b11.
  camera.mask = 0b01
  expect([drawn(), drawn(), drawn()]).toEqual([0b11, 0b11, 0b11])
  // Another camera drops what was remembered, so it gets just its own mask.
  expect(reveals.layersOf(new Node('camera').add(Camera, { mask: 0b100 }))).toBe(0b100)
  buttons.missing = false
  for (let i = 0; i < 3; i++) drawn()
  expect(drawn()).toBe(0b01)
})

test('the last picture stays where a window takes the place of one that has closed, unless time is short', () => {
  const replaces = (isBrief: boolean) => {
    const buttons = { missing: false }
    const { view, frame, reveals } = windowWith(buttons)
    frame(300)
    buttons.missing = true
    const node = new Node('next')
    node.add(RevealWhenPainted, { isBrief })
    const next = { node, alpha: 1, veil: (share: number) => void (next.alpha = share) }
    reveals.close(next as unknown as View)
    const before = reveals.replaces
    // The copy does for the view since `forget` looks up its node, which has opened. Only a
    // visible window that was seen counts as one to replace.
    reveals.forget({ ...view, visible: true } as unknown as View)
    const during = reveals.replaces
    buttons.missing = false
    // 16 ms would be an eighth of a fade, but a replacing window skips it and stands at 1 at once.
    frame(16)
    return [before, during, reveals.replaces, next.alpha]
  }
  // Nothing of what lay behind shines through the new one.
  expect(replaces(false)).toEqual([false, true, false, 1])
  expect(replaces(true)[1]).toBe(false)
})
