import { Button, layout, type NodeProps, sprite } from '#engine'
import { PageComp } from '#ui/lists/PageComp'

/** Dots for the pages, and an arrow on each side of what they show; `way` is the distance of the arrows. */
export function pageDots(way: number, { x = 0, y = 0 }: NodeProps, arrowY: number) {
  const dots = layout('pages', { gapX: 12, x, y })
  const arrow = (name: string, side: 1 | -1) => {
    const made = sprite(name, {
      picture: 'kit/arrow_down',
      w: 44,
      h: 32,
      x: x + side * way,
      y: arrowY,
      angle: side * 90,
    })
    made.node.add(Button)
    return made.node
  }
  return { pageComp: dots.node.add(PageComp), prevNode: arrow('prev', -1), nextNode: arrow('next', 1) }
}
