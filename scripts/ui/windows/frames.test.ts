/*
 * Checks how window frames behave when they are closed and when the screen isn't the shape they
 * were designed for. Each test starts a fresh widget world, hangs a frame or widget under the
 * scene root and, where timing or layout matters, advances the world before measuring. Expected
 * positions are in the units of the scene root, whose origin is the centre, so edges lie at plus
 * and minus half its size.
 */
import { expect, test } from 'vitest'
import { WarningType } from '#common/GameEnum'
import { Button, input, label, node, scenes, view } from '#engine'
import { startWidgets } from '#test/widgets'
import { framed, fullScreen, hang, hold, listView, spreadDown, tabStrip, titledDialog } from '#ui/look/frames'
import { tall } from '#ui/look/higher'
import { BaseWindow } from './BaseWindow'

/**
 * Adds nothing, so the closing seen in the first test comes from BaseWindow and the frame alone.
 */
class Plain extends BaseWindow {}

test.each([
  { frame: 'dialog', build: () => titledDialog('win', { title: '任务' }), fades: true },
  // Or the player would look at an empty ground while what lies behind it is painted.
  { frame: 'full screen', build: () => fullScreen('win', '图鉴'), fades: false },
])("a $frame's own button closes it", async ({ build, fades }) => {
  const world = await startWidgets()
  const root = scenes.root.addChild(framed(build(), Plain, {}))
  world.advance(0.5)
  world.tap('win/close')
  // The dialog is still there right after the tap and goes within the next half second; the full
  // screen has to be gone at once.
  expect(root.alive).toBe(fades)
  world.advance(0.5)
  expect(root.alive).toBe(false)
})

test.each([
  { width: 1600, height: 900, inwards: 48 },
  { width: 2400, height: 1080, inwards: 93 },
])('the way back is $inwards from the edge of a phone of $width x $height', async ({ inwards, ...size }) => {
  const world = await startWidgets(undefined, { touch: true, ...size })
  scenes.root.addChild(fullScreen('win', '图鉴').root)
  world.advance(0.5)
  const { x } = world.need('win/close').toWorld(0, 0)
  expect(Math.round(x + scenes.root.width / 2)).toBe(inwards)
  const bar = world.need('win/bar')
  expect(bar.width).toBeGreaterThan(scenes.root.width)
  // 43 below the upper edge of a screen 900 high, a tap at the arrow's x must still hit a button.
  expect(input.at(x, 450 - 43).get(Button)).not.toBeNull()
})

test('a list that is held on both sides has more columns on a long phone', async () => {
  const columns = []
  for (const width of [1600, 2000]) {
    const world = await startWidgets(undefined, { width, height: 900 })
    const list = hold('both', listView('list', { w: 1100, h: 700, x: 100 }, { itemWidth: 100 }))
    scenes.root.addChild(fullScreen('win', '背包', list).root)
    list.addTiles([1, 2, 3], () => node('tile', { w: 100, h: 100 }))
    world.steps(2)
    columns.push(list.column)
  }
  // 1100 / 100 gives 11 columns; the 400 of extra width all go to the list, so 1500 / 100 gives
  // 15.
  expect(columns).toEqual([11, 15])
})

test('a text that is held on the right begins at the same place, however long it grows', async () => {
  const world = await startWidgets()
  const text = label('text', { anchorX: 0, x: 300 })
  scenes.root.addChild(fullScreen('win', '图鉴', hold('right', text)).root)
  world.steps(2)
  text.text = '血量：43'
  view.fit(2000, 900)
  // Widening from 1600 to 2000 moves the right edge out by 200, so 300 becomes 500. The longer
  // text must add nothing to that.
  expect(text.node.x).toBe(500)
})

test('plates of tabs are behind their names, also of tabs that come later', async () => {
  const world = await startWidgets()
  const strip = tabStrip('strip', {})
  scenes.root.addChild(strip.node)
  strip.init([{ label: 'a', value: 0, needWarning: true }])
  strip.addTab({ label: 'b', value: 1 })
  strip.setWarningActive(0, WarningType.New)
  const names = () => strip.container.children.map(({ name }) => name)
  // Children that come first are painted behind. The second tab arrives after the first name, yet
  // its plate must still go in front of 'tab_0' in this order.
  expect(names()).toEqual(['plate', 'plate', 'plate', 'tab_0', 'tab_1'])
  strip.removeAll()
  world.steps(1)
  expect(names()).toEqual(['plate'])
})

test('on a tablet a page begins right below the bar, and its foot stays at the lower edge', async () => {
  const world = await startWidgets(undefined, { width: 1200, height: 900 })
  const list = hold('both', listView('list', { w: 1100, h: 790, y: -50 }))
  const button = hold('left', node('button', { w: 200, h: 60, x: -600, y: -400 }))
  scenes.root.addChild(hang(fullScreen('win', '背包', list, button)).root)
  world.steps(2)
  const { height } = scenes.root
  const edges = [...[0.5, -0.5].map(side => list.node.toWorld(0, side * list.node.height).y), button.toWorld(0, 0).y]
  // The design is 900 high with edges at 450 and -450. There the list runs from 345 to -445 and
  // the button sits at -400, which is 105 from the top, 5 and 50 from the foot; the same distances
  // must hold here.
  expect(edges.map(Math.round)).toEqual([height / 2 - 105, 5 - height / 2, 50 - height / 2])
})

test('on a tablet a panel reaches the foot, and its parts move apart', async () => {
  const world = await startWidgets(undefined, { width: 1200, height: 900 })
  const [upper, lower] = [node('upper', { y: 200 }), node('lower', { y: -200 })]
  const panel = spreadDown(node('panel', { w: 300, h: 600, y: -130 }, upper, lower))
  scenes.root.addChild(hang(fullScreen('win', '背包', panel)).root)
  world.steps(2)
  // 600 plus the 300 that the screen gains. The foot keeps its 20 above the edge, from -130 - 300
  // = -430 in the design, and the parts move by 900 / 600, from 200 to 300.
  expect(panel.height).toBe(900)
  expect(panel.toWorld(0, -450).y).toBe(20 - scenes.root.height / 2)
  expect([upper.y, lower.y]).toEqual([300, -300])
})

test('on a tablet two panels below each other share the room down to the lower edge', async () => {
  const world = await startWidgets(undefined, { width: 1200, height: 900 })
  const button = node('button', { w: 200, h: 60, y: -150 })
  const panels = [
    tall(node('upper', { w: 500, h: 400, y: 150 }), [], [], { lower: 0.5 }),
    tall(node('lower', { w: 500, h: 400, y: -250 }, button), [], [button], { upper: 0.5 }),
  ]
  scenes.root.addChild(hang(fullScreen('win', '公会', node('panels', {}, ...panels))).root)
  world.steps(2)
  const edges = panels.map(({ height, toWorld }, i) => {
    // After `tall`, a panel's own zero is its top edge, so the foot is top - height. `call` is
    // needed because destructuring detaches toWorld from its node.
    const top = toWorld.call(panels[i]!, 0, 0).y
    return [top, top - height].map(Math.round)
  })
  // The screen is 300 higher than the design.
  expect(edges).toEqual([
    [500, -50],
    [-50, -600],
  ])
  // The button keeps its 50 above the foot of the lower panel: -400 over -450 in the design, -550
  // over -600 here.
  expect(Math.round(button.toWorld(0, 0).y)).toBe(-550)
})
