/** What a role achieved, for the results. */
export interface Tally {
  kills: number
  damage: number
  healed: number
  attacksWon: number
  /** Cards of others that it destroyed or took. */
  controlled: number
  /** The most damage in one turn. */
  best: number
}

export const newTally = (): Tally => ({ kills: 0, damage: 0, healed: 0, attacksWon: 0, controlled: 0, best: 0 })
