/*
 * Checks that a large skeleton takes its pages one at a time, plays only when the last is there,
 * and stays still with an entry in the log when its atlas is missing. show builds the world, the
 * atlas and the loader, and its step moves time on. held reads from GameCore's references which
 * pages have come.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { assets, clip, family, Node, rig, Skeleton, scenes, track } from '#engine'
import { startWidgets } from '#test/widgets'
import { SpineMultiTextureLoader } from './SpineMultiTextureLoader'

/**
 * giant.png is named twice, so the loader has to drop the repeat and end with three pages.
 */
const atlas = `
giant.png
size: 2048,2048
body
  xy: 2, 2
giant2.png
size: 1024,1024
giant.png
giant3.png
`

rig(/^test\/giant$/, () => {
  const root = new Node('giant')
  return { root, clips: { animation: clip(track(root, 'x', [0, 0], [1, 10])) } }
})
family(/^test\/giant\d?$/, () => ({ w: 8, h: 8, paint() {} }))

async function show(atlasPath: string) {
  const world = await startWidgets()
  assets.serve({ tables: { 'test/giant': async () => atlas } })
  const node = scenes.root.addChild(new Node('holder'))
  const skeleton = node.add(Skeleton)
  // 30 frames are half a second, so one page is there after 0.3 seconds, two after 0.8 and three
  // after 1.6.
  node.add(SpineMultiTextureLoader, { skeleton, atlasPath, loadInterval: 30 })
  const step = async (seconds: number) => {
    for (let passed = 0; passed < seconds; passed += 0.05) {
      world.advance(0.05)
      // Loading goes on in promises, which need a turn of the real event loop between two steps of
      // the clock.
      await new Promise(resolve => setImmediate(resolve))
    }
  }
  return { node, skeleton, step }
}

const held = () => ['', '2', '3'].filter(page => GameCore.hasRef(`test/giant${page}png`))

test('the pages of a skeleton come one after another, each once, and then it plays', async () => {
  const { node, skeleton, step } = await show('test/giant')
  await step(0.3)
  expect([held(), skeleton.playing]).toEqual([[''], ''])
  await step(0.5)
  expect([held(), skeleton.playing]).toEqual([['', '2'], ''])
  await step(0.8)
  expect([held(), skeleton.playing]).toEqual([['', '2', '3'], 'animation'])
  node.destroy()
  // The references outlive the node and go only when the cache is cleared.
  expect(held()).toHaveLength(3)
  GameCore.clearAllCachedTexture()
  expect(held()).toEqual([])
})

test('without its atlas a skeleton shows nothing, and the log tells', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { skeleton, step } = await show('test/dwarf')
  await step(0.3)
  expect([skeleton.playing, error.mock.calls[0]?.[0]]).toEqual(['', '加载失败:'])
  error.mockRestore()
})
