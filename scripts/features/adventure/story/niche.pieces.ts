// Who tells something on the way looks out of a golden niche.
import { Drawing, type Kid, Mask, type Node, node, type Point, sprite } from '#engine'

/** Half its width; the middle of the arch is its place. */
const radius = 204
const foot = 420

/** A large picture whose halo lies in the middle of the arch. */
export const portrait = { w: 420, h: 560, anchorY: 342 / 560 }

/** Pictures show through the niches only. */
export function niches(name: string, places: Point[], ...pictures: Kid[]): { root: Node; frames: Node[] } {
  const opening = node('opening', {}, ...pictures)
  const shape = opening.add(Drawing)
  for (const { x, y } of places)
    shape.circle(x, y, radius, 0xffffff).rect(x - radius, y - foot, 2 * radius, foot, 0xffffff)
  opening.add(Mask, { shape })
  const frames = places.map(({ x, y }) => sprite('frame', { picture: 'adventure/story/niche', x, y: y - 74 }).node)
  return { root: node(name, {}, opening, ...frames), frames }
}
