import { UserDataMgr } from '#core/UserDataMgr'
import { QuestRow } from '../pieces/QuestRow'

/** What a day of the journey asks for; tasks with several conditions have one for each. */
export class NewbieTaskItem extends QuestRow {
  /** All conditions of its task are met. */
  get isComplete(): boolean {
    return UserDataMgr.questData.questIsComplete(this.questId)
  }
}
