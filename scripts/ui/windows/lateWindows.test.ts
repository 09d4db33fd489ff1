/*
 * Plays through windows whose files arrive late: their order, repeated requests, a change of mind,
 * a failed load and a more urgent window. Each test starts the lobby, then lets `delayWindows`
 * take over `assets.awaits` and `assets.load`, so that requests pile up until `end` answers them.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { HandlerData } from '#common/HandlerData'
import { words_ch } from '#common/texts/words_ch'
import { assets } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { startLobby } from '#test/battles/scenes'
import { pressClose } from './pressClose'
import { WinMgr } from './WinMgr'

/** From now on the files of all windows are on their way, but for those named. */
function delayWindows(...here: string[]) {
  const come = new Set(here)
  const awaits = vi.spyOn(assets, 'awaits').mockImplementation(path => /^prefabs.win/.test(path) && !come.has(path))
  const load = vi.spyOn(assets, 'load').mockImplementation(() => {})
  const end = (ok: boolean) => {
    // Calls stay recorded, so a second `end` answers the old ones again; their requests have left
    // the queue by then, and nothing opens twice.
    for (const [path, done] of load.mock.calls) {
      // Has to come before `done`: `openNext` asks `assets.awaits` at once and hands the result to
      // `open`. After a failure the path stays out, and `open` gets false.
      if (ok) come.add(path)
      done(ok)
    }
  }
  // Also runs when the test fails; otherwise the next one would start with the loads still held
  // back.
  onTestFinished(() => {
    awaits.mockRestore()
    load.mockRestore()
  })
  return { load, end }
}

test('windows whose bundle is still on its way open when it has come, in order, each once', async () => {
  const { world } = await startLobby()
  const { end } = delayWindows()
  WinMgr.showWin(WinMgr.AnnounceWin)
  WinMgr.showWin(WinMgr.levelUpgradeWin, WinMgr.None, new HandlerData(() => {}))
  WinMgr.showWin(WinMgr.AnnounceWin)
  expect(WinMgr.hasPopup).toBe(false)
  // Well past the 0.4 seconds before which no sign is shown.
  world.advance(1)
  expect(world.find('loadingView')).not.toBeNull()

  end(true)
  world.advance(0.1)
  expect(world.find('loadingView')).toBeNull()
  expect(WinMgr.lastPopupName).toBe(WinMgr.levelUpgradeWin)
  WinMgr.closeWin()
  expect(WinMgr.lastPopupName).toBe(WinMgr.AnnounceWin)
  WinMgr.closeWin()
  expect(WinMgr.hasPopup).toBe(false)
})

test('whoever taps something else meanwhile gets that alone, and the way back ends the waiting', async () => {
  const { world } = await startLobby()
  WinMgr.clear()
  const { load, end } = delayWindows()
  world.tap('left/function3')
  expect(pressClose()).toBe(true)
  world.tap('left/function3')
  world.tap('left/function2')
  const wanted = load.mock.calls.map(([path]) => path)
  end(true)
  // Two taps on `function3` and one on `function2` make three loads. All are answered, but only
  // the last, at index 2, still has its request waiting.
  expect([wanted.length, WinMgr.lastPopupName]).toEqual([3, wanted[2]])
  WinMgr.closeWin()
  expect(WinMgr.hasPopup).toBe(false)
})

test('each reward is shown, though their window was still on its way', async () => {
  const { world, server } = await startLobby()
  const { end } = delayWindows()
  for (const Id of [100088, 100099]) {
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { get_items: [{ Id, Count: 1 }] })
  }
  end(true)
  for (let i = 0; i < 2; i++) {
    expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
    WinMgr.lastPopupWindow?.handleClose()
    world.advance(0.1)
  }
  expect(WinMgr.hasPopup).toBe(false)
})

test('a window that could not be loaded says why, and the next tap tries again', async () => {
  const { world } = await startLobby()
  const { load, end } = delayWindows()
  WinMgr.showWin(WinMgr.AnnounceWin)
  end(false)
  world.advance(0.1)
  expect(world.texts('actionInfo')).toEqual([words_ch.socket_error])
  WinMgr.showWin(WinMgr.AnnounceWin)
  // The failed path never got into `come`, so it still counts as on its way and has to be loaded
  // anew.
  expect(load).toHaveBeenCalledTimes(2)
  end(true)
  expect(WinMgr.lastPopupName).toBe(WinMgr.AnnounceWin)
})

test('a window that comes late does not cover what has to be answered in time', async () => {
  const { server } = await startLobby()
  // This one window counts as loaded, so it can open while the shop is still waiting.
  const { end } = delayWindows(WinMgr.MatchReadyWin)
  WinMgr.showWin(WinMgr.SHOP, WinMgr.Hide)
  server.tell(ProtoBufId.CMSG_CNOTIFYMATCHSUCCESS, { wait_time: 10 })
  end(true)
  expect(WinMgr.lastPopupName).toBe(WinMgr.MatchReadyWin)
  WinMgr.closeWin()
  expect(WinMgr.lastPopupName).toBe(WinMgr.SHOP)
})
