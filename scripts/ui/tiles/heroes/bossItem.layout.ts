/*
 * Builds the boss tile, 120 by 120, with the head under a frame of the same size, and gives
 * BossItemComp the head's picture.
 */
import { node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BossItemComp } from './BossItemComp'

const size = { w: 120, h: 120 }

export default () => {
  const head = sprite('head', size).node
  const root = node('bossItem', size, head, sprite('frame', { picture: 'kit/quality_5', ...size }))
  root.add(BossItemComp, { bossImg: head.add(RuntimeImg) })
  return root
}
