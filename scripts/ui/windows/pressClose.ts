import { GameCore } from '#core/GameCore'
import { input, type Node } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { lateWindows } from './lateWindows'
import { QuestionWin } from './QuestionWin'
import { WinMgr } from './WinMgr'

/** From the deepest to the window's own: what lies within a window closes before it does. */
function closeButtons(node: Node, depth = 0): [node: Node, depth: number][] {
  const within = node.children.filter(child => child.active).flatMap(child => closeButtons(child, depth + 1))
  if (node.name === 'close') within.push([node, depth])
  return depth ? within : within.sort(([, a], [, b]) => b - a)
}

/**
 * Closes what lies on top by its button, or goes on from it. What has neither waits for its answer or goes by itself.
 * False where the way back leads out of the game.
 */
export function pressClose(): boolean {
  if (lateWindows.giveUp()) return true
  if (GameCore.currentScene?.isLoading) return true
  if (OpenMenu.top) {
    OpenMenu.top.close()
    return true
  }
  const window = WinMgr.lastPopupWindow
  if (!window?.node.shown) return GameCore.currentScene?.takeBack() ?? false
  if (window.leadsOn && input.reach(window.node)) {
    if (!window.isClosing) window.goOn()
    return true
  }
  const buttons = closeButtons(window.node).map(([button]) => button)
  if (window instanceof QuestionWin) buttons.push(window.cancel.node)
  return buttons.some(button => input.press(button)) || !window.isEntrance
}
