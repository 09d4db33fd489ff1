import { LastingEvents } from '#engine'
import type { logicmsg } from '#schema/messages'

/** Values that a role only keeps for others. */
const values = {
  /** The place on the screen, 1 for who moves first. */
  fixedViewSeat: 0,
  /** What the player's connection is like. */
  playerState: 0 as logicmsg.PlayerState,
  /** -1 while none is known */
  mainStat: -1,
  maxHp: 0,
  /** What a hidden hero has lost. */
  hpLost: 0,
  dying: false,
  figure: 0,
  pubCardCount: 0,
  buildCardCount: 0,
  /** What he can still draw. */
  buildPileCount: 0,
  handLimit: 0,
  /** It is the role's turn. */
  isActioning: false,
  /** He can be chosen, or nobody is asked for. */
  activate: false,
  /** The seat calls for a tap, or is chosen. */
  isTarget: false,
}

/** What is to be seen of a role, piece by piece. */
export type Trait =
  | keyof typeof values
  | 'hero'
  | 'border'
  | 'hp'
  | 'atk'
  | 'strength'
  | 'intellect'
  | 'speed'
  | 'force'
  | 'dead'
  | 'faceDown'
  | 'selected'
  | 'guesses'
  | 'figureGuess'
  | 'combo'
  | 'buffs'
  | 'spells'
  | 'spellUses'
  | 'preFaceUp'

abstract class Traits extends LastingEvents {
  protected changed(trait: Trait): void {
    this.emit('changed', trait)
  }
}

for (const [name, initial] of Object.entries(values)) {
  const store = `_${name}`
  Object.defineProperty(Traits.prototype, store, { value: initial, writable: true })
  Object.defineProperty(Traits.prototype, name, {
    get(this: Record<string, unknown>) {
      return this[store]
    },
    // The same value is told as well: a seat may not show it yet.
    set(this: Record<string, unknown> & { changed(trait: string): void }, value: unknown) {
      this[store] = value
      this.changed(name)
    },
  })
}

/** Tells 'changed' (trait) whenever one of its values is written. */
export const RoleTraits = Traits as abstract new () => Traits & typeof values
