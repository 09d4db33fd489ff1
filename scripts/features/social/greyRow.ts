import { GameStyles } from '#common/GameStyles'
import { Label, type Node, Sprite } from '#engine'

function* within(node: Node): Generator<Node> {
  yield node
  for (const child of node.children) yield* within(child)
}

/** Who is offline is shown without colours. Call it after the row was filled: its labels get theirs there. */
export function greyRow(row: Node, head: Node, isOffline: boolean): void {
  for (const part of within(head)) {
    const sprite = part.get(Sprite)
    if (sprite) sprite.grey = isOffline
  }
  if (!isOffline) return
  for (const part of within(row)) {
    const label = part.get(Label)
    if (label) label.color = GameStyles.text_gray
  }
}
