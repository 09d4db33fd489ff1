/*
 * Builds the icon of a buff with its number at the lower right, larger on phones, and hands both
 * to BuffComp.
 */
import { GameCore } from '#core/GameCore'
import { node, sprite } from '#engine'
import { digits } from '#ui/look/look'
import { BuffComp } from './BuffComp'

export default () => {
  const num = digits('number', 8).node
  const icon = sprite(
    'buff',
    { w: 34, h: 34 },
    node('corner', { x: 11, y: -10, scale: GameCore.isNative ? 2.4 : 1.7 }, num),
  )
  icon.node.add(BuffComp, { icon, num })
  return icon.node
}
