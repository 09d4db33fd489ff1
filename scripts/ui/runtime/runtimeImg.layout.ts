/*
 * Builds a node with a raw-sized sprite and the RuntimeImg that fills it.
 */
import { sprite } from '#engine'
import { RuntimeImg } from './RuntimeImg'

export default () => {
  const { node } = sprite('runtimeImg', { size: 'raw' })
  node.add(RuntimeImg)
  return node
}
