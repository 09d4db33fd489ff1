/*
 * Builds an empty Skeleton node whose layer mask has bit 19 alone set.
 */
import { node, Skeleton } from '#engine'

export default () => {
  const root = node('touchEffect')
  root.layer = 1 << 19
  root.add(Skeleton)
  return root
}
