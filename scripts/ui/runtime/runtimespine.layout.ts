import { node, Skeleton } from '#engine'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

export default () => {
  const root = node('runtimespine')
  root.add(Skeleton)
  root.add(RuntimeSpine)
  return root
}
