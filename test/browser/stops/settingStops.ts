/*
 * Opens the settings window to look at it, from the lobby on a chosen tab or in the middle of a
 * battle. The shared way waits for the window before it touches a tab, and both ways end on a
 * settled picture.
 */
import type { Player } from '#test/browser/Player'
import { lobby, painted, understand } from '#test/browser/visits'
import type { Stop } from './stops'

async function settings(player: Player, tab = 1): Promise<void> {
  await lobby(player)
  await player.tap('setting')
  await player.sees('gameSettingWin')
  if (tab > 1) await player.tap(`gameSettingWin/tab_${tab}`)
  await painted(player)
}

/** Sounds, battles, gift codes. */
export const settingStops: Stop[] = [
  { name: 'settings', visit: player => settings(player) },
  { name: 'settings_phone', phone: true, visit: player => settings(player) },
  { name: 'settings_battles', visit: player => settings(player, 2) },
  { name: 'settings_gift', visit: player => settings(player, 3) },
  {
    name: 'settings_in_battle',
    async visit(player, game) {
      await lobby(player)
      game.server.console('battle 3 13 31')
      await player.sees('heroSelf', 20_000)
      await player.page.waitForTimeout(4000)
      // Prompts still showing are tapped away first, so that none lies over the settings button.
      await understand(player)
      await player.tap('setting')
      await player.sees('gameSettingWin')
      await painted(player)
    },
  },
]
