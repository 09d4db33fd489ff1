/*
 * Builds an adventure row, whose middle column stacks a status picture, a map name and a score;
 * the component shows either the picture or the map name, so the two share one place.
 */
import { label, layout, sprite } from '#engine'
import { color } from '#ui/look/look'
import { lettered } from '#ui/look/phones'
import { RankPveItemComp } from './RankPveItemComp'
import { columns, moreButton, rankRow } from './rankRow.pieces'

export default () => {
  const middle = columns.league + 6
  const progressstatus = sprite('status', lettered(84, 32, 1.38))
  const mapStatus = label('map', { size: 20, bold: true, outline: 2 })
  const score = label('score', { size: 17, color: color.text, w: 270, fit: 'shrink', align: 'center' })
  const run = layout('run', { dir: 'column', gapY: 6, x: middle, y: 3 }, progressstatus, mapStatus, score)
  const { button: moreInfo } = moreButton('详情')
  const { root, ...parts } = rankRow('rankPveItemView', run, moreInfo)
  const row = root.add(RankPveItemComp, { ...parts, progressstatus, mapStatus, score, moreInfo })
  // Connected only now because the handler belongs to the component that root.add returns.
  moreInfo.on('click', row.showMoreRankInfo, row)
  return root
}
