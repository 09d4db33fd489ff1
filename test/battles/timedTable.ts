/*
 * Sets up a real server table that runs on wall-clock time and tells the client of one player what
 * happens. Game and table need each other: the game reports to the table, and the table is built
 * from the game.
 */
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import type { Role } from '#server/battle/state/Role'
import { Table } from '#server/battle/table/Table'
import type { World } from '#test/harness'
import { type GameSocket, idOf } from '#test/players/gameSocket'
import { gods } from './gods'
import { startTable } from './scenes'
import { player } from './tableGame'

const firstComputer = 420_000_001

const clock = {
  // In seconds, whereas later takes milliseconds.
  get now() {
    return Date.now() / 1000
  },
  later(milliseconds: number, run: () => void) {
    const timer = setTimeout(run, milliseconds)
    return () => clearTimeout(timer)
  },
}

interface TimedGame {
  server: GameSocket
  world: World
  game: Game
  self: Role
  table: Table
}

/** The client's table before a server that keeps the time; all heroes are chosen. `isAlone`: against computers. */
export async function startTimedGame(mode: number, seats: number, seed: number, isAlone = false): Promise<TimedGame> {
  const { server, world } = await startTable(mode)
  // With three seats and isAlone, the ids are player, 420000001 and 420000002.
  const first = isAlone ? firstComputer : player + 1
  const game = createGame({
    mode,
    seed,
    seats: Array.from({ length: seats }, (_, i) => ({ user_id: i ? first + i - 1 : player, heroes: gods })),
    // Looks up table only when called, so the game must not report anything before the table below
    // exists.
    hear: (...told) => table.hear(...told),
  })
  const self = game.battle.roles.find(role => role.user_id === player)!
  const guest = { show: (type: Parameters<typeof idOf>[0], told: object) => server.tell(idOf(type), told as never) }
  const table = new Table(game, new Map([[self, guest]]), clock, () => {}, isAlone)
  table.start()
  // Everybody who is waited for, the player included, answers with the game's own idea until the
  // battle opens.
  while (!game.battle.isOpen) for (const role of game.waiting) table.answer(role, game.ask!.idea(role))
  return { server, world, game, self, table }
}
