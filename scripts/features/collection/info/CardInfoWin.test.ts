/*
 * Checks the large card in a started lobby: its ban follows the second tick until it is gone, and
 * a touch closes the window only when it falls beside the card and its texts.
 */
import { expect, onTestFinished, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { runningBattle } from '#core/runningBattle'
import { input, scenes } from '#engine'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'

test('a card of the hand that is read large counts its ban down', async () => {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  let turns = 2
  // Only instance 7 is banned. The function reads the variable at each call, so the test can
  // change the turns and then send a tick.
  runningBattle.current = { selfRole: null, isDuijue: false, getCardJinZhiBuffRemain: id => (id === 7 ? turns : 0) }
  // The running battle is shared, so it is reset even when the test fails, or later tests would
  // find it.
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

test.each([
  { name: 'beside it', x: -700, y: 86, isOpen: false },
  { name: 'on the card', x: 0, y: 86, isOpen: true },
  { name: 'on its rules', x: -400, y: 86, isOpen: true },
  { name: 'on its story', x: 400, y: 86, isOpen: true },
  { name: 'on what it costs', x: -100, y: -264, isOpen: true },
])('a card that is read large, after a touch $name: still open $isOpen', async ({ x, y, isOpen }) => {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  const card = { tmplId: 16, enableOwnStatu: true }
  // With a place and a parent the card flies for about 0.3 seconds and its texts open in 0.2 more,
  // so one second is enough before the touch.
  WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, card, null, false, { x: 0, y: 0 }, scenes.root, 154)
  world.advance(1)
  input.down(x, y)
  world.steps(3)
  input.up(x, y)
  world.advance(1)
  expect(!!world.find('cardInfo')).toBe(isOpen)
})
