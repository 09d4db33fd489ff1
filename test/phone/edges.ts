// What reaches both edges of a long phone, and no longer does on one that is still longer.
import { loop, type Node, Sprite, view } from '#engine'
import { boxOf, isSeen, nameOf } from './places'

/** Half-seen edges of pictures are soft. */
const little = 2

function spanning(node: Node): Node[] {
  if (!node.shown) return []
  const isPicture = !!node.get(Sprite)?.picture && isSeen(node)
  return [...(isPicture && spans(node) ? [node] : []), ...node.children.flatMap(spanning)]
}

function spans(node: Node): boolean {
  const { left, right } = boxOf(node)
  return left <= little - view.width / 2 && right >= view.width / 2 - little
}

/** Lights that span shorter phones end softly on these. */
const longShape = 2

export function endings(top: Node): string[] {
  const { pageWidth, pageHeight } = view
  if (pageWidth < longShape * pageHeight) return []
  const before = spanning(top)
  view.fit(pageWidth * 1.11, pageHeight)
  loop.step()
  const short = before.filter(node => node.alive && !spans(node)).map(nameOf)
  view.fit(pageWidth, pageHeight)
  loop.step()
  return short
}
