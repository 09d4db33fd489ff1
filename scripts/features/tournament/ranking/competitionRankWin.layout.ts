import { label, node } from '#engine'
import { sidePanel } from '#features/match/entry/side.pieces'
import { listView, reachDown } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { CompetitionRankItem } from './CompetitionRankItem'
import { CompetitionRankWin } from './CompetitionRankWin'
import competitionRankItem, { rankColumns } from './competitionRankItem.layout'

export default () => {
  const ctrl = reachDown(listView('ranking', { w: 632, h: 620, y: 4 }, { spacingy: 6, spacingx: 6 }))
  const head = (text: string, x: number) => label(text, { text, size: 17, color: color.label, x })
  const heads = node(
    'heads',
    { y: 340 },
    head('名次', rankColumns.rank),
    head('玩家', rankColumns.name + 24),
    head('胜场', rankColumns.wins),
    head('更新时间', rankColumns.time),
  )
  const nobody = label('nobody', { text: '榜首虚位以待', size: 22, color: color.label, active: false }).node
  const own = Object.assign(competitionRankItem(), { y: -366 })
  const side = sidePanel('competitionRankWin', '赛事排行', 690, heads, ctrl, nobody, own)
  return side.window(CompetitionRankWin, { ctrl, noflagNode: nobody, myRankItem: own.need(CompetitionRankItem) })
}
