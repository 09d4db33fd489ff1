/*
 * Builds a reward row of 940 by 128, with the name and done mark starting near the left edge and
 * the reward slots ending near the right, and hands them to WsqzFinshRewardItem.
 */
import { label, layout, sprite } from '#engine'
import { WsqzFinshRewardItem } from './WsqzFinshRewardItem'

export default () => {
  const mapName = label('name', { font: 'serif', bold: true, size: 26 })
  const doneMark = sprite('done', { picture: 'kit/done', w: 40, h: 40 }).node
  const slots = layout('layout', { gapX: 14, anchorX: 1, x: 452 }).node
  const title = layout('mapName', { gapX: 14, anchorX: 0, x: -440 }, mapName, doneMark)
  const ground = sprite('wsqzFinshRewardItem', { w: 940, h: 128 }, title, slots)
  ground.node.add(WsqzFinshRewardItem, { ground, mapName, doneMark, layout: slots })
  return ground.node
}
