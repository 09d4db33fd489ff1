import { type Kid, type Node, type NodeProps, node, Opacity, Sprite } from '#engine'

/** The box of a tip. It hangs from its upper left corner and fades in. */
export function tip(name: string, props: NodeProps, ...kids: Kid[]): Node {
  const root = node(name, { anchorX: 0, anchorY: 1, ...props }, ...kids)
  root.add(Sprite, { picture: 'kit/tip' })
  root.add(Opacity)
  return root
}
