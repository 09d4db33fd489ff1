/*
 * Builds the button of one day and hands its parts to ActSevenDayItem, which works on them. The
 * plate and the pointer share selectNode, so switching that one node shows or hides both.
 */
import { Button, label, node, sprite } from '#engine'
import { ActSevenDayItem } from './ActSevenDayItem'

const size = { w: 132, h: 66 }

export default () => {
  const { w, h } = size
  const plate = sprite('plate', { picture: 'quests/day_on', w, h })
  const selectNode = node('chosen', {}, plate, sprite('pointer', { picture: 'quests/day_pointer', y: -h / 2 - 6 }))
  const day = label('day', { font: 'serif', size: 25, bold: true, y: 1 })
  // 22 - 132 / 2 is -44, which puts the lock 22 in from the left edge.
  const lock = sprite('lock', { picture: 'kit/hint_padlock', w: 24, h: 24, x: 22 - w / 2, y: 1 }).node
  const redPoint = sprite('dot', { picture: 'kit/dot', x: w / 2 - 6, y: h / 2 - 6 }).node
  const bg = sprite('day', { w, h }, selectNode, day, lock, redPoint)
  bg.node.add(Button, { zoom: 1, greyWhenOff: false })
  bg.node.add(ActSevenDayItem, { bg, day, selectNode, lock, redPoint })
  return bg.node
}
