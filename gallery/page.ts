import { type Kid, label, type Node, node } from '#engine'

/** A page of the gallery: its name as "group/title", and what it shows. */
export interface Page {
  name: string
  build(): Node
}

export function page(name: string, build: () => Node): Page {
  return { name, build }
}

/** Things in rows under their names, on the 1600 x 900 of the design. */
export function samples(cellWidth: number, cellHeight: number, things: [caption: string, thing: Kid][]): Node {
  const columns = Math.floor(1560 / cellWidth)
  return node(
    'samples',
    {},
    ...things.map(([caption, thing], i) =>
      node(
        caption,
        { x: -780 + ((i % columns) + 0.5) * cellWidth, y: 430 - (Math.floor(i / columns) + 0.5) * cellHeight },
        thing,
        label('caption', { text: caption, size: 13, color: 0x8694b6, y: -cellHeight / 2 + 10 }),
      ),
    ),
  )
}
