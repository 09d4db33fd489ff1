/*
 * Sends the state notices of a series to HeroPicks in a fresh battle and checks when the shown
 * round goes back to 1.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { HeroPicks } from './HeroPicks'
import { Turns } from './Turns'

test('each battle of a series begins in its own first round', async () => {
  await startBattle()
  const { table } = new ShownTable()
  const picks = new HeroPicks(table)
  const state = (battle_seq: number) =>
    picks.onCNotifyBestOfN1v1BattleState(new logicmsg.CNotifyBestOfN1v1BattleState({ battle_seq }))
  state(1)
  expect(BattleMgr.gameRound, 'no round before the first battle').toBe(0)
  new Turns(table).updateGameRound(8)
  // The same number again is no new battle, so round 8 stays; the step to 2 resets it.
  state(1)
  expect(table.gameInfo.turn).toBe(8)
  state(2)
  expect([table.gameInfo.turn, BattleMgr.gameRound]).toEqual([1, 1])
})
