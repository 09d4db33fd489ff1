/** What a role achieved, for the results: nobody is praised for harming friends, or for helping foes. */
export interface Tally {
  kills: number
  damage: number
  healed: number
  attacksWon: number
  /** Cards of foes that it destroyed or took. */
  controlled: number
  /** Damage in the present turn, and the most there was in one. */
  turn: number
  best: number
}

export const newTally = (): Tally => ({
  kills: 0,
  damage: 0,
  healed: 0,
  attacksWon: 0,
  controlled: 0,
  turn: 0,
  best: 0,
})
