// A window in a player's hands.
import { GameCore } from '#core/GameCore'
import { input, type Node } from '#engine'
import type { LobbyScene } from '#features/lobby/LobbyScene'
import { answered, steps, uncover, until } from '#test/players/liveGame'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { pressClose } from '#ui/windows/pressClose'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { type Target, touch } from './taps'

export const lobby = 'lobbyscene'

/** A window that can be open while something changes, with what it is opened with. */
export type Opened =
  [scene: typeof lobby] | [key: WindowKey, ...args: unknown[]] | [key: WindowKey, args: () => unknown[]]

export const tabsOf = (window: Node) =>
  window.getDeep(TabGroup)?.container.children.filter(({ name }) => /^tab_/.test(name)).length || 1

/** With what happens before its answers come. */
export async function openAnew(
  [key, ...args]: Opened,
  tab: number,
  choice?: Target,
  meanwhile?: () => unknown,
): Promise<Node> {
  // Whoever closes it leaves his room.
  const room = WinMgr.getWin(WinMgr.TABLE)
  if (room) WinMgr.closeWin(room.node)
  WinMgr.clear()
  await steps(5)
  if (key === lobby) return enterLobby()
  const window = WinMgr.showWin(key, WinMgr.None, ...((typeof args[0] === 'function' ? args[0]() : args) as never))
  if (!window) throw new Error(`${key} does not open`)
  meanwhile?.()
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
    const { celebrates, leadsOn } = WinMgr.lastPopupWindow
    if (celebrates && !leadsOn) {
      // What was drawn is uncovered first.
      input.down(0, 0)
      input.up(0, 0)
    } else pressClose()
    await steps(10)
  }
  await uncover(window)
  GameCore.emit(GameCore.SECOND_TICK)
  await answered()
  await steps(10)
}

/** The lobby itself, without what opened on arrival. */
async function enterLobby(): Promise<Node> {
  const left = GameCore.currentScene
  GameCore.gotoLobby()
  await until(() => GameCore.currentScene && GameCore.currentScene !== left)
  const { node } = GameCore.currentScene as LobbyScene
  await settle(node)
  return node
}
