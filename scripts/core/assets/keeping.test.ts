/*
 * Checks who holds an asset and for how long: keepers on nodes, the loader's answers and the pools
 * of list rows. The tests that need the engine start it with startWidgets and step the world
 * before they look at results that come later.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { assets, Node, scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { PoolMgr } from './PoolMgr'
import { ResKeeper } from './ResKeeper'
import { ResUtil } from './ResUtil'

const tile = 'prefabs/common/item'

test('a prefab is held as long as a node made from it lives', async () => {
  const world = await startWidgets()
  const [one, other] = [ResUtil.instantiate(tile)!, ResUtil.instantiate(tile)!]
  for (const node of [one, other]) scenes.root.addChild(node)
  // The node's own keeper has this path since instantiate, so no second hold is taken and its
  // single drop suffices.
  ResUtil.assignWith(tile, one)
  one.destroy()
  world.steps(2)
  expect(assets.held(tile)).toBe(true)
  other.destroy()
  world.steps(2)
  expect(assets.held(tile)).toBe(false)
})

test('an asset is kept by the nearest keeper around a node, and by nobody without one', async () => {
  await startWidgets()
  const outer = new Node('outer')
  const inner = outer.addChild(new Node('inner'))
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  // Without `create`, the search climbs from inner to outer, finds no keeper and makes none.
  expect(ResUtil.assignWith(tile, inner)).toBeNull()
  expect(error).toHaveBeenCalledWith(`assignWith ${tile} to inner faile`)
  error.mockRestore()
  const keeper = outer.add(ResKeeper)
  expect([ResUtil.assignWith(tile, inner), ResUtil.getResKeeper(inner)]).toEqual([tile, keeper])
})

test('whoever asks for an asset hears of it, or why there is none', async () => {
  const world = await startWidgets()
  const heard: unknown[] = []
  GameCore.res.load(tile, null, (error, asset) => heard.push(error, asset))
  GameCore.res.load('prefabs/none', error => heard.push(error?.message))
  world.steps(2)
  expect(heard).toEqual([null, tile, 'prefabs/none did not load'])
})

test('pools hand out new nodes only, and are emptied with the scene', async () => {
  await startWidgets()
  const pools = PoolMgr.instance
  const first = pools.getNode(tile)!
  pools.putNode(first)
  expect([pools.getNode(tile) === first, first.alive]).toEqual([false, false])
  pools.prePool(tile, null, 2)
  // Taken out before the clearing, which empties this same array in place but leaves its name in
  // the map.
  const [waiting] = pools.findNode('item')!.get('item')!
  GameCore.clearAllCachedTexture()
  expect([waiting!.alive, pools.findNode('item')!.get('item'), pools.findNode('other')]).toEqual([false, [], null])
})

// In the first row the search goes from 1 to 3 to 5; in the second it stays at 1, the last one
// found.
test.each([
  ['a\nb\nc\nd\ne', 2, 5],
  ['a\nb', 2, 1],
  ['a', 2, -1],
  ['a\nb\nc', 0, 1],
])('in %j the line feed after %i others stands at %i', (text, n, at) => {
  expect(ResUtil.findCharPos(text, '\n', n)).toBe(at)
})
