/*
 * Holds the player's decks by id and answers which of them a hero can use. No index by hero is
 * kept: each question filters all decks by their present hero_id, so a deck that changes hands
 * needs no further step. Hero id 0 marks the common deck, which getHeroDeck and getPresentDeck
 * fall back on.
 */
import { GameCore } from '#core/GameCore'
import type { gamedef } from '#schema/messages'

/** The player's decks. Those of no hero serve every hero. */
export class UserDeckData {
  private readonly decks = new Map<number, gamedef.Deck>()
  maxDeckCount = 0
  /** From then on the server takes another name. */
  nextChangeNameTime = 0

  addDecks(decks: readonly gamedef.Deck[] | null | undefined): void {
    for (const deck of decks ?? []) this.addDeck(deck)
  }

  addDeck(deck: gamedef.Deck): void {
    // A known id is replaced, so the count does not grow.
    this.decks.set(deck.id, deck)
  }

  removeDeck(deckId: number): void {
    this.decks.delete(deckId)
  }

  getDeck(deckId: number): gamedef.Deck | undefined {
    return this.decks.get(deckId)
  }

  getAllDeck(): gamedef.Deck[] {
    return [...this.decks.values()]
  }

  private own(heroId: number): gamedef.Deck[] {
    return this.getAllDeck().filter(deck => deck.hero_id === heroId)
  }

  get commonDeck(): gamedef.Deck | null {
    return this.own(0)[0] ?? null
  }

  /** Rooms and casual matches are played with it. */
  get isCommonDeckComplete(): boolean {
    return (this.commonDeck?.cards.length ?? 0) >= GameCore.globalData.MaxDecksCount
  }

  getHeroDeck(heroId: number, common = true): gamedef.Deck[] {
    const own = this.own(heroId)
    const { commonDeck } = this
    // Hero 0 already has the common deck among its own; adding it again would list it twice.
    return common && commonDeck && heroId ? [...own, commonDeck] : own
  }

  getHeroDeckCount(heroId: number): number {
    return this.own(heroId).length
  }

  /** The latest full deck of the hero, else the common one. */
  getPresentDeck(heroId: number): gamedef.Deck | null {
    const size = GameCore.globalData.MaxCardCountInDeck
    const full = this.own(heroId).filter(deck => deck.cards.length === size)
    // The filter made a new array, so sorting it leaves the stored order alone. With equal times
    // the one stored later wins.
    return full.sort((a, b) => a.create_time - b.create_time).at(-1) ?? this.commonDeck
  }

  get currentDeckCount(): number {
    return this.decks.size
  }

  get hasEmptyDeck(): boolean {
    // False as long as maxDeckCount is still 0.
    return this.maxDeckCount > this.decks.size
  }

  clear(): void {
    this.decks.clear()
  }

  forgetPlayer(): void {
    this.nextChangeNameTime = 0
  }
}
