import { type Kid, type Label, type Node, type NodeProps, node, Opacity, Sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'

/** The box of a tip. It hangs from its upper left corner and fades in. */
export function tip(name: string, props: NodeProps, ...kids: Kid[]): Node {
  const root = node(name, { anchorX: 0, anchorY: 1, ...props }, ...kids)
  root.add(Sprite, { picture: 'kit/tip' })
  root.add(Opacity)
  return root
}

/** Phones show these texts larger, before the tip measures them. */
export function enlarge(...texts: Label[]): void {
  for (const { node } of texts) node.add(LabelSizeChangeComponent, { addFontSize: 2 }).setFont()
}
