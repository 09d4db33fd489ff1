import type { Node } from '#engine'

/** Lights that lie on heroes are made for a tile of this size. */
const tile = { width: 191, height: 266 }

export function fitSeat(light: Node, seat: Node): void {
  light.scaleX = seat.width / tile.width
  light.scaleY = seat.height / tile.height
}
