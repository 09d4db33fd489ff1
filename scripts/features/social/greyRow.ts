import { GameStyles } from '#common/GameStyles'
import { Label, type Node, Sprite } from '#engine'

/** The own colours of grey labels */
const colours = new WeakMap<Label, number>()
const grey = GameStyles.text_gray

function* within(node: Node): Generator<Node> {
  yield node
  for (const child of node.children) yield* within(child)
}

/** Who is offline is shown without colours. Call it after the row was filled. */
export function greyRow(row: Node, head: Node, isOffline: boolean): void {
  for (const part of within(head)) {
    const sprite = part.get(Sprite)
    if (sprite) sprite.grey = isOffline
  }
  for (const part of within(row)) {
    const label = part.get(Label)
    if (!label) continue
    if (label.color !== grey) colours.set(label, label.color)
    label.color = isOffline ? grey : (colours.get(label) ?? label.color)
  }
}
