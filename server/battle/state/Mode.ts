import type { ModeConfRow } from '#common/tables/rows'
import type { Steps } from './asks'
import type { Battle } from './Battle'
import type { Role } from './Role'

/** What differs from mode to mode. */
export interface Mode {
  readonly conf: ModeConfRow
  /** Whether the first one knows the other to be on its side. */
  areFriends(one: Role, other: Role): boolean
  /** Whether both are on one side, where they may not know it yet. */
  areAllies?(one: Role, other: Role): boolean
  /** Whether somebody learns at once which hero a role takes, and not only when all have chosen: its friends, unless the mode says otherwise. */
  seesPick?(other: Role, role: Role): boolean
  /** How much a computer wants to harm a foe; less than nothing if he seems to be a friend. 1 unless the mode knows better. */
  hostility?(by: Role, foe: Role): number
  /** Who is asked to save somebody: all his friends, unless that would give a secret away. */
  helpers?(dying: Role): readonly Role[]
  /** Where a round hurts more, heroes have more hit points than usual. */
  life?(role: Role, usual: number): number
  /** The whole battle: laying out, choosing heroes, turns until somebody has won. */
  play(battle: Battle): Steps
  /** Who has won by now, if anybody has. */
  winners(battle: Battle): readonly Role[] | undefined
  /** Somebody gave up, which decided the battle amid a game. */
  givenUp?(battle: Battle, winners: readonly Role[]): void
  /** Fills the seats of the fallen for whom somebody waits. */
  relieve?(battle: Battle): Steps
  /** Shows what only this mode knows to seats that come back. */
  replay?(battle: Battle, to: readonly Role[]): void
  /**
   * What else a death brings, after everybody's powers have reacted to it and the cards of the fallen are gone. Not asked
   * for the death that decides the battle.
   */
  died?(battle: Battle, role: Role, by: Role | null): Steps
}
