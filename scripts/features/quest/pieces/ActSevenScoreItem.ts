import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestChest } from './QuestChest'
import type { Way } from './Way'

/** A chest that an event's points open, with the way to the next one. */
export class ActSevenScoreItem extends QuestChest {
  progress!: Way
  private next = 0

  /** How long the way is. */
  set progressBarTotal(length: number) {
    this.progress.node.width = length
    if (this.questId) this.updateCondition()
  }

  updateView(questId: number, next: number): void {
    this.next = next
    this.show(questId)
    this.updateCondition()
  }

  /** The way goes on where this chest has been reached. */
  updateCondition(): void {
    const from = QuestDataMgr.getQuestFirstCondition(this.questId)?.Count ?? 0
    const { Count = 0 } = QuestDataMgr.getQuestFirstCondition(this.next) ?? {}
    const points = UserDataMgr.questData.getQuestProgress(this.next)
    this.progress.progress = (points - from) / Math.max(1, Count - from)
  }
}
