/*
 * Gives the player spirits by console commands, then opens their main window and, for the detail
 * stops, the window of a single spirit. detail goes on from hall, and hall from the lobby, so each
 * stop walks the whole way itself.
 */
import type { Player } from './Player'
import type { RunningGame } from './runningGame'
import type { Stop } from './stops'
import { lobby, painted } from './visits'

/** Spirits of all rarities, and what they need. */
function equip({ server }: RunningGame): void {
  for (const spirit of ['1 62', '2 8', '3 41', '3 12', '5 50', '6 33', '7 25', '8 17', '9 9']) {
    server.console(`spirit ${spirit}`)
  }
}

async function open(player: Player, name: string, ...args: number[]): Promise<void> {
  await player.opens(`adventure/prefabs/herospirit/${name}`, ...args)
  await painted(player)
}

async function hall(player: Player, game: RunningGame): Promise<void> {
  await lobby(player)
  // Comes before the window opens, so that there are spirits to show and for detail to tap.
  equip(game)
  await open(player, 'heroSpiritMainWin')
}

/**
 * The card is the number in the node's name: left out, spirit_0 is tapped.
 */
async function detail(player: Player, game: RunningGame, card = 0): Promise<void> {
  await hall(player, game)
  await player.tap(`spirit_${card}`)
  await player.sees('heroSpiritDetailWin')
  await painted(player)
}

/** The player's spirits: what they are, how they grow, and where they go. */
export const spiritStops: Stop[] = [
  { name: 'spirits', visit: hall },
  { name: 'spirits_phone', phone: true, visit: hall },
  { name: 'spirit_detail', visit: (player, game) => detail(player, game) },
  { name: 'spirit_detail_phone', phone: true, visit: (player, game) => detail(player, game) },
]
