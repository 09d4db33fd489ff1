import { anotherComes } from '#features/quest/pieces/anotherComes'
import { GiftCard } from '#features/quest/pieces/GiftCard'
import { deliveryOf } from './deliveries'

/** What one of the days after the first payment brings. */
export class ActFirstChargeItem extends GiftCard {
  init(questId: number): void {
    this.questId = questId
    this.updateQuestStatus()
  }

  /** Also changes at midnight. */
  updateQuestStatus(): void {
    const { state, text } = deliveryOf(this.questId)
    this.show(this.questId, anotherComes(this.questId) || text, state)
  }

  get isCanGet(): boolean {
    return this.state === 'claimable'
  }
}
