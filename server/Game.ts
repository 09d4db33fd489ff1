import type { ModeConfRow } from '#common/tables'
import type { cmsg, gamedef } from '#schema/messages'
import type { Player } from './Player'
import type { Person } from './robots'

/** Somebody in a battle, and what may be picked there. */
export interface Fighter {
  /** From 1. In two against two, 1 and 2 are one side. */
  seat: number
  user: Person
  /** Missing when the server plays. */
  player?: Player
  heroes: readonly number[]
  decks: readonly gamedef.Deck[]
}

/** A battle that matching, a room or an adventure wants played. Everybody at the table knows the table already. */
export interface Game {
  mode: ModeConfRow
  fighters: readonly Fighter[]
  /** Runs once, right behind the notice that the game is over. */
  over(ending: Ending): void
}

export interface Ending {
  /** As the players were told it at the start. */
  game_id: bigint
  startTime: number
  results: readonly cmsg.CNotifyGameOver.Result[]
  /** Who gave up or never came back, by user id. */
  escaped: ReadonlySet<number>
}
