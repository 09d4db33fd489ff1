import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { ActSevenScoreItem } from './ActSevenScoreItem'
import type { Way } from './Way'

/** Chests on a way that fills with points. It leads to the final chest, which its window shows by itself. */
export class ChestTrack extends Component {
  /** To the first chest. */
  bar!: Way
  /** All but the final one. */
  chests!: readonly ActSevenScoreItem[]
  points = 0

  /** All chests of the track, by what they need. */
  show(questIds: readonly number[]): void {
    const { questData } = UserDataMgr
    const first = questIds[0] ?? 0
    const needed = QuestDataMgr.getQuestFirstCondition(first)?.Count ?? 0
    this.points = questData.getQuestProgress(questIds.at(-1) ?? 0)
    this.bar.progress = questData.getQuestProgress(first) / Math.max(1, needed)
    this.chests.forEach((chest, i) => {
      const next = questIds[i + 1]
      chest.node.active = !!next
      if (next) chest.updateView(questIds[i]!, next)
    })
  }
}
