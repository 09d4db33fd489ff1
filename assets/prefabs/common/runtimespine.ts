/*
 * Builds a bare node with a Skeleton and, added after it, the RuntimeSpine.
 */
import { node, Skeleton } from '#engine'
import { RuntimeSpine } from '#ui/RuntimeSpine'

export default () => {
  const root = node('runtimespine')
  root.add(Skeleton)
  root.add(RuntimeSpine)
  return root
}
