import { GameCore } from '#core/GameCore'
import { input, type Node, type Point, scenes } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { lateWindows } from './lateWindows'
import { QuestionWin } from './QuestionWin'
import { WinMgr } from './WinMgr'

function lies(node: Node | null, within: Node): boolean {
  return !!node && (node === within || lies(node.parent, within))
}

/** Where its middle is on the screen, unless something else lies on it. */
function touchable(node: Node): Point | null {
  if (!node.shown) return null
  const middle = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
  const { x, y } = scenes.camera.toView(middle.x, middle.y)
  return lies(input.at(x, y), node) ? { x, y } : null
}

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
  if (window.leadsOn && touchable(window.node)) {
    if (!window.isClosing) window.goOn()
    return true
  }
  const buttons = closeButtons(window.node).map(([button]) => button)
  if (window instanceof QuestionWin) buttons.push(window.cancel.node)
  for (const button of buttons) {
    const place = touchable(button)
    if (!place) continue
    input.down(place.x, place.y)
    input.up(place.x, place.y)
    return true
  }
  return !window.isEntrance
}
