import type { ClaimState } from '#features/quest/pieces/claimState'
import { QuestRow } from '#features/quest/pieces/QuestRow'

/** One of the things that a day of the journey asks for. */
export class NewbieTaskItem extends QuestRow {
  /** Nobody has to claim it: the server hands out what the day brings. */
  override get state(): ClaimState {
    return this.isMet || this.isComplete ? 'claimed' : 'waiting'
  }
}
