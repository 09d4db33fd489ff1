/*
 * Runs the tutorial overlay in a lobby and checks what a finger can reach and when a step gives
 * way to the next. A helper swaps in a small guide table, registers three buttons as targets and
 * returns all that a test needs to drive them. A test then starts a step through the guide data,
 * lets the clock run, taps, and reads the current id, the clicks, the texts and the order of the
 * row. The mocked callbacks of the loop stand for a screen that is not painted yet.
 */
import { afterAll, expect, onTestFinished, test, vi } from 'vitest'
import { ClickAnimateType, ClickAreaType, DirectionType, GuideType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import type { GuideConfRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { button, input, layout, loop, type Node, scenes } from '#engine'
import { startLobby } from '#test/battles/scenes'
import { putTable, shipTables } from '#test/tables'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'

afterAll(shipTables)

const { time } = GuideType
const { rect, circle, node } = ClickAreaType
const { CIRCLE } = ClickAnimateType

/** The lobby with three buttons in a row and a tutorial of these steps, the first of which is on. */
async function lesson(...steps: Partial<GuideConfRow>[]) {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  world.advance(1)
  WinMgr.clear()
  // An id is the group times 1000 plus the step, so whatever ends the last step of group 1 lands
  // on 2001. Its 60 seconds keep that step from running out during a test.
  const last = { guideId: 2, stepId: 1, guideType: time, lifeTime: 60_000 }
  putTable('guide', { GuideConf: [...steps.map((step, i) => ({ guideId: 1, stepId: i + 1, ...step })), last] })
  // Has to follow the new table: the steps are looked up by id in what is set up here.
  GuideConf.init()
  const { guideData } = UserDataMgr
  guideData.initGuide(0, [])
  const clicked: string[] = []
  const buttons = ['left', 'middle', 'right'].map(name => {
    const made = button(name, { w: 120 }).node
    made.on('click', () => clicked.push(name))
    return made
  })
  const row = layout('row', { gapX: 20 }, ...buttons).node
  // Takes the popup layer's index, so the row lies below the windows and below the overlay.
  scenes.root.addChild(row, scenes.root.child('popup')!.index)
  buttons.forEach((one, i) => {
    // Ties the buttons to steps 1001, 1002 and 1003, in the order of the row.
    guideData.checkAndAddGuide(one, i + 1001)
  })
  world.steps(2)
  return { world, row, buttons, clicked, guideData, overlay: scenes.root.child('guide')! }
}

const order = (row: { children: readonly { name: string }[] }) => row.children.map(({ name }) => name)

test('a target above the overlay does what it does when it is tapped, and is back in its place', async () => {
  const { world, row, buttons, clicked, guideData } = await lesson({}, { clickAreaType: node, delay: 300 })
  const [left, middle] = buttons as [Node, Node]
  guideData.currentIndexedId = 1002
  // The overlay is active and takes touches from the moment the step is shown, so during the 300
  // ms of delay the left button is already out of reach.
  expect(input.at(left.toWorld(0, 0).x, 0).name).toBe('guide')
  world.advance(0.4)
  const { x } = middle.toWorld(0, 0)
  // The empty node holds index 1 while the button hangs under the overlay, still at x 0: neither
  // the row nor the button may jump.
  expect([order(row), x, middle.path.includes('guide')]).toEqual([['left', 'place', 'right'], 0, true])
  world.tap(middle)
  // The step ends in the capture phase, which puts the button back first; its own click still
  // arrives after that.
  expect([order(row), clicked, guideData.currentIndexedId]).toEqual([['left', 'middle', 'right'], ['middle'], 2001])
})

// The last two numbers are distances from the button's centre. The box is 120 wide and reaches 60
// to each side, so -20 hits and 100 misses. A radius of 50 takes 48 and not 54. The box of its own
// runs from 180 to 220, so 200 hits and the button's own centre misses.
test.each([
  ['a box', { clickAreaType: rect }, -20, 100],
  ['a circle', { clickAreaType: circle, clickArea: { radius: 50 } }, 48, 54],
  ['a box of its own', { clickAreaType: rect, clickArea: { x: 200, width: 40 } }, 200, 0],
])('only %s can be tapped, and the step says what that does', async (_, area, inside, outside) => {
  const { world, buttons, clicked, guideData } = await lesson({ clickAnimateType: CIRCLE, ...area })
  const meant: unknown[] = []
  // The overlay emits this on the target in place of a click, which is why no button's click is
  // recorded below.
  buttons[0]!.on('guideClicked', one => meant.push(one))
  guideData.gotoNext()
  world.steps(1)
  const { x, y } = buttons[0]!.toWorld(0, 0)
  const tap = (dx: number) => {
    input.down(x + dx, y)
    input.up(x + dx, y)
    world.steps(1)
  }
  // A miss leaves the step on; with this animation it only makes the pointer insist.
  tap(outside)
  expect([meant, guideData.currentIndexedId]).toEqual([[], 1001])
  tap(inside)
  expect([meant, clicked, guideData.currentIndexedId]).toEqual([[buttons[0]], [], 2001])
})

test('a timed step ends by itself or at any tap', async () => {
  const { world, overlay, guideData } = await lesson(
    { guideType: time, lifeTime: 2000, operatePrompt: 'first' },
    { guideType: time, lifeTime: 2000, dialogType: 2, dialog: 'second' },
  )
  guideData.gotoNext()
  expect(world.texts('guide')).toEqual(['first'])
  // Just past the 2000 ms of the first step, but well within those of the second.
  world.advance(2.1)
  expect([guideData.currentIndexedId, world.texts('guide')]).toEqual([1002, ['second']])
  // No target is needed here: a timed step takes a tap anywhere on the overlay as its end.
  world.tap(overlay)
  expect(guideData.currentIndexedId).toBe(2001)
})

test('nothing is said of a window before it can be seen', async () => {
  const { world, guideData } = await lesson({ guideType: time, lifeTime: 2000, operatePrompt: 'first' })
  // Holds back what waits for the picture, so that the test decides when the step is laid out.
  const whenSeen = vi.spyOn(loop, 'whenSeen').mockImplementation(() => {})
  onTestFinished(() => whenSeen.mockRestore())
  WinMgr.showWin(WinMgr.SHOP)
  guideData.gotoNext()
  // Longer than the step lasts. Its time starts with the layout, so it must not have run out
  // unseen.
  world.advance(3)
  expect([world.texts('guide'), guideData.currentIndexedId]).toEqual([[], 1001])
  for (const [show] of whenSeen.mock.calls) show()
  expect(world.texts('guide')).toEqual(['first'])
})

test('a step that was interrupted before it could be seen is shown once', async () => {
  const { world, row, buttons, guideData } = await lesson({ clickAreaType: node })
  const whenSeen = vi.spyOn(loop, 'whenSeen').mockImplementation(() => {})
  onTestFinished(() => whenSeen.mockRestore())
  guideData.gotoNext()
  world.steps(2)
  GameCore.hideGuide()
  GameCore.showGuide(1001, buttons[0])
  // Both showings call back now, but the first finds that its symbol is no longer the current one.
  // Were both laid out, the button would be lifted twice and put back once, and a placeholder
  // would stay in the row.
  for (const [show] of whenSeen.mock.calls) show()
  GameCore.hideGuide()
  expect(order(row)).toEqual(['left', 'middle', 'right'])
})

test('a tap on what explains itself under the mouse does not end a timed step', async () => {
  const { world, buttons, guideData } = await lesson({ guideType: time, lifeTime: 2000, clickAreaType: node })
  const [target] = buttons
  target!.add(BaseComponent, { tipsValue: 'what it does' })
  guideData.gotoNext()
  world.steps(2)
  world.hover(target!)
  // The tip is open, so the tap is stopped at the target and the step stays. With the tip gone,
  // the same tap ends it.
  world.tap(target!)
  expect([world.texts('CommonTips'), guideData.currentIndexedId]).toEqual([['what it does'], 1001])
  TipsMgr.hideTip()
  world.tap(target!)
  expect(guideData.currentIndexedId).toBe(2001)
})

test('a step whose target goes away keeps nothing from being touched, and comes back with it', async () => {
  const { world, row, buttons, clicked, overlay, guideData } = await lesson({ clickAreaType: node })
  guideData.gotoNext()
  world.steps(2)
  GameCore.hideGuide()
  expect([order(row), overlay.active]).toEqual([['left', 'middle', 'right'], false])
  // With the overlay off, the tap is an ordinary click: it reaches the button and does not count
  // for the step.
  world.tap(buttons[0]!)
  expect([clicked, guideData.currentIndexedId]).toEqual([['left'], 1001])
  // The interrupted step may be shown a second time, and its target coming into view again is what
  // brings it back.
  row.active = false
  row.active = true
  world.steps(2)
  expect(overlay.active).toBe(true)
  // The lifted button hangs under the overlay, not the row. It is the placeholder that goes with
  // the row and tells the overlay to hide.
  row.destroy()
  world.steps(2)
  expect(overlay.active).toBe(false)
})

test('a hint stands beside what it is about', async () => {
  const hint = { operatePromptType: 1, operatePrompt: 'attack', followTargetDirection: DirectionType.left }
  const { world, buttons, guideData, overlay } = await lesson({ ...hint, clickAreaType: node })
  guideData.gotoNext()
  world.steps(2)
  const bubble = overlay.find('guideHint')!
  const target = buttons[0]!
  // The bubble is anchored at its left edge, so x plus width is its right one. It must end before
  // the target's left edge, at -140 - 60 = -200.
  expect(bubble.x + bubble.width).toBeLessThan(target.toWorld(0, 0).x - target.width / 2)
})
