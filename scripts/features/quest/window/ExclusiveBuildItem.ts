import { CardDataMgr } from '#common/tables/CardDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node } from '#engine'
import type { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

export const questOfCard = (cardId: number) => CardDataMgr.GetBuildCardData(cardId)?.ExclusiveQuestIds?.[0] ?? 0

/** A card that only its god plays, with a dot while it can be taken. */
export class ExclusiveBuildItem extends Component {
  buildCard!: BuildCardComp
  waring!: Node
  select!: Node
  cardId = 0

  init(cardId: number): this {
    this.cardId = cardId
    this.updateView()
    return this
  }

  updateView(): void {
    this.buildCard.cardId = this.cardId
    this.updateItem()
  }

  /** Of the god whose card it is. */
  get currentHeroId(): number {
    return CardDataMgr.GetBuildCardData(this.cardId)?.ExclusiveHeroId ?? 0
  }

  get selected(): boolean {
    return this.select.active
  }
  set selected(isSelected: boolean) {
    this.select.active = isSelected
  }

  updateItem(): void {
    this.waring.active = UserDataMgr.questData.questIsComplete(questOfCard(this.cardId))
  }
}
