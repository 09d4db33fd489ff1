import { MathUtil } from '#common/MathUtil'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { gamedef } from '#schema/messages'

export type EditedDeck = Pick<gamedef.Deck, 'id' | 'name' | 'hero_id' | 'is_common' | 'cards'>

/** A deck while the player changes it, and the cards that the server knows. */
export class DeckDraft {
  readonly cards: number[]
  private saved: readonly number[]

  constructor(readonly deck: Readonly<EditedDeck>) {
    this.cards = [...deck.cards]
    this.saved = [...deck.cards]
  }

  get heroId(): number {
    return this.deck.hero_id
  }

  get isChanged(): boolean {
    return MathUtil.isDiffArray(this.cards, this.saved)
  }

  /** Either variant of the card lies in the deck. */
  holds(cardId: number): boolean {
    const template = CardDataMgr.getCardTmplIdBy(cardId)
    return this.cards.some(id => CardDataMgr.getCardTmplIdBy(id) === template)
  }

  /** Answers whether the card lay there. */
  remove(cardId: number): boolean {
    const place = this.cards.indexOf(cardId)
    if (place >= 0) this.cards.splice(place, 1)
    return place >= 0
  }

  /** Answers which cards of other gods lay there. */
  takeOutStrangers(): number[] {
    const strangers = this.cards.filter(id => !CardDataMgr.isFor(id, this.heroId))
    for (const id of strangers) this.remove(id)
    return strangers
  }

  replace(cards: readonly number[]): void {
    this.cards.splice(0, this.cards.length, ...cards)
  }

  /** The player may have gone on while these were on their way. */
  saveArrived(cards: readonly number[]): void {
    this.saved = cards
  }

  /** What the player has changed stays; what he has not is as the server keeps it. */
  follow(saved: readonly number[]): void {
    const isEdited = this.isChanged
    this.saveArrived([...saved])
    if (!isEdited) this.replace(saved)
  }
}
