import { isFree } from '#server/battle/rules/legal'
import type { Card } from '#server/battle/state/Card'

const prices: Readonly<Record<number, number>> = { 100078: 1.1, 100079: 1.2, 100012: 1.6, 100166: 1.3 }
/** Nobody can use it; discarding it hurts. */
const wound = 100185

/** What a computer thinks a card in hand is worth, in hit points. */
export function price(card: Card): number {
  const { spell, isPublic, zone } = card
  if (spell === wound) return 0.9
  if (isPublic) return prices[spell] ?? 0.7
  // What its owner cannot use may pay for something else.
  return zone.owner && !isFree(zone.owner, card) ? 0.3 : 1.2
}

export const cheapest = (cards: readonly Card[], count: number): Card[] =>
  [...cards].sort((a, b) => price(a) - price(b)).slice(0, count)
