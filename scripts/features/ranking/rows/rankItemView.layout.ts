import { label } from '#engine'
import { color } from '#ui/look/look'
import { leagueCell } from '../cells/cells.pieces'
import { RankItemComp } from './RankItemComp'
import { columns, moreButton, moreRanks, rankRow } from './rankRow.pieces'

export default () => {
  const league = leagueCell({ x: columns.league })
  const { button: moreBtn, arrow } = moreButton('更多信息')
  const goal = label('goal', {
    size: 16,
    color: color.gold,
    w: 128,
    fit: 'shrink',
    align: 'center',
    lineHeight: 24,
    x: columns.details - 6,
  })
  const { root, ...parts } = rankRow('rankItemView', league, moreBtn, goal)
  const more = moreRanks(root, moreBtn, arrow)
  root.add(RankItemComp, { ...parts, league, more, moreBtn, goal })
  return root
}
