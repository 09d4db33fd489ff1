import { GameCore } from '#core/GameCore'
import { label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RankPveItemComp } from './RankPveItemComp'
import { columns, moreButton, rankRow } from './rankRow.pieces'

export default () => {
  const middle = columns.league + 6
  const look = GameCore.isNative ? { w: 116, h: 44, y: 26 } : { w: 84, h: 32, y: 20 }
  const progressstatus = sprite('status', { ...look, x: middle })
  const mapStatus = label('map', { size: 20, bold: true, outline: 2, x: middle, y: 20 })
  const score = label('score', {
    size: 17,
    color: color.text,
    w: 270,
    fit: 'shrink',
    align: 'center',
    x: middle,
    y: -18,
  })
  const { button: moreInfo } = moreButton('详情')
  const { root, ...parts } = rankRow('rankPveItemView', progressstatus, mapStatus, score, moreInfo)
  const row = root.add(RankPveItemComp, { ...parts, progressstatus, mapStatus, score, moreInfo })
  moreInfo.on('click', row.showMoreRankInfo, row)
  return root
}
