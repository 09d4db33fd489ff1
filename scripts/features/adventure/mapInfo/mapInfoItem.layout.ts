/*
 * Builds the node of one zone row: a view picture, a name, a grid for monsters, three place cells
 * and a state area that takes the clicks. The parts are made first, then nested under one ground
 * sprite, and last handed by field name to the MapInfoItem component added to that sprite.
 */
import { Button, label, layout, node, richText, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { columns } from './columns.pieces'
import { MapInfoItem } from './MapInfoItem'

const row = { w: 1552, h: 222 }

function place() {
  const icon = sprite('icon', { scale: 0.72, y: 20 })
  const done = sprite('done', { picture: 'kit/done', w: 32, h: 32, x: 26, y: 4 }).node
  const count = label('count', { size: 24, bold: true, outline: 2, y: -46 })
  return { root: node('place', { w: 90, h: 130 }, icon, done, count), count, sign: { icon, done } }
}

export default () => {
  // Reckoned from the left edge of a row whose origin is its middle: 262 - 1552 / 2 gives -514.
  const view = sprite('view', { x: 262 - row.w / 2 })
  const zoneName = tileName('zoneName', { w: 400, size: 34, x: columns.name, y: -78 })
  const heads = { dir: 'grid', columns: 3, gapX: 18, gapY: 14 } as const
  const monsterNode = layout('monsterNode', { ...heads, x: columns.monsters }).node
  const places = [place(), place(), place()] as const
  // The order ties each cell to its label: battles, shops, events. `signs` below keeps the same
  // order, so a swap here has to be matched wherever `signs` is read by index.
  const [battles, shops, events] = places
  const stauLabel = richText('stauLabel', { size: 24, bold: true, y: -56 })
  const lockNode = sprite('lock', { picture: 'popup/table/lock', w: 74, h: 74, y: 24 }).node
  const finishNode = sprite('finish', { picture: 'adventure/mapInfo/expelled', y: 26 }).node
  const hereNode = sprite('here', { picture: 'kit/round_compass', w: 84, h: 84, y: 26 }).node
  const goto = node('goto', { w: 220, h: 200, x: columns.state }, lockNode, finishNode, hereNode, stauLabel)
  goto.add(Button)
  const ground = sprite(
    'mapInfoItem',
    row,
    view,
    zoneName,
    monsterNode,
    layout('places', { gapX: 16, x: columns.places }, ...places.map(({ root }) => root)),
    goto,
  )
  const item = ground.node.add(MapInfoItem, {
    ground,
    view,
    zoneName,
    monsterNode,
    battleLabel: battles.count,
    shopLabel: shops.count,
    eventLabel: events.count,
    signs: places.map(({ sign }) => sign),
    stauLabel,
    lockNode,
    finishNode,
    hereNode,
  })
  // The method is handed over unbound, so the component goes along as its target.
  goto.on('click', item.clickGoto, item)
  return ground.node
}
