import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { claimQuest } from './claimQuest'
import { type ClaimState, claimStateOf } from './claimState'
import type { RewardTiles } from './RewardTiles'

const hintColors: Record<ClaimState, number> = { waiting: 0xc9d4f6, claimable: 0xffffff, claimed: 0x31f797 }

/** What a day brings, under its name: it waits, shines when a tap takes it, and is veiled afterwards. See `giftCard`. */
export class GiftCard extends Component {
  title!: Label
  /** Behind a gift that can be taken. */
  effNode!: Node
  bg!: Sprite
  layoutItem!: RewardTiles
  labStatus!: Label
  mask!: Node
  canGet!: Node
  questId = 0
  state: ClaimState = 'waiting'

  /** Gifts that are complete but still have to wait name their state themselves; `waits` says until when. */
  show(questId: number, waits = '', state = claimStateOf(questId)): void {
    const { Name = '', Reward = [] } = QuestDataMgr.getQuestData(questId) ?? {}
    const isReady = state === 'claimable'
    this.questId = questId
    this.state = state
    this.title.text = Name
    this.layoutItem.show(Reward, state === 'claimed')
    this.layoutItem.enableInfo = !isReady
    this.bg.picture = isReady ? 'gifts/day_ready' : 'gifts/day'
    this.effNode.active = this.canGet.active = isReady
    this.mask.active = state === 'claimed'
    this.labStatus.color = hintColors[state]
    this.labStatus.text = { waiting: waits, claimable: words_ch.click_get_reward, claimed: words_ch.btn_buy2 }[state]
  }

  get isRewarded(): boolean {
    return this.state === 'claimed'
  }

  clickGetReward(): void {
    if (this.state === 'claimable') claimQuest(this.questId)
  }
}
