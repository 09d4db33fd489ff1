import type { Spell } from '#battle/spells/Spell'

/** One button of a choice that the player is offered. */
export interface MultiSelectData {
  /** Answers through its `use`; without one the data itself is the answer, and without data the player declines. */
  spell?: Spell | null
  data?: number
  label: string
  isRecast?: boolean
}
