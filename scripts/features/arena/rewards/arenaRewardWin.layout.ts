/*
 * Builds the arena reward window with two views in one frame: a list of cups, and the detail of
 * one cup with its rewards. The parts are passed to ArenaRewardWin by field name, and the clicks
 * are wired once that component exists on the root.
 */
import { label, layout, node } from '#engine'
import { framed, listView, titledDialog } from '#ui/look/frames'
import { color, commonButton, well } from '#ui/look/look'
import { ArenaRewardItemComp } from './ArenaRewardItemComp'
import { ArenaRewardWin } from './ArenaRewardWin'
import arenaRewardItem from './arenaRewardItem.layout'

export default () => {
  const ctrl = listView('cups', { w: 780, h: 530, y: -12 }, { spacingy: 10 })
  // The list starts hidden, so the detail is the view seen first.
  const listed = node('list', { active: false }, ctrl)
  // The detail reuses the row of the list as its heading, and its component is looked up below.
  const chosen = Object.assign(arenaRewardItem(), { y: 190 })
  const rewardContent = layout('rewards', { gapX: 8, anchorX: 0, scale: 0.85 }).node
  const nothing = label('hint', {
    text: '竞技场结束后，可按胜场领取对应奖励',
    size: 20,
    color: color.label,
    y: -214,
  }).node
  // The claim button lies at the same height as the hint, y -214, so the two would overlap if both
  // were shown.
  const claim = commonButton('claim', { text: '领取奖励', w: 280, h: 76, size: 30, y: -214 })
  const shelfMiddle = node('middle', {}, rewardContent)
  const shelf = well('shelf', { w: 770, h: 220 }, shelfMiddle)
  const detailNode = node('detail', {}, chosen, shelf, nothing, claim)
  const frame = titledDialog('arenaRewardWin', { title: '竞技场奖励', w: 880, h: 620 }, listed, detailNode)
  const root = framed(frame, ArenaRewardWin, {
    ctrl,
    listView: listed,
    detailNode,
    rewardItem: chosen.need(ArenaRewardItemComp),
    rewardContent,
    shelfMiddle,
    rewardLabel: nothing,
    getRewardNode: claim.node,
  })
  const window = root.need(ArenaRewardWin)
  chosen.on('click', window.clickDetail, window)
  claim.node.on('click', window.getReward, window)
  return root
}
