/*
 * Checks how the game meets the shape of its page. Two tests start a lobby and read the camera's
 * angle and the view's size; the last puts the adapter on a scene root and reads the root's size,
 * its scale and the bars painted.
 */
import { expect, test } from 'vitest'
import { Drawing, scenes, view } from '#engine'
import { startLobby } from '#test/battles/scenes'
import { start } from '#test/harness'
import { AdapterMode, ResolutionAdapter } from './ResolutionAdapter'

const player = { user: { user_id: 7, level: 30, guide_step: 9999 } }
const shown = () => [scenes.camera.node.angle, Math.round(view.width), Math.round(view.height)]

test('a touch screen held upright shows the game on its side, also in the next scene, until it is turned', async () => {
  const { world } = await startLobby(player, { touch: true, width: 390, height: 844 })
  // On its side the page is 844 by 390, so a height of 900 gives a width of 900 * 844 / 390, about
  // 1948.
  expect(shown()).toEqual([-90, 1948, 900])
  const mail = scenes.root.find('mail')!.toWorld(0, 0)
  const { x, y } = view.toPage(scenes.camera.toView(mail.x, mail.y))
  expect([x < 40, y < 240]).toEqual([true, true])
  scenes.run('loginscene')
  world.steps(3)
  expect(shown()).toEqual([-90, 1948, 900])
  view.fit(844, 390)
  world.advance(0.1)
  // The turn lasts one second, but expoOut has done about half of it after a tenth: near -45.
  expect(scenes.camera.node.angle).toBeGreaterThan(-60)
  world.advance(1)
  expect(shown()).toEqual([0, 1948, 900])
})

test('a narrow window with a mouse keeps the game upright', async () => {
  await startLobby(player, { width: 600, height: 900 })
  // Here the width stays 1600 and the height grows: 1600 * 900 / 600 = 2400.
  expect(shown()).toEqual([0, 1600, 2400])
})

// 1200 by 900 gives a view of 1600 by 1200: 300 too high, so two bars of 150 or a stretch of 4 /
// 3. The last two are wider than 1.77 and take the view's size.
test.each([
  {
    mode: AdapterMode.等比缩放,
    size: [1200, 900],
    node: [1600, 900, 1, 1],
    bars: [
      [-800, 450, 1600, 150],
      [-800, -600, 1600, 150],
    ],
  },
  { mode: AdapterMode.拉伸全屏, size: [1200, 900], node: [1600, 900, 1, 4 / 3], bars: [] },
  { mode: AdapterMode.等比缩放, size: [2000, 900], node: [2000, 900, 1, 1], bars: [] },
  { mode: AdapterMode.等比缩放, size: [1600, 900], node: [1600, 900, 1, 1], bars: [] },
])('mode $mode in a window of $size', async ({ mode, size: [width, height], node, bars }) => {
  await start({ width, height })
  const { root } = scenes
  root.add(ResolutionAdapter, { adapterMode: mode })
  // Found even where no bars are expected, since fitting clears the drawing first and thereby
  // creates its node.
  const drawn = root.child('resolutionBanner')!.need(Drawing).shapes
  expect([root.width, root.height, root.scaleX, root.scaleY]).toEqual(node)
  expect(drawn.map(shape => (shape.kind === 'rect' ? [shape.x, shape.y, shape.w, shape.h] : []))).toEqual(bars)
})
