import { CardDataMgr } from '#common/CardDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node } from '#engine'
import type { BuildCardComp } from '#ui/tiles/BuildCardComp'

export const questOfCard = (cardId: number) => CardDataMgr.GetBuildCardData(cardId)?.ExclusiveQuestIds?.[0] ?? 0

/** A card that only its god plays, with a dot while it can be taken. */
export class ExclusiveBuildItem extends Component {
  buildCard!: BuildCardComp
  waring!: Node
  select!: Node

  init(cardId: number): this {
    this.buildCard.cardId = cardId
    this.updateItem()
    return this
  }

  get cardId(): number {
    return this.buildCard.cardId
  }

  updateItem(): void {
    this.waring.active = UserDataMgr.questData.questIsComplete(questOfCard(this.cardId))
  }
}
