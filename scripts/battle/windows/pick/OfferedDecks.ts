import type { gamedef } from '#schema/messages'

type Deck = gamedef.Deck

/** The decks that can be taken along: some belong to a hero, the common one fits all. */
export class OfferedDecks {
  readonly common: Deck | null = null
  private readonly own = new Map<number, Deck[]>()

  constructor(readonly all: readonly Deck[] = []) {
    for (const deck of all) {
      if (deck.is_common) this.common = deck
      else this.own.set(deck.hero_id, [...this.of(deck.hero_id), deck])
    }
  }

  of(heroId: number): Deck[] {
    return this.own.get(heroId) ?? []
  }

  /** The hero's first own deck, else the common one. */
  firstFor(heroId: number): Deck | null {
    return this.of(heroId)[0] ?? this.common
  }

  /** What the hero could take in place of the chosen deck. */
  others(heroId: number, chosen: Deck | null): Deck[] {
    const own = this.of(heroId)
    if (chosen?.is_common) return own
    return [...(this.common ? [this.common] : []), ...own.filter(({ id }) => id !== chosen?.id)]
  }

  find(deckId: number): Deck | null {
    return this.all.find(deck => deck.id === deckId) ?? null
  }

  /** Heroes with decks of their own; the common deck counts as one more. */
  get kinds(): number {
    return this.own.size + (this.common ? 1 : 0)
  }
}
