import type { QuestConditionConfRow } from '#common/tables/rows'
import type { Label } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestRow } from '#features/quest/pieces/QuestRow'

/** A task of an opening week, with the points that it brings for the week's chests. */
export class ActKaifuItem extends QuestRow {
  points!: Label

  /** The server may list what else a task asks for before its condition. */
  override setData(what: number | QuestConditionConfRow): void {
    super.setData(typeof what === 'number' ? (QuestDataMgr.getQuestFirstCondition(what) ?? what) : what)
  }

  override updateView(): void {
    super.updateView()
    this.points.text = `+${this.row?.Score ?? 0}`
  }
}
