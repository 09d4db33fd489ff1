/*
 * Builds a rank banner standing on a line that runs from one banner to the next. Pictures for
 * cloth, trim, icon, name and step are left out because `LadderRankRewardItem` sets them in
 * `init`. The banner alone is the button, and the line with its step and star count lies outside
 * it.
 */
import { Button, label, node, Progress, sprite } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { LadderRankRewardItem } from './LadderRankRewardItem'

/** From banner to banner. */
const width = 206
/**
 * Height of the line; bar, step and star count share it and must stay level.
 */
const way = -333

export default () => {
  const cloth = sprite('cloth')
  const light = sprite('light', { picture: 'ladder/banner_light', active: false }).node
  const bg = sprite('trim').node
  const rankIcon = sprite('icon', { w: 136, h: 136, y: 200 }).node
  const rankLv = sprite('name', { w: 165, h: 52, y: 110 })
  const reward = item()
  // This chip and the claimed label below take the same place; `updateItem` does not show both,
  // since a claimed rank is never ready.
  const readyNode = sprite(
    'take',
    { picture: 'kit/chip_ready', w: 136, h: 42, y: -196, active: false },
    label('text', { text: '点击领取', size: 21, bold: true, color: color.gold }),
  ).node
  const claimedNode = label('taken', { text: '已领取', size: 18, color: color.label, y: -196, active: false }).node
  const lockNode = sprite('lock', { picture: 'kit/hint_padlock', w: 40, h: 40, y: -194 }).node
  // Narrower than the step between banners, which leaves 16 units between neighbours.
  const banner = node(
    'banner',
    { w: width - 16, h: 580, y: 55 },
    cloth,
    light,
    bg,
    rankIcon,
    rankLv,
    node('reward', { y: -26, scale: 1.14 }, reward),
    readyNode,
    claimedNode,
    lockNode,
  )
  // Anchored at its left end so that it grows to the right. It starts at 2 - 103 = -101 and is 202
  // long, which leaves a rim of 2 at both ends of the bar.
  const fill = sprite('fill', { picture: 'kit/bar_gold', w: width - 4, h: 12, anchorX: 0, x: 2 - width / 2 }).node
  // Centred on the right edge, at x 103, the bar reaches from the middle of this banner to the
  // middle of the next.
  const barNode = sprite('way', { picture: 'kit/bar', w: width, h: 18, x: width / 2, y: way }, fill).node
  const step = sprite('step', { y: way })
  const stars = label('stars', { size: 23, bold: true, y: way })
  // The bar comes first, so banner, step and stars are drawn over it.
  const root = node('ladderRankRewardItem', { w: width, h: 750 }, barNode, banner, step, stars)
  const view = root.add(LadderRankRewardItem, {
    bg: bg.add(RuntimeImg),
    cloth,
    light,
    rankIcon: rankIcon.add(RuntimeImg),
    itemComp: reward.need(ItemComp),
    rankLv,
    bar: barNode.add(Progress, { bar: fill }),
    barNode,
    step,
    stars,
    readyNode,
    claimedNode,
    lockNode,
  })
  // With zoom 1 the banner keeps its size under a press, unlike the smaller tiles of the ladder.
  banner.add(Button, { zoom: 1, pause: doubleTapSeconds })
  banner.on('click', view.onClickGetReward, view)
  return root
}
