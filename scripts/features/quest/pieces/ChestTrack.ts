import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Sprite } from '#engine'
import { QuestDataMgr } from '../data/QuestDataMgr'
import type { QuestChest } from './QuestChest'

/** What a bar leaves free at either end. */
const rim = 4

/** One chest and the bar that leads to it. */
export interface TrackStep {
  chest: QuestChest
  fill: Sprite
  length: number
}

const neededFor = (questId: number) => QuestDataMgr.getQuestFirstCondition(questId)?.Count ?? 0

/** Chests on a way that fills with points. The last bar leads to the final chest, which its window shows by itself. */
export class ChestTrack extends Component {
  /** The one of the final chest has only its bar. */
  steps!: readonly (Omit<TrackStep, 'chest'> & { chest: QuestChest | null })[]
  points = 0

  /** All chests of the track, by what they need. */
  show(questIds: readonly number[]): void {
    const final = questIds.at(-1) ?? 0
    this.points = UserDataMgr.questData.getQuestConditonProgress(
      final,
      QuestDataMgr.getQuestFirstCondition(final)?.ConditionId,
    )
    this.steps.forEach(({ chest, fill, length }, i) => {
      const id = questIds[i]
      if (chest) {
        chest.node.active = id !== undefined && id !== final
        if (id) chest.show(id)
      }
      const from = i ? neededFor(questIds[i - 1] ?? 0) : 0
      const share = id ? Math.min(1, Math.max(0, (this.points - from) / Math.max(1, neededFor(id) - from))) : 0
      fill.node.active = share > 0
      fill.node.width = (length - 2 * rim) * share
    })
  }
}
