/*
 * Builds the moment in which an approved god appears in the forge. The dark shape and the finished
 * god lie at the same place, so that at unveilSeconds one can take over from the other without a
 * jump. Two clips drive the parts: 'arrive' plays the whole reveal, and 'away' sets the forge back
 * to the smith alone. Both work through the opacity of the same nodes, which the returned
 * component also holds in part.
 */
import {
  Clips,
  clip,
  label,
  layout,
  type Node,
  node,
  Opacity,
  Skeleton,
  type Sprite,
  sprite,
  type Track,
  track,
} from '#engine'
import { color, ribbon, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ApprovedGod, unveilSeconds } from './ApprovedGod'

const place = { w: 420, h: 560, y: 108 }

/** Into the forge: he before the sun, his news on the anvil. */
export function approvedGod(forge: Node, smith: Node): ApprovedGod {
  // An Opacity that is already there is used again; a new one starts at 0, which keeps the part
  // unseen until a clip lights it.
  const light = (part: Node, ...keys: [time: number, value: number][]): Track =>
    track(part.get(Opacity) ?? part.add(Opacity, { value: 0 }), 'value', ...keys)
  const dawn = node('dawn', { y: 150, scale: 0.7 }).add(Skeleton, { path: 'UI/newGet/dawn' })
  const [shape, god] = ['shape', 'god'].map(name => sprite(name, place).node.add(RuntimeImg)) as [
    RuntimeImg,
    RuntimeImg,
  ]
  const risen = node('risen', {}, dawn, shape, god)
  const force: Sprite = sprite('force', { w: 38, h: 38 })
  const heroName = Object.assign(tileName('heroName', { size: 34 }), { fit: 'grow' })
  const title = ribbon('approved', { text: '审核通过', size: 36, y: -214 }).root
  const news = node(
    'news',
    {},
    layout('name', { gapX: 10, x: 8, y: -284 }, force, heroName),
    label('hint', { text: '已进入投票大厅，可以试玩了', size: 20, color: color.text, outline: 2, x: 8, y: -330 }),
  )
  // Added before the clips are built, or light() would give the smith an Opacity of 0.
  smith.add(Opacity)
  // Right after the smith in child order, so that the god is drawn over him.
  forge.addChild(risen, smith.index + 1)
  forge.addChild(node('words', {}, news, title))
  const arrive = clip(
    light(smith, [0, 255], [0.3, 0]),
    light(shape.node, [0, 0], [0.35, 255], [unveilSeconds, 255], [unveilSeconds + 0.05, 0]),
    light(god.node, [0, 0], [unveilSeconds, 0], [unveilSeconds + 0.05, 255]),
    track(risen, 'y', [0, -60], [unveilSeconds, 0, 'sineOut']),
    light(title, [0, 0], [unveilSeconds + 0.1, 0], [unveilSeconds + 0.2, 255]),
    track(title, 'scale', [0, 2], [unveilSeconds + 0.1, 2], [unveilSeconds + 0.4, 1, 'sineIn']),
    light(news, [0, 0], [unveilSeconds + 0.4, 0], [unveilSeconds + 0.7, 255]),
  )
  // Single keys at time 0: nothing fades, the values are simply set.
  const away = clip(light(smith, [0, 255]), ...[shape.node, god.node, title, news].map(part => light(part, [0, 0])))
  forge.add(Clips, { clips: { arrive, away } })
  return forge.add(ApprovedGod, { shape, god, force, heroName, dawn })
}
