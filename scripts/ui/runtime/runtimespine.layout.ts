/*
 * Builds a node with a Skeleton and the RuntimeSpine that plays on it.
 */
import { node, Skeleton } from '#engine'
import { RuntimeSpine } from './RuntimeSpine'

export default () => {
  const root = node('runtimespine')
  root.add(Skeleton)
  root.add(RuntimeSpine)
  return root
}
