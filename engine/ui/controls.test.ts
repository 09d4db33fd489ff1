/*
 * Runs the interface's controls in a world made anew for each test. A test puts its parts under
 * the scene root, sends touches or calls the part's own methods, then compares what the part holds
 * and what it emitted. Listeners go on before the touches, since they hear only what comes
 * afterwards. `g.tap` throws for a part that is off or covered, so such parts are touched through
 * `input` at a point instead. `g.steps` and `g.advance` let time pass for whatever is animated or
 * paused.
 */
import { beforeEach, expect, test } from 'vitest'
import {
  blocker,
  button,
  drawing,
  editBox,
  input,
  type Node,
  node,
  richText,
  Sprite,
  scenes,
  slider,
  type Toggle,
  toggle,
  toggleGroup,
  webView,
} from '#engine'
import { start, type World } from '#test/harness'
import { mask } from './mask'
import { type Overlaid, useOverlay } from './overlay'

let g: World
beforeEach(async () => {
  g = await start()
})

/**
 * Parts shown later lie above earlier ones, which the blocker test relies on. The part comes back
 * with its own type, so the call can wrap its making.
 */
const show = <C extends { node: Node }>(part: C): C => {
  scenes.root.addChild(part.node)
  return part
}

/** What happened on the node. */
function log(target: Node, ...types: string[]): string[] {
  // The returned array is live: it goes on filling in the order of the events, so one array can be
  // checked several times.
  const heard: string[] = []
  for (const type of types) target.on(type, () => heard.push(type))
  return heard
}

test('a button gives way under the finger and clicks when released on it', () => {
  const ok = show(button('ok', { text: '确定', w: 180, h: 64, scale: 2 }))
  const clicks = log(ok.node, 'click')
  const behind = log(scenes.root, 'touch-start', 'touch-end')
  input.down(0, 0)
  // At scale 2 the button reaches 180 to each side, so a release at 300 is outside and must not
  // click. The scale then swings past 2 before it settles.
  g.steps(5)
  expect(ok.node.scaleX).toBe(1.9)
  input.move(300, 0)
  input.up(300, 0)
  g.steps(4)
  expect(ok.node.scaleX).toBeGreaterThan(2)
  g.steps(10)
  expect([ok.node.scaleX, clicks.length]).toEqual([2, 0])
  // Pressed to 1.9, the button reaches only 171, yet a finger resting at 178 must still click.
  input.down(178, 0) // at its edge, which gives way too
  g.steps(10)
  input.up(178, 0)
  expect([clicks.length, behind.length]).toEqual([1, 0])
})

test('the right and the middle button of a mouse press nothing', () => {
  const ok = show(button('ok', { w: 180, h: 64 }))
  // At y 200 the toggle spans 180 to 220, clear of the button, which ends at 32.
  const field = show(toggle('field', { w: 90, h: 40, y: 200 }))
  const clicks = log(ok.node, 'click')
  for (const other of [1, 2]) for (const part of [ok.node, field.node]) g.tap(part, other)
  expect([clicks.length, ok.node.scaleX, field.checked]).toEqual([0, 1, false])
})

test('a button that pays hears a double tap once', () => {
  const pay = show(button('pay', { w: 180, h: 64, pause: 0.3 }))
  const clicks = log(pay.node, 'click')
  const tap = () => {
    input.down(0, 0)
    input.up(0, 0)
  }
  tap()
  g.advance(0.2)
  tap()
  expect(clicks).toHaveLength(1)
  // The third tap comes 0.4 after the first but only 0.2 after the ignored one: a tap that is not
  // heard must not start the pause again.
  g.advance(0.2)
  tap()
  expect(clicks).toHaveLength(2)
})

test('what a tap makes larger stays so', () => {
  const ok = show(button('ok', { w: 100, h: 50, scale: 0.8 }))
  ok.node.on('click', () => {
    ok.node.scale = 1
  })
  g.tap('ok')
  // Enough steps for the release to play out; it must end at the new scale, not at the 0.8 from
  // before the press.
  g.steps(20)
  expect(ok.node.scaleX).toBe(1)
})

test('a button that is off is grey and dead', () => {
  const ok = show(button('ok', { w: 100, h: 50, interactable: false }))
  const face = ok.node.need(Sprite)
  const clicks = log(ok.node, 'click')
  expect(face.grey).toBe(true)
  expect(() => g.tap('ok')).toThrow('off')
  input.down(0, 0)
  input.up(0, 0)
  ok.greyWhenOff = false
  expect([clicks.length, face.grey]).toEqual([0, false])
  ok.pictures = ['button/a', 'button/b', 'button/c']
  expect(face.picture).toBe('button/c')
  ok.interactable = true
  g.hover('ok')
  expect([face.picture, face.lit]).toEqual(['button/a', true])
  input.down(0, 0)
  expect(face.picture).toBe('button/b')
  // Hidden while pressed and pointed at, the button must drop both states, though no release ever
  // arrives.
  ok.node.active = false
  expect([face.picture, face.lit]).toEqual(['button/a', false])
})

test('one toggle of a group is on', () => {
  const tabs = ['a', 'b', 'c'].map(name => toggle(name, { w: 50, h: 50, mark: node('mark') }))
  const [a, b, c] = tabs as [Toggle, Toggle, Toggle]
  tabs.forEach((tab, i) => {
    tab.node.x = i * 100
  })
  const group = show(toggleGroup('tabs', {}, a, b))
  // `c` joins through its `group` field alone, without being a child of the group's node.
  show(c).group = group
  const heard: string[] = []
  for (const tab of tabs) tab.node.on('toggle', (one: Toggle) => heard.push(`${one.node.name} ${one.checked}`))
  // Makes `a` the one that is on without an event, so the first thing heard is `a` going off when
  // `b` is tapped.
  a.setQuietly(true)
  g.tap('b')
  c.checked = true
  // `c` is already on and the group needs one, so this tap changes nothing and emits nothing.
  g.tap('c')
  expect(heard).toEqual(['a false', 'b true', 'b false', 'c true'])
  expect(tabs.map(tab => tab.mark!.active)).toEqual([false, false, true])
  group.allowNone = true
  g.tap('c')
  expect(tabs.some(tab => tab.checked)).toBe(false)
})

test('a slider follows the finger, not beyond its ends', () => {
  const volume = show(slider('volume', { w: 200, h: 40, handle: node('handle') }, node('handle')))
  const heard: number[] = []
  volume.node.on('slide', value => heard.push(value))
  // A value set by code moves the handle silently: -100 + 0.2 * 200 = -60.
  volume.value = 0.2
  expect([volume.handle.x, heard.length]).toEqual([-60, 0])
  g.drag('volume', 50, 0, 0.02)
  input.down(0, 0)
  // No move comes before this release, so its own place counts: 500 is held to the right end and
  // gives 1.
  input.up(500, 0)
  expect(heard).toEqual([0.5, 0.75, 0.5, 1])
})

test('an edit box takes what fits', () => {
  const box = show(editBox('name', { w: 300, h: 50, hint: '昵称', max: 4 }))
  const heard = log(box.node, 'changed', 'ended')
  expect(g.texts('name')).toContain('昵称')
  box.text = 'abcdef'
  expect([box.text, heard.length]).toEqual(['abcd', 0])
  // The line break is refused. The emoji takes two UTF-16 units, so the cut at 4 would split it,
  // and the half is dropped.
  g.type('name', 'abc😀\n')
  expect([box.text, heard]).toEqual(['abc', ['changed', 'ended']])
  box.mode = 'number'
  g.type('name', '1a2')
  expect(box.text).toBe('12')
  box.mode = 'password'
  expect(g.texts('name')).toEqual(['12', '••'])
  box.mode = 'lines'
  box.max = 0
  g.type('name', '1\n2')
  expect(box.text).toBe('1\n2')
  box.readOnly = true
  box.focus()
  expect(box.focused).toBe(false)
})

test('what finds no room in a full box is what the player writes, not what stands behind it', () => {
  const box = show(editBox('name', { w: 300, h: 50, text: '一二三四', max: 4 }))
  // Behind the caret stand three letters, which leaves room for one of the three written: the text
  // stays as it was.
  box.typed('一五六二三四', 3)
  expect(box.text).toBe('一二三四')
  box.text = '一二三'
  box.typed('一五六二三', 3)
  expect(box.text).toBe('一五二三')
  box.text = '一二三'
  // Two letters behind leave room for two units: the first letter and half an emoji, which is
  // dropped.
  box.typed('一😀二三', 3)
  expect(box.text).toBe('一二三')
})

test('half a sentence is not sent before the player has seen that the box is full', () => {
  const box = show(editBox('name', { w: 300, h: 50, max: 4 }))
  const heard = log(box.node, 'full', 'entered')
  box.typed('abcdef')
  // The first call only clears the mark of the cut and emits 'full' again; the second is let
  // through.
  for (const _ of ['unseen', 'seen']) box.entered()
  expect(heard).toEqual(['full', 'full', 'entered'])
})

test('a touch focuses an edit box at once, hiding it lets go', () => {
  const open: Overlaid[] = []
  useOverlay({ open: part => open.push(part), close: part => open.splice(open.indexOf(part), 1), write() {} })
  const box = show(editBox('name', { w: 300, h: 50 }))
  input.down(0, 0)
  input.up(0, 0)
  expect([open, box.label.node.shown]).toEqual([[box], false])
  box.node.active = false
  expect([open, box.focused]).toEqual([[], false])
  useOverlay(null)
})

test('pages are of the web', () => {
  const page = show(webView('page'))
  const pages = log(page.node, 'loaded', 'error')
  // The second is no web address by its scheme, the third has no host.
  for (const url of ['https://example.org/a', 'javascript:alert(1)', 'http://']) {
    page.url = url
    g.steps(1)
  }
  expect(pages).toEqual(['loaded', 'error', 'error'])
})

test('links are touched run by run; the rest of the text lets touches through', () => {
  const row = show(button('row', { w: 400, h: 60 }))
  const clicks = log(row.node, 'click')
  const links: string[] = []
  const text = richText('text', {
    text: '你好<color=#ffffff click="join" param="7">加入</color>你好',
    onLink: (click, param) => links.push(click + param),
  })
  row.node.addChild(text.node)
  for (const x of [-50, -15, 15, 50]) {
    input.down(x, 0)
    input.up(x, 0)
  }
  // Pressed on the link but released on plain text: neither the link nor the row may count it.
  input.down(-15, 0)
  input.up(-50, 0)
  expect([links, clicks.length]).toEqual([['join7', 'join7'], 2])
})

test('a blocker keeps touches from what lies below and around it', () => {
  const below = show(button('below', { w: 100, h: 100 }))
  const veil = show(blocker('veil', { w: 800, h: 800 }))
  const clicks = log(below.node, 'click')
  const around = log(scenes.root, 'touch-end')
  expect(() => g.tap('below')).toThrow('covered by')
  input.down(0, 0)
  input.up(0, 0)
  expect(around.length).toBe(0)
  // Switching off the component is enough; its node stays in place above the button.
  veil.enabled = false
  g.tap('below')
  expect(clicks.length).toBe(1)
})

test('a mask lets touch what it shows', () => {
  const dark = drawing('dark').rect(-50, -50, 100, 100, 0).hole(0, 0, 20)
  // Together the buttons cover x from -100 to 180, so at the probed points the mask alone decides.
  const [left, right] = [0, 80].map(x => button('b', { w: 200, h: 200, x }))
  const round = show(mask('round', { w: 100, h: 50, shape: 'ellipse' }, left!, right!))
  const touched = (x: number, y: number) => input.at(x, y).name === 'b'
  const points = [
    [0, 0],
    [45, 0],
    [45, 20],
    [60, 0],
  ] as const
  const probe = () => points.map(([x, y]) => touched(x, y))
  expect(probe()).toEqual([true, true, false, false])
  round.shape = 'rect'
  expect(probe()).toEqual([true, true, true, false])
  round.inverted = true
  expect(probe()).toEqual([false, false, false, true])
  // Still inverted: the hole at the middle and the place beyond the drawing can be touched, the
  // drawn part cannot.
  round.shape = dark
  expect(probe()).toEqual([true, false, false, true])
})
