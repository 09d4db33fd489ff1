/*
 * Builds one row of a land's ranking, with its texts under the headings of the same columns, and
 * hands the parts to LandRankItem.
 */
import { label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { columns } from './columns.pieces'
import { LandRankItem } from './LandRankItem'

export default () => {
  // Picture and number of the rank share one place.
  const topRankSp = sprite('topRankSp', { w: 46, h: 46, x: columns.rank })
  const rankLabel = label('rankLabel', { font: 'serif', bold: true, size: 22, x: columns.rank })
  // Runs from -82 to 34, which keeps it clear of the progress, whose right end is at 132.
  const name = { size: 18, w: 116, align: 'left', anchorX: 0, x: columns.name } as const
  const nicknameLabel = label('nicknameLabel', name)
  const timeLabel = label('timeLabel', { size: 16, color: color.text, anchorX: 1, x: columns.map })
  const root = sprite(
    'landRankItem',
    { picture: 'kit/row', w: 296, h: 68 },
    topRankSp,
    rankLabel,
    nicknameLabel,
    timeLabel,
  )
  root.node.add(LandRankItem, { topRankSp, rankLabel, nicknameLabel, timeLabel })
  return root.node
}
