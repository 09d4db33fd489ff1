import { layout, Sprite } from '#engine'
import { BuffArea } from './BuffArea'

export default () => {
  // Its pocket reaches to the seat, so that no neighbour seems to own it.
  const root = layout('buffArea', { dir: 'column', gapY: 2, pad: 9 }).node
  root.add(Sprite, { picture: 'kit/chip', enabled: false })
  root.add(BuffArea)
  return root
}
