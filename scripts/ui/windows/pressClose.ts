import { input, type Node, scenes } from '#engine'
import { WinMgr } from './WinMgr'

function lies(node: Node | null, within: Node): boolean {
  return !!node && (node === within || lies(node.parent, within))
}

/** Touches the close button of the topmost window; answers whether it has one that can be touched now. */
export function pressClose(): boolean {
  const button = WinMgr.lastPopupWindow?.node.find('close')
  if (!button?.shown) return false
  const middle = button.toWorld((0.5 - button.anchorX) * button.width, (0.5 - button.anchorY) * button.height)
  const { x, y } = scenes.camera.toView(middle.x, middle.y)
  if (!lies(input.at(x, y), button)) return false
  input.down(x, y)
  input.up(x, y)
  return true
}
