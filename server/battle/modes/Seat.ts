import type { gamedef } from '#schema/messages'
import type { Exchange } from '#server/battle/rules/exchange'
import type { Fighter } from '#server/battle/rules/heroes'

/** What is known of a player before the battle. */
export interface Seat {
  user_id: number
  isBoss?: boolean
  /** How well a computer plays here, from 0 to 1. */
  skill?: number
  /** Who fights together where the mode leaves that open. */
  side?: number
  /** Lets the player swap the first public cards. */
  exchange?: Exchange
  /** Heroes to choose from. */
  heroes?: readonly number[]
  /** Decks to choose from; the common one fits every hero. */
  decks?: readonly gamedef.Deck[]
  /** Already settled, so that nothing is chosen. */
  fighter?: Fighter
  /** Has the first turn against one other; else chance decides. */
  begins?: boolean
  /** They take the seat one after the other, each when the one before has fallen. */
  reserves?: readonly Fighter[]
  /** Skin and trained attributes of a hero that was chosen. */
  trained?(hero: number): Partial<Fighter>
}
