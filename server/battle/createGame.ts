import { Random } from '#server/Random'
import { play as usualPlay } from './computer/player'
import { Game } from './Game'
import { modeOf } from './modes/modes'
import type { Seat } from './modes/Seat'
import { book } from './spells/book'
import { Battle, type Listener } from './state/Battle'
import { conf } from './state/conf'
import type { Book } from './state/Power'
import { Role } from './state/Role'

export interface Setup {
  mode: number
  seats: readonly Seat[]
  /** The same seed and the same choices are the same battle. */
  seed: number
  /** In seconds since 1970. */
  startTime?: number
  id?: number
  hear?: Listener
  /** Decides in free play instead of the usual computer. */
  play?: Book['play']
}

/** A battle that has not started yet. */
export function createGame({ mode, seats, seed, startTime = 0, id = 1, hear, play = usualPlay }: Setup): Game {
  const row = conf.modes.get(mode)
  if (!row) throw new RangeError(`there is no mode ${mode}`)
  const battle = new Battle(modeOf(row, seats), new Random(seed), { ...book, play }, hear ?? null, id, startTime)
  for (const [i, { user_id, isBoss = false, skill = 1 }] of seats.entries()) {
    const role = new Role(battle, i + 1, user_id)
    Object.assign(role, { isBoss, skill })
    battle.roles.push(role)
  }
  return new Game(battle)
}
