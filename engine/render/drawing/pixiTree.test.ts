/*
 * Checks what the tree hides when the mask leaves a layer out, with looks that paint nothing and
 * only record the views they are asked to draw. An update must run before states are read, since
 * it takes the pending node changes and masks the views.
 */
import { expect, test, vi } from 'vitest'
import { Node } from '#engine/nodes/node'
import { Reveals } from '#engine/render/reveals'
import { scenes } from '#engine/scenes'
import { Sprite } from '#engine/ui/sprite'
import type { Looks } from './looks'
import { PixiTree } from './pixiTree'
import type { View } from './view'

// What draws asks at once which browser this is.
vi.hoisted(() => vi.stubGlobal('navigator', { userAgent: '' }))

/**
 * Bits of a mask, so both together make 3.
 */
const [sceneLayer, windowLayer] = [1, 2]

test('what comes below a window that covers everything is painted for, but not drawn', () => {
  const views = new Map<string, View>()
  const drawInTurn = (view: View) => views.set(view.node.name, view)
  const looks = { draw: drawInTurn, drawInTurn, forget() {}, reveals: new Reveals() }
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
  // The scene's own layer fails the mask, 1 & 2 = 0, yet the window below it keeps its branch
  // renderable.
  expect(['god', 'window', 'scene'].map(state)).toEqual([hidden, shown, { isPainted: false, isDrawn: true }])
  // Its parent is masked already, so the newcomer has to be hidden as it enters, under an
  // unchanged mask.
  lobby.addChild(made('later', sceneLayer))
  tree.update(windowLayer)
  expect(state('later')).toEqual(hidden)
  tree.update(sceneLayer | windowLayer)
  expect(['god', 'later', 'scene'].map(state)).toEqual([shown, shown, shown])
})
