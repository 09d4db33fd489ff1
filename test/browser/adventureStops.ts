/*
 * Leads a player to the screens of the adventure, one stop for each. The hub is reached by taps
 * from the lobby, while the battles are started by a command on the server's console, and the
 * later stops build on a fight that is already running.
 */
import { enterByPhone } from './login'
import type { Player } from './Player'
import type { RunningGame } from './runningGame'
import type { Stop } from './stops'
import { lobby, understand } from './visits'

const [GATE, LAMP] = [117, 127]

/**
 * Ends at the choice of heroes, with nothing confirmed yet.
 */
async function setOut(player: Player, game: RunningGame, stage: number): Promise<void> {
  await lobby(player)
  game.server.console(`adventure ${stage} 13,3,16`)
  await player.sees('selectHeroWin', 20_000)
}

async function fight(player: Player, game: RunningGame, stage: number): Promise<void> {
  await setOut(player, game, stage)
  await player.tap('selectHeroWin/confirm')
  await player.sees('heroSelf', 20_000)
  // Gives the table time to settle before understand deals with what may lie over it.
  await player.page.waitForTimeout(5000)
  await understand(player)
}

/**
 * Counts across calls, so each visit in this process logs in with another number; padding keeps
 * the length at eleven digits.
 */
let veterans = 0

/** The way of somebody for whom adventures are open. */
export async function hub(player: Player): Promise<void> {
  await enterByPhone(player, `137${String(++veterans).padStart(8, '0')}`)
  await player.reaches('lobbyscene')
  await player.page.waitForTimeout(1500)
  await player.tap('modes/adventure')
  await player.reaches('adventurescene')
  await player.sees('adventureWin')
}

/** Battles of the adventure and what is told after them. */
export const adventureStops: Stop[] = [
  { name: 'adventure_hub', visit: hub },
  { name: 'adventure_pick', visit: (player, game) => setOut(player, game, GATE) },
  { name: 'adventure_battle', visit: (player, game) => fight(player, game, GATE) },
  {
    // One foe follows the other.
    name: 'adventure_next',
    async visit(player, game) {
      await fight(player, game, GATE)
      game.server.console('win')
      await player.page.waitForTimeout(5000)
    },
  },
  {
    name: 'adventure_story',
    // Waits for the story window itself, not for a fixed time.
    async visit(player, game) {
      await fight(player, game, LAMP)
      game.server.console('win')
      await player.sees('storyWin')
    },
  },
]
