/*
 * Builds the card for one event: background, reward with its frame and count, title, description,
 * and the marks for price, running and finished. The root is itself the button, so a click arrives
 * on the node where EventExploerWin listens. EventExploerItem gets the parts and decides which of
 * the marks are seen.
 */
import { Button, label, node, sprite } from '#engine'
import { color, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { EventExploerItem } from './EventExploerItem'

/**
 * Shared by root, background and shade, so that the shade covers the card exactly.
 */
const card = { w: 330, h: 490 }
const size = { w: 140, h: 140 }

export default () => {
  const ground = sprite('ground', card)
  const reward = sprite('rewardImg', size).node
  const frame = sprite('frame', size)
  // Anchored on its right, so longer numbers grow to the left. The frame's edge is at 70, which
  // leaves a margin of 10.
  const rewardCountLabel = label('count', { size: 24, bold: true, outline: 2.5, anchorX: 1, x: 60, y: -48 })
  const titleLabel = tileName('titleLabel', { w: 290, size: 34, y: -90 })
  const desc = { size: 21, lineHeight: 30, maxWidth: 270, align: 'center' } as const
  const descLabel = label('descLabel', { ...desc, color: color.ice, y: -152 })
  const price = priceview()
  const cost = sprite('cost', { picture: 'kit/chip', w: 150, h: 42, y: -200 }, price).node
  const running = label('words', { text: '事件进行中', size: 21, bold: true, outline: 2 })
  // Sits in the same place as the price, which the item hides once the event has a status.
  const statuLabel = sprite('status', { picture: 'kit/chip_ready', w: 170, h: 42, y: -200 }, running).node
  const statuNode = sprite('finished', { picture: 'adventure/event/finished', w: 190, h: 90, y: 78 }).node
  const disableNode = sprite('disable', { picture: 'adventure/event/shade', ...card }).node
  // Order matters: the shade lies over all that is listed before it, while the finished mark comes
  // after it and stays bright.
  const root = node(
    'eventExploerItem',
    card,
    ground,
    node('reward', { y: 78 }, reward, frame, rewardCountLabel),
    titleLabel,
    descLabel,
    cost,
    statuLabel,
    disableNode,
    statuNode,
  )
  root.add(Button, { zoom: 0.98 })
  root.add(EventExploerItem, {
    ground,
    rewardImg: reward.add(RuntimeImg),
    frame,
    rewardCountLabel,
    titleLabel,
    descLabel,
    cost,
    priceview: price.need(PriceViewComp),
    statuLabel,
    statuNode,
    disableNode,
  })
  return root
}
