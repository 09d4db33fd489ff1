import type { Label } from '#engine'
import { QuestRow } from '#features/quest/pieces/QuestRow'

/** A task of an opening week, with the points that it brings for the week's chests. */
export class ActKaifuItem extends QuestRow {
  points!: Label

  override updateView(): void {
    super.updateView()
    this.points.text = `+${this.row?.Score ?? 0}`
  }
}
