/*
 * Opens the windows that give a player something to do: daily tasks, the newcomer's programme, the
 * monthly sign-in and the activity centre. Each route reaches the lobby first and then uses one
 * shared helper to open a window and perhaps a tab. The newcomer's journey goes furthest, since
 * choosing an offer brings a god to be seen before the tasks appear.
 */
import { seeDrawn } from '#test/browser/checks/draws'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted } from '#test/browser/visits'
import { both, type Stop } from './stops'

/** Opens a window from the lobby, and a tab in it. */
async function open(player: Player, button: string, window: string, tab?: string): Promise<void> {
  // Expects the button to be on the screen already, so the caller gets to the lobby or, for
  // newcomer_god, to the tasks. The window's name is also the start of the tab's path: questWin
  // with tab_1001 taps questWin/tab_1001.
  await player.tap(button)
  await player.sees(window)
  if (tab) await player.tap(`${window}/${tab}`)
  await painted(player)
}

async function quests(player: Player, game: RunningGame, tab?: string): Promise<void> {
  await lobby(player)
  // Sent before the window opens, so the quests are there when questWin is first drawn.
  game.server.console('quest 32')
  await open(player, 'function2', 'questWin', tab)
}

/**
 * A route of this module, unrelated to the newcomer() that other stops import to get a phone for
 * entering.
 */
async function newcomer(player: Player, tab?: string): Promise<void> {
  await lobby(player)
  await open(player, 'function27', 'newBieWin', tab)
}

async function journey(player: Player): Promise<void> {
  // The offers are on tab_1; the page that opens first is the one newcomer_levels shows.
  await newcomer(player, 'tab_1')
  await player.tap('offers/select')
  // The god presents himself; the first day's task is to be there.
  await seeDrawn(player, 'newBieWin/tasks')
  await painted(player)
}

/** What there is to do, day by day. */
export const questStops: Stop[] = [
  ...both('tasks_day', quests),
  ...both('tasks_cards', (player, game) => quests(player, game, 'tab_1001')),
  ...both('newcomer_levels', player => newcomer(player)),
  ...both('newcomer_offers', player => newcomer(player, 'tab_1')),
  ...both('newcomer_journey', journey),
  ...both('newcomer_god', async player => {
    await journey(player)
    // Continues in the window where journey ended, so there is no return to the lobby.
    await open(player, 'tasks/hero', 'newBieHeroInfoWin')
  }),
  ...both('signin_month', async player => {
    await lobby(player)
    await open(player, 'function1', 'signinWin')
  }),
  ...both('activity_cards', async player => {
    await lobby(player)
    await open(player, 'function5', 'activityCenterWin')
  }),
]
