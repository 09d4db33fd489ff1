/*
 * Lists somebody's battles behind a box for the group and one for the mode, with wins, losses and
 * their rate above. A new group refills the modes, and this, a chosen mode and new data all lead
 * to draw, which waits until there is a detail. It refreshes the totals each time but rebuilds the
 * rows only when the selection or the battles differ.
 */
import { ModeFilterType } from '#common/enums'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { word, words_ch } from '#common/words_ch'
import { Component, type Label, type Node, register, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { ComboBox } from '#ui/controls/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { getRateStr } from '#ui/view/values'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import type { Detail } from '../window/ProfilePage'
import { BattleInfoItemComp, fought } from './BattleInfoItemComp'

type GameRecord = gamedef.UserGameRecord

const all = { label: words_ch.all, value: 0 }
const { LADDER, COMMMON, ACTIVITY } = ModeFilterType
const groups = [LADDER, COMMMON, ACTIVITY]
const barWidth = 332

/** Battles of one mode count as those of all ladder modes of one against one, which players take for one. */
function fits({ mode_id }: GameRecord, group: number, mode: number): boolean {
  // A ladder mode of one against one also lets its sister modes through the check of the group. A
  // mode or group of 0 sets no condition.
  const isSameLadder = ModeDataMgr.isLadder1v1(mode) && ModeDataMgr.isLadder1v1(mode_id)
  const isMode = !mode || mode === mode_id || isSameLadder
  return isMode && (!group || isSameLadder || ModeDataMgr.getModeByid(mode_id)?.ClientFilterType === group)
}

/** Somebody's battles, the latest first: all, or those of a group or a mode, with what they come to. */
export class RecordList extends Component {
  groupBox!: ComboBox
  modeBox!: ComboBox
  ctrl!: ListViewCtrl
  noflagNode!: Node
  wins!: Label
  losses!: Label
  rate!: Label
  winBar!: Sprite
  private detail: Detail | null = null
  /** The mode that is chosen along with its group at first. */
  private preset = 0
  private shown = ''

  init(mode = 0): void {
    this.preset = mode
    const group = ModeDataMgr.getModeByid(mode)?.ClientFilterType ?? 0
    // Bound before the boxes are filled, so that a selection made by init reaches onGroup.
    this.groupBox.node.on('selectedChanged', this.onGroup, this)
    this.modeBox.node.on('selectedChanged', this.draw, this)
    const named = groups.map(value => ({ label: word(`ModeFilterType_${value}`) ?? '', value }))
    this.groupBox.init('', [all, ...named], group)
  }

  private onGroup(group: number): void {
    const modes = ModeDataMgr.getModeIdsByFilter(group).map(value => ({
      label: ModeDataMgr.getModeByid(value)?.Name ?? '',
      value,
    }))
    // The preset is used if the group contains it, otherwise the box starts at all. It is then
    // cleared, so later changes of group start at all too.
    this.modeBox.init('', [all, ...modes], modes.some(({ value }) => value === this.preset) ? this.preset : 0)
    this.preset = 0
    this.draw()
  }

  set data(detail: Detail) {
    this.detail = detail
    this.draw()
  }

  private draw(): void {
    if (!this.detail) return
    const { info, game_records } = this.detail
    const [group, mode] = [this.groupBox.selectedValue, this.modeBox.selectedValue]
    this.showTotals(mode)
    // The filter returns a new array, so reverse leaves the order in the detail untouched.
    const chosen = game_records.filter(each => fits(each, group, mode) && fought(each)).reverse()
    // With no battles the key ends in "0 undefined", which still differs from the initial empty
    // text, so the first draw gets to switch on noflagNode.
    const key = `${group} ${mode} ${chosen.length} ${chosen[0]?.game_id}`
    if (key === this.shown) return
    this.shown = key
    const { ctrl } = this
    ctrl.removeAllItems()
    this.noflagNode.active = chosen.length === 0
    ctrl.initPageList(chosen.length, () => {
      // With 10 to a page, page index 2 takes the battles 20 to 29; slice cuts the last page
      // short.
      const from = ctrl.pageIndex * ctrl.numPage
      for (const record of chosen.slice(from, from + ctrl.numPage)) {
        const row = createPrefabNode('prefabs/win/user/battleinfoItemView')
        if (!row) return
        row.need(BattleInfoItemComp).setData(record, info?.user_id ?? 0)
        ctrl.addItem(row)
      }
      ctrl.resizeContent()
    })
    ctrl.appear()
  }

  /** Of everything that was ever played, not only of the battles that are still listed. */
  private showTotals(mode: number): void {
    const records = this.detail?.game_result_data?.rule_record ?? {}
    const rule = ModeDataMgr.getModeByid(mode)?.RuleType
    // Without a rule everything is summed; a rule that was never played gives undefined, which
    // counts as 0.
    const counted = rule ? [records[rule]] : Object.values(records)
    const sum = (of: 'win_count' | 'lose_count') => counted.reduce((total, each) => total + (each?.[of] ?? 0), 0)
    const [wins, losses] = [sum('win_count'), sum('lose_count')]
    this.wins.text = String(wins)
    this.losses.text = String(losses)
    this.rate.text = getRateStr(wins, wins + losses)
    // Three wins and one loss fill 249 of 332; without either the bar stands at half, 166, which
    // also avoids dividing by zero.
    this.winBar.node.width = wins + losses ? (barWidth * wins) / (wins + losses) : barWidth / 2
  }
}
register('RecordList', RecordList)
