import { Component, type Label, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { QuestDataMgr } from '../data/QuestDataMgr'
import { claimStateOf } from './claimState'
import type { RewardTiles } from './RewardTiles'

/** What so many points bring, as its first item. A tap takes it once the points are there. */
export class QuestChest extends Component {
  /** Light behind a chest that can be opened. */
  eff!: Node
  rewards!: RewardTiles
  dot!: Node
  lbScore!: Label
  questId = 0

  show(questId: number): void {
    this.questId = questId
    this.lbScore.text = String(QuestDataMgr.getQuestFirstCondition(questId)?.Count ?? 0)
    this.updateQuestStatu()
  }

  get isComplete(): boolean {
    return claimStateOf(this.questId) === 'claimable'
  }

  private updateQuestStatu(): void {
    const isClaimed = claimStateOf(this.questId) === 'claimed'
    this.rewards.show((QuestDataMgr.getQuestData(this.questId)?.Reward ?? []).slice(0, 1), isClaimed)
    this.rewards.enableInfo = !this.isComplete
    this.eff.active = this.dot.active = this.isComplete
    this.lbScore.color = isClaimed ? 0x9f9fa0 : 0xffffff
  }

  claim(): void {
    if (this.isComplete) WebSocketMgr.instance.ReqQuestReward(this.questId)
  }
}
