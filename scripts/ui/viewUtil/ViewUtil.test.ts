/*
 * Checks the helpers through the merged ViewUtil object, so a helper that is dropped from the
 * merge fails here too. The first tests need only plain values and loose nodes. The last two start
 * a world and move its clock by hand, since clips and touch targets depend on the running scene.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { Clips, clip, input, node, scenes, track } from '#engine'
import { startLobby } from '#test/battles/scenes'
import { start } from '#test/harness'
import { forInput } from '#ui/describe/forInput'
import { WinMgr } from '#ui/windows/WinMgr'
import { ViewUtil } from './ViewUtil'

test('numbers are rounded as they are written down, ties upwards', () => {
  // The function is handed bare to map, so it has to work without `this` and must not be disturbed
  // by the index that comes as second argument.
  expect([53, -53, 90].map(ViewUtil.angle2Rad)).toEqual([0.92, -0.92, 1.57])
  expect([ViewUtil.getRateStr(201, 400), ViewUtil.getRateStr(1, 3), ViewUtil.getRateStr(5, 0)]).toEqual([
    '50.3%',
    '33.3%',
    '0',
  ])
})

test('nodes are found at any depth, from the top down', () => {
  // It hangs below a name with a blank, which shows that such a node is left out of the map while
  // its children are not.
  const inner = node('row_2')
  const tree = node('root', {}, node('row 1', {}, inner), node('row_3'), node('end'))
  expect(ViewUtil.findNodes(/^row/, tree).map(({ name }) => name)).toEqual(['row 1', 'row_2', 'row_3'])
  expect([...ViewUtil.nodeTreeInfoLite(tree).keys()]).toEqual(['row_2', 'row_3', 'end'])
})

test.each([
  [true, '长按牌或点击神灵，还剩{0}次'],
  [false, '指向牌或指向神灵，还剩{0}次'],
])('hints name what the player can do, with fingers: %s', (isNative, text) => {
  vi.spyOn(GameCore, 'isNative', 'get').mockReturnValue(isNative)
  expect(forInput('{长按|指向}牌或{点击|指向}神灵，还剩{0}次')).toBe(text)
})

test('a clip plays once and gives way to the first one', async () => {
  const world = await start()
  const figure = scenes.root.addChild(node('figure'))
  const clips = { rest: clip(track(figure, 'x', [0, 0], [5, 0])), jump: clip(track(figure, 'x', [0, 9], [0.1, 9])) }
  const player = figure.add(Clips, { clips, first: 'rest' })
  // No clip has this name: the call must neither throw nor keep the next one from playing.
  ViewUtil.addNodeAnimation('base/animate/none', figure)
  ViewUtil.addNodeAnimation('base/animate/jump', figure)
  expect([player.playing, figure.x]).toEqual(['jump', 9])
  // The jump lasts 0.1 seconds, so after 0.2 the player is back at the first clip, which puts x
  // back to 0.
  world.advance(0.2)
  expect([player.playing, figure.x]).toEqual(['rest', 0])
  ViewUtil.addNodeAnimation('base/animate/jump', figure, true, true)
  expect(player.first).toBe('jump')
})

test('while an animation tells something, nothing can be touched', async () => {
  const { world } = await startLobby({ user: { user_id: 7, level: 30, guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  const { x, y } = scenes.root.find('mail')!.toWorld(0, 0)
  // Whatever answers a touch at this point without the shield; the last line expects the very same
  // node again.
  const free = input.at(x, y)
  ViewUtil.enableAnimationShild(true)
  expect(input.at(x, y).name).toBe('actionInfo')
  ViewUtil.enableAnimationShild(false)
  expect(input.at(x, y)).toBe(free)
})
