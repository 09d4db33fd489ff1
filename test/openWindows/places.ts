import type { Node } from '#engine'

type Place = readonly number[]

/** A phone's window has other columns, and so have its lists. */
const listed = /\/view\/content$/
/** Less is nothing to see. */
const minSize = 3

/** Where each part of a window stands, and how large it is. */
export function placesOf(window: Node): ReadonlyMap<string, Place> {
  const places = new Map<string, Place>()
  const read = (node: Node, path: string) => {
    if (!node.shown || listed.test(path)) return
    const { x, y } = node.toWorld(0, 0)
    places.set(path, [x, y, node.width, node.height].map(Math.round))
    const named = new Map<string, number>()
    for (const part of node.children) {
      const place = named.get(part.name) ?? 0
      named.set(part.name, place + 1)
      read(part, `${path}/${part.name}${place || ''}`)
    }
  }
  read(window, window.name)
  return places
}

/** Each part that stands elsewhere in an open window than in a new one. */
export function misplaced(held: ReadonlyMap<string, Place>, fresh: ReadonlyMap<string, Place>): string[] {
  return [...fresh].flatMap(([path, place]) => {
    const shown = held.get(path)
    const isThere = !shown || shown.every((value, i) => Math.abs(value - place[i]!) < minSize)
    return isThere ? [] : `${path}: at ${shown} instead of ${place}`
  })
}
