import { label, node } from '#engine'
import { color } from '#ui/look/look'
import { leagueCell, rankCell } from '../cells/cells.pieces'
import { LadderRankInfoItemComp } from './LadderRankInfoItemComp'

export default () => {
  const ladderNameLabel = label('name', { size: 17, bold: true, color: color.gold, x: 0, y: 32 })
  const place = rankCell({ x: -76, y: -12, scale: 0.72 })
  const league = leagueCell({ x: 46, y: -12, scale: 0.72 })
  const root = node('ladderRankInfoItemView', { w: 240, h: 96 }, ladderNameLabel, place, league)
  root.add(LadderRankInfoItemComp, { ladderNameLabel, place, league })
  return root
}
