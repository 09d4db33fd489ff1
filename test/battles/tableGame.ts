import { createGame } from '#server/battle/createGame'
import type { StartOptions } from '#test/harness'
import { idOf } from '#test/players/gameSocket'
import { gods } from './gods'
import { startTable } from './scenes'

export const player = 7

interface GameOptions extends StartOptions {
  seed?: number
}

/** The rules of the server tell the real table of a battle; the player waits for the choice of his hero. */
export async function startGame(mode: number, seats: number, { seed = 1, ...options }: GameOptions = {}) {
  const { server, world } = await startTable(mode, options)
  const game = createGame({
    mode,
    seats: Array.from({ length: seats }, (_, i) => ({ user_id: player + i, heroes: gods })),
    seed,
    hear: (role, type, message) => role.user_id === player && server.tell(idOf(type), message as never),
  })
  const self = game.battle.roles.find(role => role.user_id === player)!
  game.start()
  return {
    server,
    world,
    game,
    self,
    /** Everybody takes the hero that a computer would. */
    pickHeroes(): void {
      while (!game.battle.isOpen) {
        for (const role of game.waiting) game.answer(role, game.ask?.idea(role) ?? null)
      }
    },
  }
}
