import { input, type Node, type Point, scenes } from '#engine'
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

/** Closes the topmost window by its button, or goes on from it; answers whether that was possible now. */
export function pressClose(): boolean {
  const window = WinMgr.lastPopupWindow
  if (window?.leadsOn && touchable(window.node)) {
    if (!window.isClosing) window.goOn()
    return true
  }
  const button = window?.node.find('close')
  const place = button && touchable(button)
  if (!place) return false
  const { x, y } = place
  input.down(x, y)
  input.up(x, y)
  return true
}
