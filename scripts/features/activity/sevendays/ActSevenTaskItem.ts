import { QuestRow } from '#features/quest/pieces/QuestRow'

/** A task of the first seven days; its points open the chests below. */
export class ActSevenTaskItem extends QuestRow {
  protected override get score(): number | undefined {
    return this.row?.NewbieScore
  }
}
