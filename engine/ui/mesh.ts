import { make } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'
import type { Point } from '#engine/nodes/transform'

/** Pieces of a picture. Give it new lists to change them. */
export class Mesh extends drawn({
  picture: '',
  /** in the picture's space: its middle is 0, 0 */
  points: [] as Point[],
  /** three places in `points` each */
  triangles: [] as number[],
}) {}

export const mesh = make(Mesh)
