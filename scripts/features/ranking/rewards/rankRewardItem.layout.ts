/*
 * Builds the row that RankRewardItemComp fills. The sizes are those of a plain row, and the
 * component changes them for the first three groups. Medal and words share one x because only one
 * of them is used at a time.
 */
import { label, layout, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { RankRewardItemComp } from './RankRewardItemComp'

export const rewardWidth = 700
const rankX = -250

export default () => {
  // Comes first among the children, so that all else is painted over it.
  const ground = sprite('ground', { picture: 'kit/row', w: rewardWidth, h: 72 })
  const light = sprite('light', { picture: 'fx/glow', color: 0xffd070, light: true, w: 260, x: rankX }).node
  const medal = sprite('medal', { x: rankX })
  const words = { font: 'serif', bold: true, size: 34, color: color.ice, outline: 2, x: rankX } as const
  const rankLabel = label('rank', words)
  const champion = sprite('champion').node
  // Hidden until own is given an avatar.
  const head = Object.assign(userHead(), { scale: 0.5, x: 286, active: false })
  // Anchored on the left, so rewards line up from row to row and grow to the right.
  const rewards = layout('rewards', { gapX: 12, anchorX: 0, x: -152 }).node
  const root = node(
    'rankRewardItem',
    { w: rewardWidth, h: 72 },
    ground,
    light,
    medal,
    rankLabel,
    champion,
    head,
    rewards,
  )
  root.add(RankRewardItemComp, {
    ground,
    light,
    medal,
    rankLabel,
    rewards,
    champion: champion.add(RuntimeImg),
    userHead: head.need(UserHeadComp),
  })
  return root
}
