import type { Card } from '../state/Card'

const prices: Readonly<Record<number, number>> = { 100078: 1.1, 100079: 1.2, 100012: 1.6, 100166: 1.3 }

/** What a computer thinks a card in hand is worth, in hit points. */
export const price = (card: Card): number => prices[card.spell] ?? (card.isPublic ? 0.9 : 1.2)

export const cheapest = (cards: readonly Card[], count: number): Card[] =>
  [...cards].sort((a, b) => price(a) - price(b)).slice(0, count)
