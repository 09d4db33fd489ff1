import { expect, test, vi } from 'vitest'
import { assets } from '#engine'
import { startLobby } from '#test/scenes'
import { HandlerData } from '#ui/controls/HandlerData'
import { WinMgr } from './WinMgr'

test('windows whose bundle is still on its way open when it has come, in order, each once', async () => {
  const { world } = await startLobby()
  const awaits = vi.spyOn(assets, 'awaits').mockImplementation(path => path.endsWith('Win'))
  let come = () => {}
  const load = vi.spyOn(assets, 'load').mockImplementation((_path, done) => {
    come = () => done(true)
  })
  WinMgr.showWin(WinMgr.AnnounceWin)
  WinMgr.showWin(WinMgr.levelUpgradeWin, WinMgr.None, new HandlerData(() => {}))
  WinMgr.showWin(WinMgr.AnnounceWin)
  expect(WinMgr.hasPopup).toBe(false)
  world.advance(1)
  expect(world.find('loadingView')).not.toBeNull()

  awaits.mockRestore()
  load.mockRestore()
  come()
  world.advance(0.1)
  expect(world.find('loadingView')).toBeNull()
  expect(WinMgr.lastPopupName).toBe(WinMgr.levelUpgradeWin)
  WinMgr.closeWin()
  expect(WinMgr.lastPopupName).toBe(WinMgr.AnnounceWin)
  WinMgr.closeWin()
  expect(WinMgr.hasPopup).toBe(false)
})
