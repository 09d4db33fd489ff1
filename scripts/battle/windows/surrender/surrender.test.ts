/*
 * Checks when the surrender window lets the player give up. The helper open prepares a whole
 * battle, with modes, camps, deaths and time played, and returns the window with its rows and the
 * state of its button. The first group of cases varies camps and partners; the last test varies
 * the time and follows a redraw.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { loop, scenes } from '#engine'
import { modes, startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { SurrenderConditionItem } from './SurrenderConditionItem'
import { SurrendWin } from './SurrendWin'
import surrenderWin from './surrenderWin.layout'

const { ShenWei, MoWang, Abandon } = ZszbFigureType
/**
 * Meant to exceed the limit of a mode, so that the cases about camps do not fail on time.
 */
const long = 100_000

async function open({ mode = modes.identity, camps = [0, 0], dead = [] as number[], played = long }) {
  await startWidgets()
  await startBattle({ mode, seats: camps.length })
  camps.forEach((camp, i) => {
    const role = BattleMgr.roles[i]!
    // Against the boss the side is set through the hero's Force, in all other modes through the
    // figure.
    if (mode === modes.boss) role.heroData!.Force = camp
    else role.figure = camp
    if (dead.includes(i)) role.isDead = true
  })
  BattleMgr.startTime = GameCore.serverTimeStamp - played
  const window = scenes.root.addChild(surrenderWin()).need(SurrendWin)
  // Rows exist only after show, so they are read afterwards; can is likewise a snapshot of this
  // moment.
  window.show()
  const rows = window.conditionNode.children.map(row => row.need(SurrenderConditionItem))
  return { window, rows, can: window.btnSurrender.interactable }
}

test.each([
  { name: 'two camps are left', camps: [ShenWei, MoWang, Abandon], can: false },
  { name: 'only another forgotten one is left', camps: [Abandon, Abandon], can: true },
  { name: 'one of his camp lives', camps: [ShenWei, ShenWei], can: false },
  { name: 'the others are dead', camps: [ShenWei, MoWang, ShenWei], dead: [2], can: true },
  { name: 'a god of the same side faces the boss', mode: modes.boss, camps: [2, 2], can: false },
  { name: 'two fight a duel', mode: modes.duel, can: true },
  { name: 'his partner lives', mode: modes.twoAgainstTwo, camps: [0, 0, 0, 0], can: false },
  { name: 'his partner has fallen', mode: modes.twoAgainstTwo, camps: [0, 0, 0, 0], dead: [1], can: true },
])('he may give up: $name: $can', async ({ can, ...battle }) => {
  expect((await open(battle)).can).toBe(can)
})

test('time has to pass the limit, which is told in whole minutes', async () => {
  // Opened once just to have the mode's data at hand, so that its limit can be changed before the
  // real opening.
  await open({})
  const mode = TableDataMgr.gameModeData!
  const before = mode.SurrenderWaitTime
  mode.SurrenderWaitTime = 90
  const { window, rows, can } = await open({ camps: [ShenWei, MoWang], played: 90 })
  expect([rows[0]!.descLabel.text, rows.map(row => row.isSatisfy), can]).toEqual([
    '1.开局时间>2分钟',
    [false, true],
    false,
  ])
  // Moving the start back by one makes the time played 91, which passes the limit of 90.
  BattleMgr.startTime--
  GameCore.emit(GameCore.SECOND_TICK)
  // The redraw after the tick needs one step of the loop before the button can be checked.
  loop.step()
  expect(window.btnSurrender.interactable, 'while one waits before it').toBe(true)
  // The mode's row is shared, so it gets its old state back; a field that was not there is removed
  // instead of being left as undefined.
  if (before === undefined) delete mode.SurrenderWaitTime
  else mode.SurrenderWaitTime = before
})
