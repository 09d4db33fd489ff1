import { Align, type Node, node } from '#engine'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'

/** A story fills the screen. It does not fade: half seen, its pictures would show each other and the map. */
export function filling(name: string, body: Node): Node {
  const root = node(name, {}, body)
  for (const part of [root, body]) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(NotchScreenAdapter, { notChangeNode: [root, body], isDeep: false })
  return root
}
