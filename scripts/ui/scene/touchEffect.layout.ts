/*
 * Makes a window-layer node with a Skeleton that is given no animation here.
 */
import { GameCore } from '#core/GameCore'
import { node, Skeleton } from '#engine'

export default () => {
  const root = node('touchEffect')
  root.layer = GameCore.WIN_LAYER
  root.add(Skeleton)
  return root
}
