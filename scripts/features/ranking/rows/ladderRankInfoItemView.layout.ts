/*
 * Builds a small cell with one ladder's name above a rank cell and a league cell, all under one
 * body node that LadderRankInfoItemComp receives with them. The root is anchored at its left edge.
 */
import { label, node } from '#engine'
import { leagueCell, rankCell } from '#features/ranking/cells/cells.pieces'
import { color } from '#ui/look/look'
import { LadderRankInfoItemComp } from './LadderRankInfoItemComp'

export default () => {
  const ladderNameLabel = label('name', { size: 17, bold: true, color: color.gold, x: 0, y: 32 })
  const place = rankCell({ x: -76, y: -12, scale: 0.72 })
  const league = leagueCell({ x: 46, y: -12, scale: 0.72 })
  const body = node('body', { y: -20 }, ladderNameLabel, place, league)
  const root = node('ladderRankInfoItemView', { h: 96, anchorX: 0 }, body)
  root.add(LadderRankInfoItemComp, { body, ladderNameLabel, place, league })
  return root
}
