import { UserDataMgr } from '#core/UserDataMgr'
import type { ClaimState } from '../pieces/claimState'
import { QuestRow } from '../pieces/QuestRow'

/** One of the things that a day of the journey asks for. */
export class NewbieTaskItem extends QuestRow {
  /** So is all else that the day asks for. */
  get isComplete(): boolean {
    return UserDataMgr.questData.questIsComplete(this.questId)
  }

  /** Nobody has to claim it: the server hands out what the day brings. */
  override get state(): ClaimState {
    return this.isMet || this.isComplete ? 'claimed' : 'waiting'
  }
}
