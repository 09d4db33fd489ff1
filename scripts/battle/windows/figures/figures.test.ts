/*
 * Checks the waiting screen and the view of the own identity in a battle of three, whose roles are
 * given fixed identities. wait prepares the roles and opens the window; the tests then send the
 * events by hand and read the labels, boxes and heights.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { scenes } from '#engine'
import { modes, startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { FigureInfoWin } from './FigureInfoWin'
import figureInfoWin from './figureInfoWin.layout'
import { MyFigureComp } from './MyFigureComp'
import myFigureView from './myFigureView.layout'

const { ShenWang, ShenWei, MoWang } = ZszbFigureType

async function wait(seconds: number, chosen: readonly number[] = []) {
  await startWidgets()
  await startBattle({ mode: modes.identity, seats: 3 })
  // By position the roles become ShenWei, ShenWang and MoWang. The tests count on this: role 2 is
  // the one king, role 3 the other, and the player himself is no king.
  for (const [i, figure] of [ShenWei, ShenWang, MoWang].entries()) BattleMgr.roles[i]!.figure = figure
  // Heroes are taken from all but the chosen roles. It has to happen before show, which looks for
  // kings who are decided already.
  for (const role of BattleMgr.roles) if (!chosen.includes(role.id)) role.hero_id = 0
  const window = scenes.root.addChild(figureInfoWin()).need(FigureInfoWin)
  window.show(seconds)
  return window
}

test('the count begins with a grace, shows its start twice and ends after 1', async () => {
  const window = await wait(2)
  const shown = [window.countdownLabel.num]
  for (let tick = 0; tick < 5; tick++) {
    GameCore.emit(GameCore.SECOND_TICK)
    shown.push(window.countdownLabel.num)
  }
  // 2 seconds and the grace of 3 make 5. The first 5 is from show, the second from the first tick,
  // and the fifth tick brings the 1.
  expect(shown).toEqual([5, 5, 4, 3, 2, 1])
  GameCore.emit(GameCore.SECOND_TICK)
  expect(window.alive).toBe(false)
})

test("each king's god shows as soon as he is chosen, and a tap reads up on an identity", async () => {
  const window = await wait(10)
  // The hero is set before the event goes out, since the window reads him from the role and the
  // event carries just the id.
  BattleMgr.getRoleById(3)!.hero_id = 1
  BattleMgr.emit('NOTIFY_SETHERO', 3)
  expect([window.mowangHeroName.text !== '', window.shenwangHeroName.text]).toEqual([true, ''])
  const selected = () => window.boxes.filter(box => box.selected).map(box => box.value)
  // Before any tap the player's own identity is the one picked.
  expect(selected()).toEqual([ShenWei])
  window.selectFigure(null, MoWang)
  expect([selected(), window.selectFigureSp.picture]).toEqual([[MoWang], `battle/zszb/f_text_${MoWang}`])
})

test('whoever comes back sees which king is decided already', async () => {
  // Role 2 keeps his hero, so his name must be there without any event.
  const { mowangHeroName, shenwangHeroName } = await wait(10, [2])
  expect([mowangHeroName.text, shenwangHeroName.text !== '']).toEqual(['', true])
})

test('the plate behind the own identity is as high as its text, which says more to a king', async () => {
  await wait(10)
  const view = scenes.root.addChild(myFigureView()).need(MyFigureComp)
  const plate = view.node.find('ground')!
  // One view is used for both identities, so the second pass also proves that an old height does
  // not stick.
  const heights = [ShenWei, ShenWang].map(figure => {
    BattleMgr.selfRole!.figure = figure
    view.updateView()
    return [plate.height, view.node.height]
  })
  for (const [ground, whole] of heights) expect(ground).toBeCloseTo(whole!)
  expect(heights[1]![1]! - heights[0]![1]!).toBeGreaterThan(50)
})
