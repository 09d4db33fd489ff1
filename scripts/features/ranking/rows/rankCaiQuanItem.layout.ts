/*
 * Builds a ranking row that shows wins and a rate in two halves of the league column, and a button
 * that unfolds a panel below. The row has to exist before moreRanks, which hangs the panel on its
 * root.
 */
import { label } from '#engine'
import { color } from '#ui/look/look'
import { RankCaiQuanItem } from './RankCaiQuanItem'
import { columns, moreButton, moreRanks, rankRow } from './rankRow.pieces'

/** Below the two halves of their headline. */
const apart = 90

export default () => {
  const winCount = label('wins', { size: 24, bold: true, x: columns.league - apart })
  const winRate = label('rate', { size: 24, bold: true, color: color.gold, x: columns.league + apart })
  const { button: moreBtn, arrow } = moreButton('更多信息')
  const { root, ...parts } = rankRow('rankCaiQuanItem', winCount, winRate, moreBtn)
  // Long names end before the wins.
  parts.person.nicknameLabel.node.width = 168
  // The last argument sets hasStones on the MoreRanks component.
  const more = moreRanks(root, moreBtn, arrow, true)
  root.add(RankCaiQuanItem, { ...parts, winCount, winRate, more, moreBtn })
  return root
}
