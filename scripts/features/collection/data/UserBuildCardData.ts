import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GameCore } from '#core/GameCore'
import { gameconf, type gamedef } from '#schema/messages'
import { OwnedCollection } from './OwnedCollection'

const { BCQTCommon, BCQTExclusive } = gameconf.BuildCardQualityType

/** The build cards that the player may put into decks. */
export class UserBuildCardData extends OwnedCollection<gamedef.BuildCard> {
  constructor() {
    super(LocalDataMgr.NEW_BUILDCARD, () => GameCore.emitWarning(WarningEvent.illustrated))
  }

  protected override idOf(card: gamedef.BuildCard): number {
    return card.card_id
  }

  addBuildcards(cards: readonly gamedef.BuildCard[], fromSync = false): void {
    if (this.store(cards, fromSync)) this.saveNewGet()
    GameCore.emit(GameCore.NOTIFY_UPDATEBUILDCARD)
  }

  deleteBuildcards(cardIds: readonly number[]): void {
    this.remove(cardIds)
    GameCore.emit(GameCore.NOTIFY_UPDATEBUILDCARD)
  }

  hasCard(cardId: number, permanentOnly = false): boolean {
    return this.has(cardId, permanentOnly)
  }

  hasDynamicCard(cardId: number, permanentOnly = false): boolean {
    return this.has(CardDataMgr.getDynamicBuildCardId(cardId), permanentOnly)
  }

  /** The animated card takes the place of its plain twin wherever the player has both. */
  getVariantToPlay(cardId: number): number {
    return this.hasDynamicCard(cardId) ? CardDataMgr.getDynamicBuildCardId(cardId) : cardId
  }

  /** Lists show the animated card in place of its plain twin, so it has the mark of both. */
  override isNewget(cardId: number): boolean {
    return super.isNewget(cardId) || super.isNewget(this.plainTwinOf(cardId))
  }

  override consumeNewGet(cardId: number): void {
    super.consumeNewGet(cardId)
    super.consumeNewGet(this.plainTwinOf(cardId))
  }

  private plainTwinOf(cardId: number): number {
    const card = CardDataMgr.GetBuildCardData(cardId)
    return (card?.IsDynamic && CardDataMgr.GetBuildCardByTmplId(card.TemplateId)?.Id) || 0
  }

  getCard(cardId: number): gamedef.BuildCard | undefined {
    return this.owned.get(cardId)
  }

  /** Cards held for a limited time cannot be spent. */
  getOwnCardCount(cardId: number): number {
    return this.has(cardId, true) ? this.owned.get(cardId)!.count : 0
  }

  get buildCardCount(): number {
    return this.owned.size
  }

  get buildCardIds(): number[] {
    return [...this.owned.keys()]
  }

  /** All under 0, then those of each quality. */
  getBuildCardCountByquality(): Record<number, number> {
    const counts: Record<number, number> = { 0: this.buildCardCount }
    for (let quality = BCQTCommon; quality <= BCQTExclusive; quality++) counts[quality] = 0
    for (const { Id, Quality } of CardDataMgr.BuildCards)
      if (this.owned.has(Id) && Quality in counts) counts[Quality]!++
    return counts
  }
}
