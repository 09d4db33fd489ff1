import { node, sprite } from '#engine'
import { FogCtrl } from './FogCtrl'

export function fog(): FogCtrl {
  const part = (name: string, props: object) => sprite(name, { picture: 'adventure/wsqz/dark', w: 4800, ...props }).node
  const rim = sprite('rim', { picture: 'adventure/wsqz/fog' }).node
  const right = part('right', { anchorX: 0 })
  const left = part('left', { anchorX: 1 })
  const above = part('above', { w: 9600, h: 3200, anchorY: 0 })
  const below = part('below', { w: 9600, h: 3200, anchorY: 1 })
  return node('fog', {}, rim, right, left, above, below).add(FogCtrl, { rim, right, left, above, below })
}
