/*
 * Builds the view from its real layout in an identity battle of three seats and follows the tip of
 * the forgotten: who can open it with a click, and that it closes once a spell asks for a choice.
 */
import { expect, test } from 'vitest'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { scenes } from '#engine'
import { modes, startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { FigureInfoView } from './FigureInfoView'
import figureInfoView from './figureInfoView.layout'

const { Abandon, ShenWei } = ZszbFigureType

test('only the forgotten read how the forgotten win', async () => {
  await startWidgets()
  await startBattle({ mode: modes.identity, seats: 3 })
  const view = scenes.root.addChild(figureInfoView()).need(FigureInfoView)
  const told = [Abandon, ShenWei].map(figure => {
    // A new figure closes the tip, so the second reading does not inherit the open tip of the
    // first.
    view.figure = figure
    view.node.find('box')!.emit('click')
    return view.figureTip.active
  })
  expect(told).toEqual([true, false])
})

test('how the forgotten win leaves the seats free as soon as somebody is to be chosen', async () => {
  await startWidgets()
  await startBattle({ mode: modes.identity, seats: 3 })
  const view = scenes.root.addChild(figureInfoView()).need(FigureInfoView)
  view.figure = Abandon
  view.btnRevenge()
  expect(view.figureTip.active).toBe(true)
  // The view listens to three questions of BattleMgr; starting this spell is expected to raise one
  // of them, with no touch on the table.
  BattleMgr.startSpellOperate(SpellMaps.createSpell(200075, 1))
  expect(view.figureTip.active).toBe(false)
})
