/*
 * Visits the offers, login rewards and season pass that run for a limited time. A visit goes
 * through arrive, which enters the lobby and marks quests through the server console, and then
 * open, which shows a window by its key and waits until it is painted. State has to be changed
 * before the window opens, so commands and grow come between the two. The helper both gives a list
 * of stops for one name and visit, hence the spreading.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { grow, lobby, painted } from '#test/browser/visits'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { both, type Stop } from './stops'

const folder = 'prefabs/win/activity'

/**
 * Windows are opened by key, so a visit does not depend on a lobby button being there. Further
 * arguments are handed on to the window as they are.
 */
async function open(player: Player, key: WindowKey, ...args: unknown[]): Promise<void> {
  await player.opens(key, ...args)
  await painted(player)
}

/** Some of the quests are done, whatever else the server has let happen. */
async function arrive(player: Player, { server }: RunningGame, ...quests: number[]): Promise<void> {
  await lobby(player)
  // Quests 190, 191 and 192 become three commands. Without any quests the loop sends nothing, and
  // the half second still passes.
  for (const quest of quests) server.console(`quest ${quest}`)
  await player.page.waitForTimeout(500)
}

/**
 * The window is taken to open on tab 1, so that case returns without a tap. For tab 3 it taps
 * battlepassWin/tab_3 and waits for painting a second time.
 */
async function pass(player: Player, game: RunningGame, tab = 1): Promise<void> {
  await arrive(player, game, 110)
  await open(player, 'prefabs/win/battlepass/battlepassWin')
  if (tab === 1) return
  await player.tap(`battlepassWin/tab_${tab}`)
  await painted(player)
}

/** What is on for a while, and the pass of the season. */
export const activityStops: Stop[] = [
  ...both('first_payment', async (player, game) => {
    await arrive(player, game, 190, 191, 192)
    await open(player, `${folder}/actFirstChargeWin`)
  }),
  ...both('opening_weeks', async (player, game) => {
    await arrive(player, game, 260)
    await open(player, `${folder}/actKaifuActiveWin`)
  }),
  ...both('level_gifts', async (player, game) => {
    await arrive(player, game)
    // The account has to grow before the window is opened, so that the gifts are drawn for the
    // level reached.
    await grow(player, game)
    await open(player, 'prefabs/win/quest/questWin')
    await player.tap('questWin/tab_1000')
    await painted(player)
  }),
  ...both('seven_logins', async (player, game) => {
    await arrive(player, game)
    await open(player, `${folder}/actSevenDayWin`)
  }),
  ...both('seven_tasks', async (player, game) => {
    await arrive(player, game, 210)
    // The 2 travels through open to the window and is all that sets this way of opening it apart
    // from seven_logins.
    await open(player, `${folder}/actSevenDayWin`, 2)
  }),
  ...both('timed_offer', async (player, game) => {
    await arrive(player, game)
    await grow(player, game)
    // The offer has to be started by the server before its window is opened.
    game.server.console('gift')
    await open(player, `${folder}/actTiggerGiftWin`)
  }),
  ...both('gods_token', async (player, game) => {
    await arrive(player, game)
    await open(player, 'prefabs/win/zslWin')
  }),
  ...both('tomorrow', async (player, game) => {
    await arrive(player, game)
    await open(player, `${folder}/RewardTomorrowWin`)
  }),
  ...both('tomorrow_deck', async (player, game) => {
    await arrive(player, game)
    await open(player, `${folder}/RewardTomorrowWin`)
    await player.tap('deckPage/look')
    await player.sees('deckIntroWin')
    await painted(player)
  }),
  ...both('pass_track', (player, game) => pass(player, game)),
  ...both('pass_tasks', (player, game) => pass(player, game, 2)),
  ...both('pass_shop', (player, game) => pass(player, game, 3)),
  ...both('pass_levels', async (player, game) => {
    // Leaves the tab out and so stays on the first one, where the buttons for levels, the advanced
    // pass and the preview are tapped.
    await pass(player, game)
    await player.tap('levelInfo/buyLevels')
    await player.sees('bpBuyLevelWin')
    await painted(player)
  }),
  ...both('pass_advanced', async (player, game) => {
    await pass(player, game)
    await player.tap('battlepassWin/buyAdvance')
    await player.sees('bpBuyAdvanceWin')
    await painted(player)
  }),
  ...both('pass_rewards', async (player, game) => {
    await pass(player, game)
    await player.tap('battlepassWin/preview')
    await player.sees('bpAdvanceRewardWin')
    await painted(player)
  }),
]
