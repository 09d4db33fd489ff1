/*
 * Tests the boss window on its two ways, with a boss of the running battle and as a book, and the
 * touch on his hand that asks for it.
 */
import { expect, test, vi } from 'vitest'
import boss from '#battle/scenes/modes/boss.layout'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import { Label, scenes } from '#engine'
import { gameconf } from '#schema/messages'
import { modes, startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { BossInfoWin } from './BossInfoWin'
import bossInfoWin from './bossInfoWin.layout'

const { CZTBuild } = gameconf.CardZoneType

test('equal cards of the boss lie on one place, with their count', async () => {
  await startWidgets()
  const { deal } = await startBattle({ mode: modes.boss })
  // Four cards of two templates, with the equal ones apart, so that they have to be gathered.
  for (const card of [28, 14, 28, 28]) deal(card, { role: 2, zone: CZTBuild })
  const window = scenes.root.addChild(bossInfoWin()).need(BossInfoWin)
  window.show(BattleMgr.getRoleById(2))
  const counts = window.deckContainer.children.map(card => card.child('count')?.get(Label)?.text)
  // Places follow the first card of each template, and a single card has no count label.
  expect(counts).toEqual(['x3', undefined])
})

test('the cards in the hand of the boss lead to all that he has', async () => {
  const world = await startWidgets()
  const { effects, role } = await startBattle({ mode: modes.boss })
  effects()
  const seat = scenes.root.addChild(boss())
  seat.need(HeroCardComp).roleId = 2
  // The window itself is not opened; only the arguments of the call are kept for the check.
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  world.tap(seat.find('cards')!)
  expect(open.mock.calls).toEqual([[WinMgr.BOSSINFOWin, WinMgr.None, role(2)]])
})

test('the book turns from its last boss to the first', async () => {
  await startWidgets()
  const window = scenes.root.addChild(bossInfoWin()).need(BossInfoWin)
  window.show()
  const first = window.nameLabel.text
  // One step back from the first page leads to the last, and one step on from there to the first
  // again.
  window.onPreClick()
  expect(window.nameLabel.text).not.toBe(first)
  window.onNextClick()
  expect(window.nameLabel.text).toBe(first)
})
