/*
 * Builds a player's head of 110 in a ring of 153. The root has the head's size, so the ring juts
 * out by 21.5 on each side until `resizeContainer` is called.
 */
import { node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from './UserHeadComp'

const size = 110
/** The ring lies around the head. */
const ring = 153

export default () => {
  const head = sprite('head', { w: size, h: size }).node
  const border = sprite('border', { w: ring, h: ring }).node
  const root = node('userHead', { w: size, h: size }, head, border)
  root.add(UserHeadComp, { headImg: head.add(RuntimeImg), borderImg: border.add(RuntimeImg) })
  return root
}
