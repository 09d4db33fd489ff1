/*
 * Opens the quest window from the lobby, on a certain tab if one is named, and waits until it is
 * painted. The quest command goes to the server before the window opens, so the window comes up
 * with what the command has set.
 */
import type { Player } from './Player'
import type { RunningGame } from './runningGame'
import type { Stop } from './stops'
import { lobby, painted } from './visits'

async function quests(player: Player, game: RunningGame, tab?: string): Promise<void> {
  await lobby(player)
  game.server.console('quest 32')
  await player.tap('left/function2')
  await player.sees('questWin')
  // Without a tab, as for quests_day, the window stays as it opened.
  if (tab) await player.tap(`questWin/${tab}`)
  await painted(player)
}

/** What there is to do, day by day. */
export const questStops: Stop[] = [
  { name: 'quests_day', visit: (player, game) => quests(player, game) },
  { name: 'quests_day_phone', phone: true, visit: (player, game) => quests(player, game) },
  { name: 'quests_cards', visit: (player, game) => quests(player, game, 'tab_1001') },
  { name: 'quests_cards_phone', phone: true, visit: (player, game) => quests(player, game, 'tab_1001') },
]
