import { Component, type Label, type Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { claimQuest } from './claimQuest'
import { claimStateOf } from './claimState'
import { showFirst } from './showFirst'

/** What so many points bring, as its first item. A tap takes it once the points are there. */
export class QuestChest extends Component {
  /** Light behind a chest that can be opened. */
  eff!: Node
  itemComp!: ItemComp
  dot!: Node
  lbScore!: Label
  questId = 0

  show(questId: number): void {
    if (questId !== this.questId) showFirst(this.itemComp, QuestDataMgr.getQuestData(questId)?.Reward)
    this.questId = questId
    this.lbScore.text = String(QuestDataMgr.getQuestFirstCondition(questId)?.Count ?? 0)
    this.updateQuestStatu()
  }

  get isComplete(): boolean {
    return claimStateOf(this.questId) === 'claimable'
  }

  private updateQuestStatu(): void {
    const isClaimed = claimStateOf(this.questId) === 'claimed'
    this.itemComp.isRewarded = isClaimed
    this.itemComp.enableNativeClickTips = !this.isComplete
    this.eff.active = this.dot.active = this.isComplete
    this.lbScore.color = isClaimed ? 0x9f9fa0 : 0xffffff
  }

  claim(): void {
    claimQuest(this.questId)
  }
}
