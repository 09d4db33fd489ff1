/*
 * Checks the battle's explanations against a running battle: where the bubble stands, when prompts
 * wait, what a tap or the way back does, and how timed steps follow each other. Every test gets a
 * new view in a battle where it is the player's turn, so prompts appear at once unless the test
 * ends the turn first. Time passes only through the world's steps, which the delayed layout needs.
 */
import { afterAll, beforeEach, expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { DirectionType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Fields, node, scenes, view as screen } from '#engine'
import { startBattle } from '#test/battles/battle'
import type { World } from '#test/harness'
import { putTable, shipTables } from '#test/tables'
import { startWidgets } from '#test/widgets'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { pressClose } from '#ui/windows/pressClose'
import { GuidePromptView } from './GuidePromptView'
import { guidePrompt } from './guidePrompt.pieces'

afterAll(shipTables)

let world: World
let view: GuidePromptView
let sent: Awaited<ReturnType<typeof startBattle>>['sent']

beforeEach(async () => {
  world = await startWidgets()
  sent = (await startBattle()).sent
  BattleMgr.startActive()
  view = scenes.root.addChild(guidePrompt()).need(GuidePromptView)
})

/** A prompt on a node that is 100 wide and high. */
function explain(x: number, prompt: Fields<GuidePromptComp>) {
  // The node goes in at index 0, before the overlay among the scene's children.
  const marked = scenes.root.addChild(node('marked', { x, w: 100, h: 100 }), 0)
  view.show(marked.add(GuidePromptComp, { focusType: 2, ...prompt }))
  // The bubble is laid out a frame after show, so its place can't be read right away.
  world.steps(2)
  const { x: left, width } = view.bubble.node
  return { left, right: left + width }
}

// A box of 100 gets 8 of padding on each side, so its half is 58. Around x 100 it begins at 42,
// and with a gap of 60 the bubble ends at -18 less another 58, because the right side keeps half
// the box's width as extra distance: -76.
test.each([
  ['on the side that it was given', 100, DirectionType.right, { right: 100 - 58 - 58 - 60 }],
  ['on the other side at the edge of the screen', -600, DirectionType.right, { left: -600 + 58 + 60 }],
  ['on the other side at the right edge', 600, DirectionType.left, { right: 600 - 58 - 58 - 60 }],
])('what explains a node stands %s', (_, x, arrowDirection, place) => {
  expect(explain(x, { pid: 90001, arrowDirection })).toMatchObject(place)
})

// Both prompts come outside the player's turn and wait. The first one's node is destroyed
// meanwhile, so it is skipped and the second appears when the turn starts.
test('what a battle explains waits for the player’s own turn, and for what is still there', async () => {
  BattleMgr.endOperate()
  explain(0, { pid: 90001 })
  scenes.root.find('marked')!.destroy()
  explain(200, { pid: 80001, force: 1 })
  expect(view.node.active).toBe(false)
  BattleMgr.startActive()
  world.steps(2)
  expect(world.texts('guidePrompt')[0]).toContain('您的队友')
})

// The first press is used up by the bubble and closes it; the second finds nothing open and
// answers false.
test('the way back goes on from what a battle explains, and then leads out', () => {
  explain(0, { pid: 100001, isFinished: true })
  expect([pressClose(), view.node.active, pressClose()]).toEqual([true, false, false])
})

// Two markers with the same pid wait. Reading one removes the other, so a single tap leaves the
// view closed.
test('what waits on several seats is read once', () => {
  BattleMgr.endOperate()
  for (const x of [0, 200]) explain(x, { pid: 100001, isFinished: true })
  BattleMgr.startActive()
  world.steps(2)
  world.tap(view.node)
  world.steps(2)
  expect(view.node.active).toBe(false)
})

test('what is being read stays when another marked node goes', () => {
  explain(0, { pid: 100001 })
  // This marker was never shown, so hiding it must leave the current prompt alone; hide without a
  // marker closes whatever is shown.
  view.hide(node('buff').add(GuidePromptComp, { pid: 100001 }))
  expect(view.node.active).toBe(true)
  view.hide()
  expect(view.node.active).toBe(false)
})

test('what explains a node goes with it when the window changes', () => {
  const { left } = explain(0, { pid: 90001 })
  scenes.root.find('marked')!.x = 100
  // The new size fires the resize event, which lays the prompt out again and so picks up the
  // node's new place.
  screen.fit(2000, 900)
  world.steps(2)
  expect(view.bubble.node.x).toBe(left + 100)
})

test('a group is explained one by one; its last prompt counts it as read', () => {
  const { guideData } = UserDataMgr
  // A known starting point for the saved progress, which the tap below moves on to 10002.
  guideData.updatePromptId(1)
  explain(0, { pid: 10001 })
  expect(world.texts('guidePrompt')).toEqual([words_ch.guidePrompt_10001, words_ch.guidePrompt_nextStep])
  world.tap(view.node)
  expect([guideData.guidePromptId, view.node.active]).toEqual([10002, false])
  // Showing a prompt pauses the game and reading it lets the game go on, hence one message of each
  // kind.
  const pauses = sent.filter(({ name }) => name === 'CReqPauseOrContinueGame')
  expect(pauses.map(({ message }) => message)).toMatchObject([{ is_pause: true }, { is_pause: false }])
  explain(0, { pid: 10002, isFinished: true })
  world.tap(view.node)
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.GuidePrompt_2v2)).toBe(1)
})

test('steps of a mode that teaches follow each other on what they point at, until their guide is finished', () => {
  // Times are in milliseconds: the first step appears after 0.5 seconds and lives for one more, so
  // it is over at 1.5.
  const step = { guideId: 120, guideType: 1, lifeTime: 1000, clickAnimateType: 1 }
  putTable('guide', {
    GuideConf: [
      { ...step, stepId: 1, delay: 500 },
      { ...step, stepId: 2 },
    ],
  })
  GuideConf.init()
  // Collects what the target is told: the id of a step that begins, and 0 when it is switched off.
  const shown: number[] = []
  const target = {
    node: scenes.root.addChild(node('card', { x: 200, w: 100, h: 100 }), 0),
    activeTimingGuide: (id: number) => shown.push(id),
    disableTimingGuide: () => shown.push(0),
  }
  BattleMgr.guidePromptView = view
  // The id joins guide and step: 120_001 is step 1 of guide 120, and the next step is one higher.
  BattleMgr.showTimingGuide(120_001, target)
  world.advance(0.4)
  expect(shown).toEqual([])
  world.advance(0.2)
  expect([shown, view.pointer.node.x]).toEqual([[120_001], 200])
  world.advance(1)
  // At 1.6 seconds the first step has run out, and the second is made current but not shown until
  // it is asked for.
  expect([shown, BattleMgr.currentTimingIndexId, view.node.active]).toEqual([[120_001, 0], 120_002, false])
  BattleMgr.showTimingGuide(120_002, target)
  // Going back from step 2 makes step 1 current again. Below, going forward from step 2 finds no
  // step 3, so the guide counts as finished.
  BattleMgr.clearTimingGuide(false, true)
  expect(BattleMgr.currentTimingIndexId).toBe(120_001)
  BattleMgr.showTimingGuide(120_002, target)
  BattleMgr.clearTimingGuide(true)
  expect([BattleMgr.currentTimingIndexId, [...BattleMgr.finishedTimingGuideIds]]).toEqual([0, [120]])
})
