/*
 * Opens the duel window over a started battle and checks what it shows, what it tells the rest of
 * the battle and when it closes. The tests get their window from startDuel, send it messages
 * through tell, and move time on with the world's steps and advance.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { scenes } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { DuelCardWin } from './DuelCardWin'
import duelCardWin from './duelCardWin.layout'

const { DRTWin, DRTLose, DRTDraw } = gameconf.DuelResultType

/**
 * The window is shown before it is handed out, so a test begins with the duel already open. tell
 * leaves the role at 0 unless a test names who has just chosen.
 */
async function startDuel() {
  const world = await startWidgets()
  const battle = await startBattle()
  const window = scenes.root.addChild(duelCardWin()).need(DuelCardWin)
  window.show(1, 2)
  const tell = (isFinal: boolean, datas: number[], opt_role_id = 0) =>
    window.updateInfo(new logicmsg.CNotifyOperateResult({ opt_role_id, datas }), isFinal)
  return { world, window, tell, ...battle }
}

test('the duel waits for whom has not chosen, and keeps a hidden card hidden', async () => {
  const { window, tell } = await startDuel()
  tell(false, [0, 0], 1)
  expect(window.desc.text).not.toContain('(我)')
  expect(window.src.card.card).toBeNull()
  tell(false, [0, 0], 2)
  expect(window.descPlate.active).toBe(false)
})

test('the cards in play stay covered while one duel follows another', async () => {
  const { world, window } = await startDuel()
  const covered: boolean[] = []
  // Listening starts once the first duel is up, so the list holds just what the change of windows
  // tells. The true must come last, or the second duel would run with the cards uncovered.
  BattleMgr.on('DUEL_SHOWN', isShown => covered.push(isShown), covered)
  window.node.destroy()
  scenes.root.addChild(duelCardWin())
  world.steps(1)
  expect(covered).toEqual([false, true])
})

// The first number decides, not the higher card: with 2 the 9 loses to the 4. Equal cards turn the
// same 2 into a draw, as 7 against 7 shows, and a 5 leaves both sides without a result.
test.each([
  { datas: [1, 0, 9, 0, 0, 4], src: DRTWin, tar: DRTLose },
  { datas: [2, 0, 9, 0, 0, 4], src: DRTLose, tar: DRTWin },
  { datas: [2, 0, 7, 0, 0, 7], src: DRTDraw, tar: DRTDraw },
  { datas: [5, 0, 7, 0, 0, 3], src: 0, tar: 0 },
])('$datas ends as $src against $tar', async ({ datas, src, tar }) => {
  const { world, window, tell } = await startDuel()
  tell(true, datas)
  expect([window.src.card.duelResult, window.tar.card.duelResult]).toEqual([src, tar])
  // The outcome stays readable for a while: the window still stands after 1.4 seconds and is gone
  // by 1.8.
  world.advance(1.4)
  expect(window.alive).toBe(true)
  world.advance(0.4)
  expect(window.alive).toBe(false)
})
