// A window in a player's hands.
import { GameCore } from '#core/GameCore'
import { input, type Node } from '#engine'
import { answered, steps, uncover } from '#test/players/liveGame'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { pressClose } from '#ui/windows/pressClose'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { type Target, touch } from './taps'

/** A window that can be open while something changes, with what it is opened with. */
export type Opened = [key: WindowKey, ...args: unknown[]] | [key: WindowKey, args: () => unknown[]]

export const tabsOf = (window: Node) =>
  window.getDeep(TabGroup)?.container.children.filter(({ name }) => /^tab_/.test(name)).length || 1

export async function openAnew([key, ...args]: Opened, tab: number, choice?: Target): Promise<Node> {
  // Whoever closes it leaves his room.
  const room = WinMgr.getWin(WinMgr.TABLE)
  if (room) WinMgr.closeWin(room.node)
  WinMgr.clear()
  await steps(5)
  const window = WinMgr.showWin(key, WinMgr.None, ...((typeof args[0] === 'function' ? args[0]() : args) as never))
  if (!window) throw new Error(`${key} does not open`)
  await answered()
  if (tab > 0) {
    window.node.getDeep(TabGroup)!.selectTabByIndex(tab)
    await answered()
  }
  await steps(25)
  if (choice) {
    await touch(window.node, choice)
    await answered()
    await steps(50)
  }
  return window.node
}

/** All that follows has happened, and whatever opened above the window was closed as a player does. */
export async function settle(window: Node): Promise<void> {
  await answered()
  await steps(30)
  for (let i = 0; i < 40 && WinMgr.lastPopupWindow && WinMgr.lastPopupWindow.node !== window; i++) {
    // What was drawn is uncovered first.
    if (!pressClose()) {
      input.down(0, 0)
      input.up(0, 0)
    }
    await steps(10)
  }
  await uncover(window)
  GameCore.emit(GameCore.SECOND_TICK)
  await answered()
  await steps(10)
}
