import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { getRateStr } from '#ui/describe/values'

const barWidth = 332

/** What battles come to: everything that was ever played, not only the battles that are still listed. */
export class RecordTotals extends Component {
  wins!: Label
  losses!: Label
  rate!: Label
  winBar!: Sprite

  /** Without a mode it is the sum of all. */
  show(mode: number, results: gamedef.GameResultData | null): void {
    const records = results?.rule_record ?? {}
    const rule = ModeDataMgr.getModeByid(mode)?.RuleType
    const counted = rule ? [records[rule]] : Object.values(records)
    const sum = (of: 'win_count' | 'lose_count') => counted.reduce((total, each) => total + (each?.[of] ?? 0), 0)
    const [wins, losses] = [sum('win_count'), sum('lose_count')]
    this.wins.text = String(wins)
    this.losses.text = String(losses)
    this.rate.text = getRateStr(wins, wins + losses)
    this.winBar.node.active = wins > 0
    this.winBar.node.width = (barWidth * wins) / Math.max(1, wins + losses)
  }
}
