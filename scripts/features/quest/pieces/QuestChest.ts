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
    const state = claimStateOf(questId)
    const isReady = state === 'claimable'
    this.questId = questId
    this.rewards.show((QuestDataMgr.getQuestData(questId)?.Reward ?? []).slice(0, 1), state === 'claimed')
    this.rewards.enableInfo = !isReady
    this.eff.active = this.dot.active = isReady
    this.lbScore.text = String(QuestDataMgr.getQuestFirstCondition(questId)?.Count ?? 0)
    this.lbScore.color = state === 'claimed' ? 0x9f9fa0 : 0xffffff
  }

  claim(): void {
    if (claimStateOf(this.questId) === 'claimable') WebSocketMgr.instance.ReqQuestReward(this.questId)
  }
}
