import { gameconf } from '#schema/messages'

const { HFTEgypt, HFTHuaXia, HFTNorthernEurope, HFTGreece } = gameconf.HeroForceType

/** What the player notes of somebody who hides. */
export class Guess {
  /** Those that he still thinks possible. */
  readonly forces = new Set<number>([HFTEgypt, HFTHuaXia, HFTNorthernEurope, HFTGreece])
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
