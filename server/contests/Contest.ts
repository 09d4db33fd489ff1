import type { ModeConfRow } from '#common/tables/rows'
import type { cmsg, gamedef, Init } from '#schema/messages'
import type { Fighter } from '#server/battle/rules/heroes'
import type { Role } from '#server/battle/state/Role'
import type { Player } from '#server/Player'
import type { Person } from '#server/people/people'

/** Somebody who takes part in a battle, and what may be picked there. */
export interface Contestant {
  /** From 1. In two against two, 1 and 2 are one side. */
  seat: number
  user: Person
  /** Missing when the server plays. */
  player?: Player
  heroes: readonly number[]
  decks: readonly gamedef.Deck[]
  /** What a hero is like whom its owner has trained, or who has fought before. */
  trained?(hero: number): Partial<Fighter>
  /** Arena wins before this battle. */
  total_win_count: number
}

/** A battle that matching, a room or an adventure wants played: who sits where. */
export interface Contest {
  mode: ModeConfRow
  contestants: readonly Contestant[]
  /** What players know of their table; who comes back after a broken connection is told again. */
  table: Init<cmsg.CNotifyTableInfo>
}

export interface Ending {
  /** As the players were told it at the start. */
  game_id: bigint
  startTime: number
  roles: readonly Role[]
  results: readonly cmsg.CNotifyGameOver.Result[]
  /** Its games, where several were played. */
  series: readonly cmsg.CRespGameRecordDetailInfo.SeriesBattle[]
  /** Who gave up or never came back, by user id, and how many games of a series were over then. */
  escaped: ReadonlyMap<number, number>
}

/** A battle as one of its players leaves it. */
export interface Played extends Ending {
  mode: ModeConfRow
  stage_id: number
  contestants: readonly Contestant[]
  /** The player's own. */
  result: cmsg.CNotifyGameOver.Result
  isWon: boolean
  isEscaped: boolean
  /** What the result says besides the rewards. */
  marks: Set<gamedef.GameOver.Mark>
  /** Won or lost on the ladder. */
  stars: number
}
