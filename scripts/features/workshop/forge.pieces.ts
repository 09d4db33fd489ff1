import { type Kid, type Node, node, sprite } from '#engine'
import { backdrop } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'

const forgeX = -484

const sparks: [x: number, y: number, scale: number][] = [
  [-236, 96, 0.5],
  [-190, -58, 0.8],
  [-262, -20, 0.4],
  [-128, -112, 0.6],
  [122, -104, 0.8],
  [196, -40, 0.5],
  [248, 40, 0.7],
  [214, 150, 0.4],
]

/** A god behind his anvil, before the sun of the forge; fire burns between them. */
export function anvil(picture: string, fireHeight: number, ...kids: Kid[]): { forge: Node; god: RuntimeImg } {
  const god = sprite('god', { picture, w: 420, h: 560, y: 108 }).node.add(RuntimeImg)
  const forge = node(
    'forge',
    { x: forgeX },
    god,
    sprite('heat', { picture: 'fx/glow', w: 760, h: 200, y: -160, color: 0xffb84a }),
    sprite('blaze', { picture: 'workshop/blaze', w: 510, h: fireHeight, anchorY: 0, x: 26, y: -169 }),
    sprite('anvil', { picture: 'workshop/anvil', scale: 0.95, y: -296 }),
    ...kids,
    ...sparks.map(([x, y, scale]) => sprite('spark', { picture: 'fx/spark', x, y, scale, color: 0xffd070 })),
  )
  return { forge, god }
}

/** Its sun stays behind the god in windows of every shape. */
export function forgeGround(): Node {
  const ground = backdrop('ground', 'workshop/forge')
  ground.need(Cover).focusX = forgeX
  return ground
}
