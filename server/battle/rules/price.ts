import type { Card } from '#server/battle/state/Card'
import { isFree } from './legal'
import { attackId, banId, defenceId, woundId } from './spellIds'

/** The first card of a kind in hand, the second and so on: nobody can do without one, and few need many. */
const prices: Readonly<Record<number, readonly number[]>> = {
  [attackId]: [6, 4, 1],
  [defenceId]: [6, 6, 5],
  [banId]: [3],
}
/** Nothing is worth more. */
export const lifeWorth = 99
/** A card that heals is another life for whoever still holds it when he falls. */
const lifeSaver = 8

/**
 * What a computer thinks a card in hand is worth, in hit points. Blows become heavier from round to round: in the end it
 * counts who still can strike, defend and save himself, and not a few hit points.
 */
export function price(card: Card): number {
  const { spell, template, isPublic, isEquip, zone } = card
  const { owner } = zone
  // Nobody can use it, but discarding it hurts.
  if (spell === woundId) return owner && owner.hp < 2 ? lifeSaver + 1 : 1
  const steps = prices[spell]
  if (steps) {
    const before = owner?.hand.cards.filter(each => each.spell === spell).indexOf(card) ?? 0
    return steps[Math.min(Math.max(0, before), steps.length - 1)]!
  }
  // What its owner cannot use, or has already, may pay for something else.
  if (owner && (!isFree(owner, card) || (isEquip && zone === owner.hand && owner.worn(template.Type)))) return 1
  if (owner?.battle.book.spells[spell]?.saves) return owner.hp > 0 ? lifeSaver : lifeWorth
  return isPublic ? 2.2 : 3
}

export const cheapest = (cards: readonly Card[], count: number): Card[] =>
  [...cards].sort((a, b) => price(a) - price(b)).slice(0, count)

export const total = (cards: readonly Card[]): number => cards.reduce((sum, card) => sum + price(card), 0)
