import { words_ch } from '#common/texts/words_ch'
import type { Node } from '#engine'
import { anotherComes } from '#features/quest/pieces/anotherComes'
import { GiftCard } from '#features/quest/pieces/GiftCard'

const claimColor = 0xffda75
const tomorrowColor = 0x7bd6bd

/** The gift of one login. */
export class ActSevenLoginRewardItem extends GiftCard {
  /** Lies round the one that was touched last. */
  selectNode!: Node

  init(questId: number): void {
    this.questId = questId
    this.updateQuestStatus()
  }

  updateQuestStatus(): void {
    this.show(this.questId, anotherComes(this.questId))
    if (this.state === 'claimable') this.labStatus.color = claimColor
  }

  set select(isSelected: boolean) {
    this.selectNode.active = isSelected
  }

  /** Of the gifts that wait, the next one says when it comes. */
  set isTomorrowReward(isNext: boolean) {
    if (!isNext) return
    this.labStatus.text = [words_ch.click_tomorrow_reward, this.labStatus.text].filter(Boolean).join(' · ')
    this.labStatus.color = tomorrowColor
  }
}
