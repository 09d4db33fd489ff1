import { label } from '#engine'
import { color } from '#ui/look/look'
import { RankCaiQuanItem } from './RankCaiQuanItem'
import { columns, moreButton, moreRanks, rankRow } from './rankRow.pieces'

export default () => {
  const winCount = label('wins', { size: 24, bold: true, x: columns.league - 48 })
  const winRate = label('rate', { size: 24, bold: true, color: color.gold, x: columns.league + 62 })
  const { button: moreBtn, arrow } = moreButton('更多信息')
  const { root, ...parts } = rankRow('rankCaiQuanItem', winCount, winRate, moreBtn)
  const more = moreRanks(root, moreBtn, arrow, true)
  root.add(RankCaiQuanItem, { ...parts, winCount, winRate, more, moreBtn })
  return root
}
