import { expect, onTestFinished, test, vi } from 'vitest'
import { Node } from '#engine/nodes/node'
import type { Pictures } from '#engine/render/painting/pictures'
import { WindowReveals } from '#engine/render/windowReveals'
import { scenes } from '#engine/scenes'
import { RevealWhenPainted } from '#engine/ui/revealWhenPainted'
import { Sprite } from '#engine/ui/sprite'
import type { Looks } from './looks'
import { PixiTree } from './pixiTree'
import type { View } from './view'

// What draws asks at once which browser this is.
vi.hoisted(() => vi.stubGlobal('navigator', { userAgent: '' }))

const [sceneLayer, windowLayer] = [1, 2]

test('what comes below a window that covers everything is painted for, but not drawn', () => {
  const views = new Map<string, View>()
  const reveals = new WindowReveals({} as Pictures)
  const drawInTurn = (view: View) => views.set(view.node.name, view)
  const looks = { reveals, draw: drawInTurn, drawInTurn, forget() {} }
  const tree = new PixiTree(looks as unknown as Looks)
  const made = (name: string, layer: number, ...children: Node[]) => {
    const node = new Node(name)
    node.layer = layer
    node.add(Sprite)
    for (const child of children) node.addChild(child)
    return node
  }
  const god = made('god', sceneLayer)
  const lobby = made('lobby', sceneLayer, god)
  scenes.root.addChild(made('scene', sceneLayer, lobby, made('window', windowLayer)))
  const state = (name: string) => {
    const { inMask, renderable } = views.get(name)!
    return { isPainted: inMask, isDrawn: renderable }
  }
  tree.update(windowLayer)
  const hidden = { isPainted: true, isDrawn: false }
  const shown = { isPainted: true, isDrawn: true }
  expect(['god', 'window', 'scene'].map(state)).toEqual([hidden, shown, { isPainted: false, isDrawn: true }])
  lobby.addChild(made('later', sceneLayer))
  tree.update(windowLayer)
  expect(state('later')).toEqual(hidden)
  tree.update(sceneLayer | windowLayer)
  expect(['god', 'later', 'scene'].map(state)).toEqual([shown, shown, shown])
})

/** A screen on which windows wait for the buttons that are named as missing. */
function screen() {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const views = new Map<string, View>()
  const missing = new Set<string>()
  const awaits = ({ node }: View) => missing.has(node.name)
  const reveals = new WindowReveals({ isBare: awaits } as unknown as Pictures)
  const draw = (view: View) => {
    views.set(view.node.name, view)
    if (view.node.get(RevealWhenPainted)) reveals.close(view)
  }
  const tree = new PixiTree({ reveals, draw, drawInTurn: draw, forget() {} } as unknown as Looks)
  const open = (name: string, layer: Node = scenes.root) => {
    const node = new Node(name)
    node.add(RevealWhenPainted)
    const button = new Node(`${name}Button`)
    button.add(Sprite)
    node.addChild(button)
    return layer.addChild(node)
  }
  /** The pictures that are to be seen after some frames. */
  const seen = () => {
    for (let i = 0; i < 4; i++) {
      tree.update(~0)
      reveals.work()
      vi.advanceTimersByTime(200)
    }
    const isSeen = ({ visible, isBare, alpha, parent }: View) =>
      visible && !isBare && Math.min(alpha, parent?.alpha ?? 1) > 0.5
    return [...views].filter(([, view]) => view.node.get(Sprite) && isSeen(view)).map(([name]) => name)
  }
  return { missing, open, seen }
}

test('a window stays in sight until the one that replaces it is painted, and comes back without what was hidden', () => {
  const { missing, open, seen } = screen()
  const shop = open('shop')
  expect(seen()).toEqual(['shopButton'])
  missing.add('bag')
  shop.active = false
  const bag = open('bag')
  expect(seen()).toEqual(['shopButton'])
  missing.clear()
  expect(seen()).toEqual(['bagButton'])

  missing.add('mail')
  bag.active = false
  open('mail')
  expect(seen()).toEqual(['bagButton'])
  bag.children[0]!.active = false
  bag.active = true
  expect(seen()).toEqual([])
})

test('what windows stand on hides nothing before the first of them can be seen', () => {
  const { missing, open, seen } = screen()
  const ground = scenes.root.addChild(new Node('ground'))
  ground.add(Sprite)
  missing.add('shop')
  const shop = open('shop', ground)
  expect(seen()).toEqual([])
  missing.clear()
  expect(seen()).toEqual(['ground', 'shopButton'])
  missing.add('bag')
  shop.active = false
  open('bag', ground)
  expect(seen()).toEqual(['ground', 'shopButton'])
})
