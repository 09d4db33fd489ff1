import { type Ease, type Node, sprite, tween } from '#engine'

export interface FinishedBook {
  node: Node
  /** When its last god came. */
  time: number
}

const eases: Ease[] = ['sineIn', 'sineOut', 'sineInOut', 'sineOutIn']

/** Joins the complete collections in the order in which the player completed them, one line after the other. */
export function drawBookLines(page: Node, books: readonly FinishedBook[]): void {
  const inOrder = books.toSorted((a, b) => a.time - b.time)
  inOrder.slice(1).forEach(({ node: next }, i) => {
    const { node: book } = inOrder[i]!
    const [dx, dy] = [next.x - book.x, next.y - book.y]
    const place = { x: book.x, y: book.y, angle: (Math.atan2(dy, dx) * 180) / Math.PI }
    const line = sprite('line', { picture: 'kit/rule', w: Math.hypot(dx, dy), h: 6, anchorX: 0, ...place, scaleX: 0 })
    page.addChild(line.node, 0)
    tween(line.node)
      .wait(0.3 * i)
      .to(0.3, { scaleX: 1 }, eases[Math.floor(Math.random() * eases.length)])
      .start()
  })
}
