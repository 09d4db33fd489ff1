import { ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import type { Node } from '#engine'
import { hasRecords } from '#features/profile/window/ownDetail'
import { type Detail, ProfilePage } from '#features/profile/window/ProfilePage'
import type { gamedef } from '#schema/messages'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BattleInfoItemComp, fought } from './BattleInfoItemComp'

const all = { label: words_ch.all, value: 0 }
const { LADDER, COMMMON, ACTIVITY } = ModeFilterType
const groups = [LADDER, COMMMON, ACTIVITY]

const groupOf = (mode: number) => ModeDataMgr.getModeByid(mode)?.ClientFilterType ?? 0

/**
 * Battles of one mode count as those of all ladder modes of one against one, which players take for one. Newcomers
 * choose a duel, too, and get one with their teacher.
 */
function fits({ mode_id: played }: gamedef.UserGameRecord, group: number, mode: number): boolean {
  const mode_id = played === ModeDataMgr.GUIDE_MODE ? ModeDataMgr.NORMAL_MODE_1V1 : played
  const isSameLadder = ModeDataMgr.isLadder1v1(mode) && ModeDataMgr.isLadder1v1(mode_id)
  const isMode = !mode || mode === mode_id || isSameLadder
  return isMode && (!group || groupOf(mode_id) === group)
}

/** Somebody's battles, the latest first. 'listChanged' (mode, results) on its node when others are to be seen. */
export class UserBattleInfoView extends ProfilePage {
  groupBox!: ComboBox
  modeBox!: ComboBox
  ctrl!: ListViewCtrl
  noflagNode!: Node
  private detail: Detail | null = null
  /** The mode that is chosen along with its group at first. */
  private preset = 0
  private isDirty = false
  private shown = ''
  /** Rows fall into place at first, not with every filter. */
  private isPlayed = false

  set detailData(detail: Detail) {
    this.setDetail(detail)
  }

  setDetail(detail: Detail, mode = 0): void {
    this.detail = detail
    this.preset = mode
    this.updateBoxView()
  }

  private updateBoxView(): void {
    this.groupBox.node.on('selectedChanged', this.onRuleBoxValueChanged, this)
    this.modeBox.node.on('selectedChanged', this.onModeBoxValueChanged, this)
    const named = groups.map(value => ({ label: word(`ModeFilterType_${value}`) ?? '', value }))
    this.groupBox.init('', [all, ...named], groupOf(this.preset))
  }

  private onRuleBoxValueChanged(group: number): void {
    const ids = ModeDataMgr.getModeIdsByFilter(group).filter(id => !ModeDataMgr.getModeByid(id)?.IsHide)
    // Rooms and the game of stones belong to no group.
    if (!group && this.preset && !groupOf(this.preset)) ids.push(this.preset)
    const modes = ids.map(value => ({ label: ModeDataMgr.getModeByid(value)?.Name ?? '', value }))
    this.modeBox.init('', [all, ...modes], ids.includes(this.preset) ? this.preset : 0)
  }

  private onModeBoxValueChanged(): void {
    this.updateView()
  }

  /** Filters once a frame, however much changed. */
  updateView(): void {
    this.isDirty = true
  }

  override update(): void {
    if (!this.isDirty || !this.detail) return
    this.isDirty = false
    const { info, game_records, game_result_data } = this.detail
    const [group, mode] = [this.groupBox.selectedValue, this.modeBox.selectedValue]
    const chosen = game_records.filter(each => fought(each) && fits(each, group, mode)).reverse()
    this.node.emit('listChanged', mode, game_result_data)
    if (!hasRecords(this.detail)) return
    const key = `${group} ${mode} ${chosen.length} ${chosen[0]?.game_id}`
    if (key === this.shown) return
    this.shown = key
    this.showRecords(chosen, info?.user_id ?? 0)
  }

  private showRecords(records: readonly gamedef.UserGameRecord[], userId: number): void {
    const { ctrl } = this
    ctrl.removeAllItems()
    ctrl.initPageList(records.length, () => {
      const from = ctrl.pageIndex * ctrl.numPage
      for (const record of records.slice(from, from + ctrl.numPage)) this.addRow(record, userId)
      ctrl.resizeContent()
    })
    if (!this.isPlayed) ctrl.appear()
    this.isPlayed ||= records.length > 0
    this.noflagNode.active = records.length === 0
  }

  private addRow(record: gamedef.UserGameRecord, userId: number): void {
    const row = createPrefabNode('prefabs/win/user/battleinfoItemView')?.need(BattleInfoItemComp)
    if (!row) return
    row.userId = userId
    row.data = record
    this.ctrl.addItem(row.node)
  }
}
