/*
 * Tests the scene graph: hook order, tree operations, coordinates, sizes, layers and the change
 * list handed to the renderer. Speaker components push lines into a shared list, from which the
 * tests read the order of events. Many tests first drain the pending changes or reset a counter,
 * so that only the action after it is seen.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { Component, drawn, LastingEvents, loop, make, node, register, scenes } from '#engine'
import { start, type World } from '#test/harness'
import { arrangeLater, Change, takeChanges } from './changes'

const said: string[] = []

class Speaker extends Component {
  override onLoad() {
    said.push(`${this.node.name} load`)
  }
  override onEnable() {
    said.push(`${this.node.name} enable`)
  }
  override start() {
    said.push(`${this.node.name} start`)
  }
  override onDisable() {
    said.push(`${this.node.name} disable`)
  }
  override onDestroy() {
    said.push(`${this.node.name} destroy`)
  }
}
const speaker = make(Speaker)

let g: World

beforeEach(async () => {
  g = await start()
  said.length = 0
})

/** What was said by this action. */
function during(action: () => void): string[] {
  said.length = 0
  action()
  // A copy, since the next call empties the shared list in place.
  return [...said]
}

describe('life', () => {
  test('hooks run parents first inside the call, start children first in the next step', () => {
    const tree = speaker('a', {}, speaker('b', {}, speaker('c')), speaker('d')).node
    expect(said).toEqual([])
    // Every load comes before the first enable, because refreshShown collects the whole tree and
    // then goes through it twice.
    expect(during(() => scenes.root.addChild(tree))).toEqual(
      ['load', 'enable'].flatMap(hook => ['a', 'b', 'c', 'd'].map(name => `${name} ${hook}`)),
    )
    expect(during(() => g.steps(2))).toEqual(['c start', 'b start', 'd start', 'a start'])
  })

  test('hiding, showing and moving', () => {
    const a = speaker('a', { active: false }, speaker('b')).node
    const other = scenes.root.addChild(node('other'))
    expect(during(() => scenes.root.addChild(a))).toEqual([])
    a.active = true
    a.active = false // before start
    // The start was queued on enabling, but a hidden component skips it and may queue again, which
    // the next two lines rely on.
    expect(during(() => g.steps(1))).toEqual([])
    expect(during(() => (a.active = true))).toEqual(['a enable', 'b enable'])
    expect(during(() => g.steps(1))).toEqual(['b start', 'a start'])
    // The new parent is shown as well, so refreshShown finds no difference and calls no hook.
    expect(during(() => other.addChild(a))).toEqual([])
    expect(during(() => (a.index = 0))).toEqual([])
    expect(during(() => a.detach())).toEqual(['a disable', 'b disable'])
    expect(during(() => scenes.root.addChild(a))).toEqual(['a enable', 'b enable'])
    // Switches off the component alone: its node stays shown, and so b goes on running.
    expect(during(() => (a.need(Speaker).enabled = false))).toEqual(['a disable'])
    expect(during(() => g.steps(1))).toEqual([])
  })

  test('destroy: out at once, onDestroy at the end of the step, children first, fields intact', () => {
    const a = speaker('a', {}, speaker('b', {}, speaker('never', { active: false }))).node
    scenes.root.addChild(a)
    expect(during(() => a.destroy())).toEqual(['a disable', 'b disable'])
    expect([a.alive, a.children[0]!.alive, a.parent, a.shown]).toEqual([false, false, null, false])
    // Only the top node leaves its parent; links below it stay, since free walks them at the end
    // of the step.
    expect(a.need(Speaker).node.children).toHaveLength(1)
    a.destroy()
    // Freeing does not ask what was shown, so the inactive node gets its onDestroy too, though it
    // had no other hook.
    expect(during(() => g.steps(2))).toEqual(['never destroy', 'b destroy', 'a destroy'])
  })

  test('who is gone hears nothing more of what goes on', () => {
    const news = new LastingEvents()
    const listener = speaker('a')
    scenes.root.addChild(listener.node)
    news.on('told', () => said.push('heard'), listener)
    news.on('told', () => said.push('somebody else'), 'b')
    expect(during(() => news.emit('told'))).toEqual(['heard', 'somebody else'])
    // His own last words do not reach him either.
    listener.onDestroy = () => news.emit('told')
    expect(
      during(() => {
        // The lifecycle drops the listener just before it calls onDestroy, so only the one
        // registered under 'b' hears that emit.
        listener.node.destroy()
        g.steps(1)
      }),
    ).toEqual(['a disable', 'somebody else'])
    expect(during(() => news.emit('told'))).toEqual(['somebody else'])
  })

  test('a pool may take its nodes back while their window closes', () => {
    const card = speaker('card').node
    class Keeper extends Component {
      override onDisable() {
        card.detach()
      }
    }
    const window = node('window', {}, card)
    window.add(Keeper)
    scenes.root.addChild(window)
    // onDisable runs before die walks the children, so the card has left by then and is not marked
    // dead with the window.
    window.destroy()
    g.steps(1)
    expect(card.alive).toBe(true)
    // No second load: the card was loaded when the window was shown.
    expect(during(() => scenes.root.addChild(card))).toEqual(['card enable'])
  })

  test('a hook may change the tree around it', () => {
    class Shy extends Component {
      override onLoad() {
        // All loads run before any enable, so b is hidden before its own turn and neither of its
        // hooks is called.
        this.node.parent!.child('b')!.active = false
        this.node.addChild(speaker('new').node)
      }
    }
    const a = node('a', {}, make(Shy)('shy'), speaker('b'))
    scenes.root.addChild(a)
    expect(said).toEqual(['new load', 'new enable'])
  })

  test('update runs from start on, only while shown, with the same dt', () => {
    const seen: number[] = []
    class Counter extends Component {
      override update(dt: number) {
        seen.push(dt)
      }
    }
    const counter = scenes.root.addChild(node('counter')).add(Counter)
    g.steps(2)
    counter.node.active = false
    g.steps(2)
    counter.node.active = true
    g.steps(1)
    // Two steps before hiding gave two values, so the step that calls start updates as well; the
    // two hidden steps gave none.
    expect(seen).toEqual([1 / 60, 1 / 60, 1 / 60])
  })

  test('a thousand openings leave nothing behind', () => {
    class Busy extends Component {
      override onEnable() {
        this.schedule(() => {}, 0.5)
      }
      /**
       * Being defined is enough to be put among those that update, even with an empty body.
       */
      override update() {}
    }
    const listeners = () => scenes.root.heard
    const before = [loop.busy(), listeners()]
    for (let i = 0; i < 1000; i++) {
      const window = scenes.root.addChild(node('window', {}, make(Busy)('a'), make(Busy)('b')))
      // Every third window is destroyed without a step in between, before its components have
      // started.
      if (i % 3) g.steps(1)
      window.destroy()
    }
    // What was destroyed after the last step is freed only at the end of another one.
    g.steps(1)
    expect([loop.busy(), listeners()]).toEqual(before)
    expect(scenes.root.children).toHaveLength(1)
  })
})

describe('tree', () => {
  test('places among the siblings', () => {
    const root = node('root', {}, node('a'), node('b'), node('c'))
    const names = () => root.children.map(n => n.name).join('')
    root.child('c')!.index = 0
    expect(names()).toBe('cab')
    root.addChild(node('x'), 1)
    expect(names()).toBe('cxab')
    // Adding a child its parent already has moves it: the index 4 is cut to 3, the last place.
    root.addChild(root.child('c')!)
    expect(names()).toBe('xabc')
    // Each destroy gives the parent a new list, so this loop over the old one skips nobody.
    for (const child of root.children) if (child.name !== 'a') child.destroy()
    expect(names()).toBe('a')
  })

  test('impossible parents are refused, a dead one takes its late child along', () => {
    const child = node('child')
    const root = node('root', {}, child)
    expect(() => child.addChild(root)).toThrow('root')
    root.destroy()
    expect(() => scenes.root.addChild(root)).toThrow('root is destroyed')
    expect(root.addChild(node('late')).alive).toBe(false)
  })

  test('search', () => {
    register('ShownName', Speaker)
    // Two nodes share a name on purpose: find goes depth first and meets the one below a, while
    // child looks at direct children only.
    const tree = node('tree', {}, node('a', {}, speaker('deep')), node('deep'))
    const deep = tree.find('deep')!
    expect(deep.path).toBe('tree/a/deep')
    expect(tree.child('deep')).toBe(tree.children[1])
    expect(tree.getDeep(Speaker)!.node).toBe(deep)
    expect(deep.getNamed('ShownName')).toBe(deep.get(Speaker))
    expect(() => tree.need(Speaker)).toThrow('tree has no Speaker')
  })

  test('points go through place, scale and angle, from the anchor point', () => {
    const inner = node('inner', { x: 10, y: 0, angle: 90, w: 40, h: 20, anchorX: 0 })
    const outer = node('outer', { x: 100, y: 50, scale: 2 }, inner)
    const world = inner.toWorld(5, 0)
    // (5, 0) turned by 90 degrees is (0, 5), placed at (10, 0) it is (10, 5), doubled (20, 10),
    // and moved by (100, 50) it is (120, 60). Rounded because of the sine and cosine.
    expect([world.x, world.y].map(Math.round)).toEqual([120, 60])
    const back = inner.toLocal(120, 60)
    expect([back.x, back.y].map(Math.round)).toEqual([5, 0])
    expect(outer.pointFrom(inner, 0, 0)).toEqual({ x: 10, y: 0 })
    // With anchorX 0 and anchorY 0.5 the box runs from 0 to 40 across and from -10 to 10 up.
    expect([inner.contains(39, 9), inner.contains(-1, 0), inner.contains(0, 11)]).toEqual([true, false, false])
  })

  test('a stale size is measured on reading, and tells the parents', () => {
    let measured = 0
    let told = 0
    class Text extends drawn({ text: '' }) {
      override measure() {
        measured++
        // The stale mark is cleared before measure is called; otherwise this setter, which reads
        // the old width first, would measure again without end.
        this.node.width = this.text.length * 10
      }
      protected override changed() {
        super.changed()
        this.resized()
      }
    }
    class Row extends Component {
      override onChildren() {
        told++
      }
    }
    const text = make(Text)('text')
    const row = make(Row)('row', {}, text)
    told = 0
    text.text = 'abc'
    text.text = 'abcd'
    // The second write finds the size stale already, so the row is told once and nothing is
    // measured yet.
    expect([measured, told]).toEqual([0, 1])
    expect([text.node.width, text.node.width, measured]).toEqual([40, 40, 1])
    expect(row.node.width).toBe(0)
  })

  test('layers come from the parent unless set', () => {
    const inner = node('inner', {}, node('leaf'))
    const popup = node('popup', { layer: 8 }, inner)
    expect(inner.children[0]!.layer).toBe(8)
    inner.layer = 4
    expect(inner.children[0]!.layer).toBe(4)
    // 0 gives up its own layer, so the leaf looks past inner to the popup again.
    inner.layer = 0
    popup.layer = 16
    expect(inner.children[0]!.layer).toBe(16)
  })
})

describe('changes', () => {
  class Spot extends drawn({ color: 1, share: 1 }) {}
  const taken = () => {
    const list: [string, number][] = []
    takeChanges((n, bits) => list.push([n.name, bits]))
    return list
  }

  test('each changed node once, hidden ones when they are shown', () => {
    const spot = make(Spot)('spot', { color: 3 })
    expect(taken().filter(([name]) => name === 'spot')).toEqual([])
    scenes.root.addChild(spot.node)
    expect(taken().map(([name]) => name)).toContain('spot')
    spot.color = 3
    spot.node.x = 0
    expect(taken()).toEqual([])
    spot.color = 4
    spot.node.x = 5
    spot.node.y = 5
    // Three writes make one entry with their bits joined: 32 | 1 = 33.
    expect(taken()).toEqual([['spot', Change.look | Change.place]])
    spot.node.active = false
    // Hiding is an urgent bit, so the node enters the list although it is no longer shown.
    expect(taken()).toEqual([['spot', Change.shown]])
    spot.node.width = 9
    expect(taken()).toEqual([])
    spot.node.active = true
    // The width set while hidden was only collected, and comes along with the showing: 4 | 16 =
    // 20.
    expect(taken()).toEqual([['spot', Change.shown | Change.size]])
  })

  test('a size found out by the drawing asks for no other drawing', () => {
    class Text extends Component {
      override measure() {
        this.node.width = 77
      }
      mend() {
        this.resized()
      }
    }
    const text = scenes.root.addChild(node('text')).add(Text)
    taken()
    text.mend()
    // Sizes are settled before the list is taken, so the mark made by measuring joins the entry
    // that is already there.
    takeChanges(n => expect(n.width).toBe(77))
    expect(taken()).toEqual([])
  })

  test('layouts are arranged before the drawing, those around them too, none for ever', () => {
    const said: string[] = []
    const outer = { apply: () => void said.push('outer') }
    const inner = {
      apply() {
        said.push('inner')
        // Has no effect, as a layout is taken off the set after its apply; outer is new to the set
        // and still gets its turn.
        arrangeLater(inner)
        arrangeLater(outer)
      },
    }
    arrangeLater(inner)
    loop.show()
    loop.show()
    expect(said).toEqual(['inner', 'outer'])
  })

  test('the renderer hears of inherited layers and of the end', () => {
    const inner = node('inner', {}, node('own', { layer: 2 }), node('leaf'))
    const popup = scenes.root.addChild(node('popup', {}, inner))
    taken()
    popup.layer = 8
    // The node with its own layer is passed over, along with whatever would be below it.
    expect(taken().map(([name]) => name)).toEqual(['popup', 'inner', 'leaf'])
    popup.destroy()
    // Leaves out the root, which is listed too because it lost a child.
    const gone = taken().filter(([, bits]) => bits & Change.gone)
    expect(gone.map(([name]) => name)).toEqual(['popup', 'inner', 'own', 'leaf'])
  })
})
