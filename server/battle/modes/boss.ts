import { conf } from '#server/battle/state/conf'
import type { Seat } from './Seat'

/** The seat of a boss, which fights with the deck of its own. */
export function bossSeat(hero: number): Seat {
  const deck = conf.heroes.get(hero)?.BuildCards ?? []
  const cards = deck.flatMap(({ CardId, Count }) => Array<number>(Count).fill(CardId))
  return { user_id: 0, isBoss: true, fighter: { hero, cards } }
}
