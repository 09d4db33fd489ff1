import { gameconf } from '#schema/messages'

const { HFTHuaXia, HFTEgypt, HFTNorthernEurope, HFTGreece } = gameconf.HeroForceType

/** In the order in which the bar offers them. */
export const guessedForces = [HFTHuaXia, HFTEgypt, HFTNorthernEurope, HFTGreece] as const

/** What the player notes of somebody who hides. */
export class Guess {
  /** Those that he still thinks possible. */
  readonly forces = new Set<number>(guessedForces)
  figure = 0
}

let game: bigint | null = null
let guesses = new Map<number, Guess>()

/** The server does not know them: after a lost line the seats of the same battle find them here. */
export function guessAbout(roleId: number, gameId: bigint | null): Guess {
  if (gameId === null || gameId !== game) guesses = new Map()
  game = gameId
  const guess = guesses.get(roleId) ?? new Guess()
  guesses.set(roleId, guess)
  return guess
}
