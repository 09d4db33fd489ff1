/*
 * Builds a ladder row: the common row parts, a league cell, and in the details column both the
 * button that unfolds more and the goal text.
 */
import { label, sprite } from '#engine'
import { leagueCell } from '#features/ranking/cells/cells.pieces'
import { color } from '#ui/look/look'
import { RankItemComp } from './RankItemComp'
import { columns, moreButton, moreRanks, rankRow } from './rankRow.pieces'

export default () => {
  const league = leagueCell({ x: columns.league })
  const { button: moreBtn, arrow } = moreButton('更多信息')
  // Overlaps the button's column; RankItemComp.showOwn hides the button when it writes the goal.
  const goal = label('goal', {
    size: 16,
    color: color.gold,
    w: 128,
    fit: 'shrink',
    align: 'center',
    lineHeight: 24,
    x: columns.details - 12,
  })
  const { root, ...parts } = rankRow('rankItemView', league, moreBtn, goal)
  const plate = sprite('plate', { picture: 'kit/chip', w: 88, h: 50, active: false })
  // Goes in at index 0, before the cell's other children.
  parts.place.rankNumBg = parts.place.node.addChild(plate.node, 0)
  const more = moreRanks(root, moreBtn, arrow)
  root.add(RankItemComp, { ...parts, league, more, moreBtn, goal })
  return root
}
