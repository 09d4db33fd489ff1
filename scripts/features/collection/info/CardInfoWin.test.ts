import { expect, onTestFinished, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { runningBattle } from '#core/runningBattle'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'

test('a card of the hand that is read large counts its ban down', async () => {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  let turns = 2
  runningBattle.current = { selfRole: null, isDuijue: false, getCardJinZhiBuffRemain: id => (id === 7 ? turns : 0) }
  onTestFinished(() => {
    runningBattle.current = null
  })
  WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, { tmplId: 14, instanceCardId: 7 })
  const told = () => world.texts('cardInfo').filter(text => text.startsWith('禁止'))
  expect(told()).toEqual(['禁止：2回合后可使用'])
  turns = 1
  GameCore.emit(GameCore.SECOND_TICK)
  expect(told()).toEqual(['禁止：1回合后可使用'])
  turns = 0
  GameCore.emit(GameCore.SECOND_TICK)
  expect(told()).toEqual([])
})
