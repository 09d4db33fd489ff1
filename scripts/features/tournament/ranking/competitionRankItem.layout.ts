import { Button, label, sprite } from '#engine'
import { color, digits } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { CompetitionRankItem } from './CompetitionRankItem'

/** Places of the columns; the list's headline uses them too. */
export const rankColumns = { rank: -256, head: -178, name: -128, wins: 86, time: 212 }

export default () => {
  const rankLabel = digits('rank', 0, -2, { x: rankColumns.rank })
  const topRankSp = sprite('top', { x: rankColumns.rank, active: false })
  const head = Object.assign(userHead(), { x: rankColumns.head, scale: 0.5 })
  const nicknameLabel = label('name', {
    size: 21,
    bold: true,
    w: 196,
    fit: 'clamp',
    align: 'left',
    anchorX: 0,
    x: rankColumns.name,
  })
  const winCountLabel = label('wins', { size: 22, bold: true, color: color.gold, x: rankColumns.wins })
  const timeLabel = label('time', { size: 15, color: color.label, maxWidth: 164, align: 'center', x: rankColumns.time })
  const noRankNode = label('none', { text: '未上榜', size: 18, color: color.label, x: rankColumns.rank }).node
  const root = sprite(
    'competitionRankItem',
    { picture: 'kit/row', w: 620, h: 84 },
    rankLabel.node,
    topRankSp,
    head,
    nicknameLabel,
    winCountLabel,
    timeLabel,
    noRankNode,
  ).node
  root.add(Button, { zoom: 1 })
  const view = root.add(CompetitionRankItem, {
    rankLabel,
    topRankSp,
    userHead: head.need(UserHeadComp),
    nicknameLabel,
    winCountLabel,
    timeLabel,
    noRankNode,
  })
  root.on('click', view.showSimpleInfo, view)
  return root
}
