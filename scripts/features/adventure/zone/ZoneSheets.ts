import { Component } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The picture goes on mirrored beyond its edges, where the map may be moved over them. */
export const beyondEdges = [
  [-1, 0],
  [1, 0],
  [-1, 1],
  [0, 1],
  [1, 1],
] as const
/** So far they reach under it: no line shows between the two. */
const seamOverlap = 2

/** The ground of a zone. */
export class ZoneSheets extends Component {
  middle!: RuntimeImg
  /** One for each of `beyondEdges`. */
  mirrored!: RuntimeImg[]
  /** Below all of them: what is seen until they are painted. */
  haze!: RuntimeImg[]

  show(mapId: number, zoneId: number): void {
    for (const picture of [this.middle, ...this.mirrored]) picture.load(`wsqz/mapZone/zone_${mapId}_${zoneId}`, true)
    for (const picture of this.haze) picture.load(`wsqz/mapZone/haze_${mapId}_${zoneId}`)
    const { width, height } = this.middle.node
    beyondEdges.forEach(([x, y], i) => {
      for (const { node } of [this.mirrored[i]!, this.haze[i + 1]!])
        Object.assign(node, { x: x * (width - seamOverlap), y: y * (height - seamOverlap) })
    })
  }
}
