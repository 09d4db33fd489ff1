import { QuestRow } from '#features/quest/pieces/QuestRow'

/** A task of the day. */
export class DailyQuestItemComp extends QuestRow {
  /** Its reward was taken; it stays at the end of the list until the next day. */
  get isFinished(): boolean {
    return this.state === 'claimed'
  }
}
