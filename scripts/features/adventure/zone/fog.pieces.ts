import { node, sprite } from '#engine'
import { FogCtrl } from './FogCtrl'

export function fog(): FogCtrl {
  // From its upper left corner on a picture is exactly where it was put, and no seam shows.
  const corner = { anchorX: 0, anchorY: 1 }
  const part = (name: string, w: number, h: number) => sprite(name, { picture: 'adventure/wsqz/dark', w, h, ...corner })
  const rim = sprite('rim', { picture: 'adventure/wsqz/fog', ...corner }).node
  const right = part('right', 4800, 0).node
  const left = part('left', 4800, 0).node
  const above = part('above', 9600, 3200).node
  const below = part('below', 9600, 3200).node
  return node('fog', {}, rim, right, left, above, below).add(FogCtrl, { rim, right, left, above, below })
}
