/*
 * Gathers the scores under the names of the music, so 1v1fight finds duel; the Record type turns a
 * forgotten name into a type error.
 */
import type { MusicName } from '#assets/art/sounds/pieces'
import { battle, boss, duel, forces } from './battles'
import { china, egypt, greek, norse } from './lands'
import { lobby } from './lobby'
import { login } from './login'
import { opening } from './opening'
import type { Score } from './perform'

export const scores: Record<MusicName, Score> = {
  login,
  opening,
  lobby,
  '1v1fight': duel,
  battle,
  fight_force: forces,
  boss,
  greek,
  norse,
  china,
  egypt,
}
