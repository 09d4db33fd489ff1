/*
 * Drives `input` with made-up presses, moves and hovers and checks which nodes hear which events,
 * and in what order. `ear` builds a node whose listeners write to the shared log `said`, `put`
 * hangs nodes under the root, and a tap or a single pointer call then sends the events. Later
 * nodes lie on top of earlier ones, so the order of arguments to `put` decides who is hit. The log
 * starts empty before each test; `tap` also empties it, while tests that call `input` directly
 * clear it themselves where they need to.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { blocker, Component, input, type Node, node, scenes, type Touch, view } from '#engine'
import { start, type World } from '#test/harness'

let g: World
let said: string[]

beforeEach(async () => {
  g = await start()
  said = []
})

type Act = (t: Touch) => void

/** A node of 100 x 100 that says what it hears. */
function ear(name: string, on: Record<string, Act | null> = { 'touch-end': null }, ...kids: Node[]): Node {
  const made = node(name, { w: 100, h: 100 }, ...kids)
  for (const [type, act] of Object.entries(on)) {
    // The log shortens the type: 'capture:touch-end' on a becomes 'a >end', and 'touch-end'
    // becomes 'a end'. The entry is written before `act` runs, so a handler that stops the touch
    // or throws is still logged.
    made.on(type, (t: Touch) => {
      said.push(`${name} ${type.replace('capture:', '>').replace('touch-', '')}`)
      act?.(t)
    })
  }
  return made
}

const put = (...nodes: Node[]) => nodes.map(n => scenes.root.addChild(n))
const all = (types: string[], act: Act | null = null) => Object.fromEntries(types.map(t => [t, act]))
const press = ['touch-start', 'touch-move', 'touch-end', 'touch-cancel']

/**
 * Taking the entries out with `splice(0)` lets a test tap several times and compare each tap
 * alone.
 */
function tap(x = 0, y = 0): string[] {
  input.down(x, y)
  input.up(x, y)
  g.check()
  return said.splice(0)
}

describe('way of a touch', () => {
  const stop: Act = t => t.stop()
  // The keys of the second column are a node's name and an event type; `make` looks them up for
  // each node, and those without an entry just log. Stopping at b on the way down also spares c
  // and the whole way up, because both loops in `send` check the same flag.
  test.each<[string, Record<string, Act | null>, string[]]>([
    ['down, then up', {}, ['a >end', 'b >end', 'c >end', 'c end', 'b end', 'a end']],
    ['stopped by the target', { 'c touch-end': stop }, ['a >end', 'b >end', 'c >end', 'c end']],
    ['stopped on the way down', { 'b capture:touch-end': stop }, ['a >end', 'b >end']],
  ])('%s', (_, acts, expected) => {
    const types = ['capture:touch-end', 'touch-end']
    const make = (name: string, ...kids: Node[]) =>
      ear(name, Object.fromEntries(types.map(t => [t, acts[`${name} ${t}`] ?? null])), ...kids)
    put(make('a', make('b', make('c'))))
    expect(tap()).toEqual(expected)
  })

  // `deliver` asks its `halt` after each listener, and only `stopNow` makes that answer true.
  // `stop` is looked at between nodes, so the second handler of the same node still runs.
  test('stopNow also spares the further handlers of the node; stop does not', () => {
    const target = ear('a', { 'touch-end': t => t.stopNow() })
    target.on('touch-end', () => said.push('second'))
    put(target)
    expect(tap()).toEqual(['a end'])
    const other = ear('b', { 'touch-end': t => t.stop() })
    other.on('touch-end', () => said.push('second'))
    put(other)
    expect(tap()).toEqual(['b end', 'second'])
  })

  // The press belongs to finger 0: the second `down` returns early and the move of finger 1 is
  // ignored, so neither shows in the log. `dx` and `dy` count from the previous event, not from
  // the start: 300 - 10 = 290, then 40 - 300 = -260. The release is 30 to the right of the start
  // but still inside the node, which reaches to 50, so it is an end and not a cancel.
  test('move and end go to the node that got the start, with points of the world', () => {
    const points: number[][] = []
    put(
      ear(
        'a',
        all(press, t => points.push([t.x, t.y, t.dx, t.dy, t.startX, t.startY])),
      ),
    )
    input.down(10, 20)
    input.down(0, 0, 0, 1) // a second finger
    input.move(500, 0, 1)
    input.move(300, 20)
    input.up(40, 25)
    expect(said).toEqual(['a start', 'a move', 'a end'])
    expect(points).toEqual([
      [10, 20, 0, 0, 10, 20],
      [300, 20, 290, 0, 10, 20],
      [40, 25, -260, 5, 10, 20],
    ])
  })

  // At 60 the finger is outside the node, which ends at 50, and too far from its start to count as
  // resting. In the second half it has moved by 3 only, so the tap counts although the node now
  // lies at 300.
  test('whoever slides off a node does not mean it; one that moves away from the finger was meant', () => {
    const [a] = put(ear('a', all(press)))
    input.down(0, 0)
    input.up(60, 0)
    expect(said.splice(0)).toEqual(['a start', 'a cancel'])
    input.down(0, 0)
    a!.x = 300
    input.up(3, 0)
    expect(said).toEqual(['a start', 'a end'])
  })
})

// `isSecondHalf` compares the ground under the last tap with the ground found there now. Right
// after a tap they are the same; once the window is put or destroyed they differ, for as long as
// 300 ms, which the advance of 0.4 s exceeds. The point 9 away is within a thumb's 44 pixels, 200
// is not. Both directions run in one loop because the second change needs the window that the
// first has put.
test('the second half of a double tap means what lay there before a window has come or gone', () => {
  const window = blocker('window', { w: 900, h: 900 }, ear('close')).node
  put(node('scene', {}, ear('opener')))
  const isSecondHalf = (x = 9) => input.isSecondHalf(x, 0)
  for (const change of [() => put(window), () => window.destroy()]) {
    tap()
    expect(isSecondHalf()).toBe(false)
    change()
    expect([isSecondHalf(), isSecondHalf(200)]).toEqual([true, false])
    g.advance(0.4)
    expect(isSecondHalf()).toBe(false)
  }
})

describe('target', () => {
  // At the tap's x of 0 this answers false, so `collect` leaves the node before it looks at its
  // children or at the node itself.
  class Hole extends Component {
    override lets(x: number): boolean {
      return x > 0
    }
  }
  // The taps land at 0, 0. A node moved to x = 60 begins at 10 and is missed, and the shape x + y
  // > 9 does not hold there either.
  test.each<[string, () => void, string[]]>([
    ['the topmost', () => put(ear('low'), ear('high')), ['high end']],
    ['not one that hears nothing', () => put(ear('low'), node('sprite', { w: 100, h: 100 })), ['low end']],
    ['not a hidden one', () => (put(ear('low'), ear('high'))[1]!.active = false), ['low end']],
    ['not one outside the point', () => (put(ear('low'), ear('high'))[1]!.x = 60), ['low end']],
    ['own shape', () => (put(ear('low'), ear('high'))[1]!.hits = (x, y) => x + y > 9), ['low end']],
    ['a child outside its parent', () => put(node('empty', {}, ear('child'))), ['child end']],
    ['not below a mask', () => put(ear('low'), ear('high')).at(-1)!.add(Hole), ['low end']],
    [
      'only layers of the camera mask, nodes without one follow their parent',
      () => {
        // The window has no layer of its own and takes the popup's 8 on the way down the tree. The
        // scene lies above it, but its layer is not in the mask, so the touch goes past it.
        const [popup] = put(node('popup', { layer: 8 }, ear('window')), ear('scene'))
        scenes.camera.mask = popup!.layer
      },
      ['window end'],
    ],
    [
      'the root when nothing else hears',
      () => {
        // `under` puts the root into an empty result, so the root needs no area of its own to be
        // reached.
        scenes.root.on('touch-end', () => said.push('root'))
        scenes.root.width = 0
      },
      ['root'],
    ],
  ])('%s', (_, build, expected) => {
    build()
    expect(tap()).toEqual(expected)
  })

  // With the camera at -90 the view's point 0, 400 is the world's 400, 0, where the node lies.
  // `g.tap` starts from the node instead of a point and has to arrive at the same place.
  test('a turned camera turns the touches', () => {
    const [a] = put(ear('a'))
    a!.x = 400
    scenes.camera.node.angle = -90
    expect(tap(400, 0)).toEqual([])
    expect(tap(0, 400)).toEqual(['a end'])
    g.tap('a')
    expect(said).toEqual(['a end'])
  })

  // `sendAll` leaves out targets that are no longer shown and turns to the root when none is left.
  // The release then reaches the root directly instead of bubbling up from the node.
  test('a node that is hidden or destroyed while pressed hears no more; the root does', () => {
    scenes.root.on('touch-end', () => said.push('root'))
    for (const end of [(n: Node) => n.destroy(), (n: Node) => (n.active = false)]) {
      const [a] = put(ear('a', all(press)))
      input.down(0, 0)
      end(a!)
      input.up(0, 0)
      expect(said.splice(0)).toEqual(['a start', 'root'])
    }
  })
})

describe('pass and take', () => {
  // The touch goes to high first; as high passes it, low is next, but low does not pass, so under
  // hears nothing. Both is a parent of the two: `begin` clears the lists of reached nodes once per
  // event, not once per target, which is why its start and end appear once each.
  test('what is passed reaches the next one below, shared parents hear each phase once', () => {
    const high = ear('high', { ...all(press), 'touch-start': t => t.pass() })
    const low = ear('low', all(press))
    const under = ear('under', all(press))
    put(under, ear('both', all(['capture:touch-start', 'touch-start', 'touch-end']), low, high))
    input.down(0, 0)
    input.up(0, 0)
    expect(said).toEqual(['both >start', 'high start', 'both start', 'low start', 'high end', 'both end', 'low end'])
  })

  // `send` resets the stop flags for each target, so what high stops still begins anew at low.
  test('stop ends one way only', () => {
    const high = ear('high', {
      'touch-start': t => {
        t.pass()
        t.stop()
      },
      'touch-end': t => t.stop(),
    })
    put(ear('low', all(press)), high)
    expect(tap()).toEqual(['high start', 'low start', 'high end', 'low end'])
  })

  // The move to 20 exceeds the limit of 10 and the list takes the touch. From then on the list is
  // the only target, and events bubble from it to the window, while the row has had its cancel.
  // The nodes around the keeper get no cancel, since the touch still goes through them.
  test('a list takes the touch from its row', () => {
    const row = ear('row', all(press))
    const list = ear(
      'list',
      {
        'touch-start': null,
        'touch-move': t => {
          if (Math.abs(t.y - t.startY) > 10) t.take(list)
        },
        'touch-end': null,
        'touch-cancel': null,
      },
      row,
    )
    put(ear('window', all(press), list))
    input.down(0, 0)
    input.move(0, 5)
    input.move(0, 20)
    // Drops the start, the first moves and the row's cancel; what counts here is who hears the
    // touch after it was taken.
    said = []
    input.move(0, 30)
    input.up(0, 30)
    expect(said).toEqual(['list move', 'window move', 'list end', 'window end'])
  })

  // Once high has taken the touch, `sendAll` breaks off before low gets its move, so low hears the
  // cancel without a move before it.
  test('the others are cancelled at once', () => {
    const high = ear('high', { ...all(press), 'touch-start': t => t.pass(), 'touch-move': t => t.take(t.target) })
    put(ear('low', all(press)), high)
    input.down(0, 0)
    input.move(1, 0)
    input.up(1, 0)
    expect(said).toEqual(['high start', 'low start', 'high move', 'low cancel', 'high end'])
  })
})

describe('a thumb', () => {
  const small = (name: string, x = 0) => Object.assign(ear(name), { width: 20, height: 20, x })

  // The target reaches to 10. A thumb at 20 is 20 from its middle, within half of 44, and lands on
  // it; at 25 it is beyond 22 and stays a miss.
  test('hits a small target beside it, which a mouse misses', () => {
    put(small('a'))
    expect(tap(20)).toEqual([])
    view.isTouched = true
    expect([tap(20), tap(25)]).toEqual([['a end'], []])
  })

  // The small ones cover -10 to 10 and -34 to -14, the large one begins at 18. At -13 the gaps are
  // 3 to a and 1 to b, so b wins; at -11 it is the other way round. At 15 the first ring, 4 away,
  // finds the large node, which does not answer beside itself, and the search ends there: a,
  // farther off, is not tried.
  test('hits the nearer of two; a large target does not grow, nor do others towards it', () => {
    put(small('a'), small('b', -24), Object.assign(ear('large'), { x: 68 }))
    view.isTouched = true
    expect([tap(-13), tap(-11), tap(13), tap(15)]).toEqual([['b end'], ['a end'], ['a end'], []])
  })

  // `meantBy` answers null for a node larger than half the view both ways, so the search goes on
  // around a thumb that hit the ground. An enabled Blocker also gives null, at the neighbouring
  // points too, and so the small target under the dialog is not found.
  test('finds what lies on the ground of a screen, and nothing below a dialog', () => {
    const ground = Object.assign(ear('ground'), { width: 1600, height: 900 })
    put(ground, small('a'))
    view.isTouched = true
    expect(tap(18)).toEqual(['a end'])
    put(blocker('dialog', { w: 1600, h: 900 }).node)
    expect(tap(18)).toEqual([])
  })
})

// The row covers -150 to 150, the button -50 to 50. Enter and leave go straight to the nodes
// concerned, while a move bubbles: over the button the row hears the move too, but no second
// enter.
test('the mouse hovers a node and those around it', () => {
  const mouse = ['mouse-enter', 'mouse-move', 'mouse-leave']
  const [row] = put(ear('row', all(mouse), ear('button', all(mouse))))
  row!.width = 300
  input.hover(-100, 0)
  input.hover(0, 0)
  input.hover(100, 0)
  input.hover(0, 300)
  expect(said.map(s => s.replace('mouse-', ''))).toEqual([
    'row enter',
    'row move',
    'button enter',
    'button move',
    'row move',
    'button leave',
    'row move',
    'row leave',
  ])
})

test('the wheel bubbles', () => {
  const amounts: number[] = []
  put(ear('list', { wheel: t => amounts.push(t.dy) }, ear('row')))
  input.wheel(0, 0, 30)
  expect([said, amounts]).toEqual([['list wheel'], [30]])
})

// The first tap proves that the node can be reached, so the error that follows comes from `spoil`
// alone.
describe('the harness taps like a finger', () => {
  class Switch extends Component {
    interactable = true
  }
  test.each<[string, (a: Node) => void, string]>([
    ['hidden', a => (a.active = false), 'Canvas/a is hidden'],
    ['missing', a => a.destroy(), 'There is no a'],
    ['off', a => a.add(Switch, { interactable: false }), 'Canvas/a is off'],
    ['covered', () => put(ear('shade')), 'Canvas/a is covered by Canvas/shade'],
    ['outside', a => (a.x = view.width), 'Canvas/a is outside the window'],
  ])('%s', (_, spoil, message) => {
    const [a] = put(ear('a'))
    g.tap('a')
    expect(said).toEqual(['a end'])
    spoil(a!)
    expect(() => g.tap('a')).toThrow(message)
  })

  // `Events.deliver` catches what a handler throws and passes it to `report`, so without the
  // harness raising it again a broken handler would go unnoticed in a test.
  test('errors of handlers come out', () => {
    put(
      ear('a', {
        'touch-end': () => {
          throw new Error('broken')
        },
      }),
    )
    expect(() => g.tap('a')).toThrow('broken')
  })
})

test('whoever rests his mouse hears of what moves away or comes under it', () => {
  const [row, cover] = put(...['row', 'cover'].map(name => ear(name, all(['mouse-enter', 'mouse-leave']))))
  cover!.active = false
  // Nothing but `lookAgain` tells the input that the tree has changed under a resting mouse. After
  // a real hover it adds no entry, as the same nodes are still hovered.
  const after = (change: () => void) => {
    change()
    input.lookAgain()
    return said.splice(0).map(s => s.replace('mouse-', ''))
  }
  expect(after(() => input.hover(0, 0))).toEqual(['row enter'])
  expect(after(() => (cover!.active = true))).toEqual(['row leave', 'cover enter'])
  expect(after(() => (cover!.x = 200))).toEqual(['cover leave', 'row enter'])
  expect(after(() => input.leave())).toEqual(['row leave'])
  // The row still lies under the old place, from -40 to 60, but `leave` has forgotten the mouse,
  // so there is nothing to look at again.
  expect(after(() => (row!.x = 10))).toEqual([])
})
