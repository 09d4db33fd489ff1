/*
 * Shows profile windows: the player's own, reached by the head in the lobby, and a stranger's,
 * reached through the leaderboard. Both routes end in the same userInfoWin, so tabs are chosen
 * alike in either. Records and seasons are looked at in the stranger's profile, titles and
 * cosmetics in the player's own. Helpers for a single battle or season begin with the tab that
 * lists them and tap an entry there.
 */
import type { Player } from '#test/browser/Player'
import { lobby, painted } from '#test/browser/visits'
import { both, type Stop } from './stops'

async function profile(player: Player, tab = 0): Promise<void> {
  await lobby(player)
  await player.tap('userHead')
  await player.sees('userInfoWin/userInfoView')
  // 0 means stay on the page that opens first, so no tab is tapped. Stops pass the tab through an
  // arrow function, because a visit's second argument is the running game.
  if (tab) await player.tap(`userInfoWin/tab_${tab}`)
  await painted(player)
}

/** Somebody who has played for years. */
async function other(player: Player, tab = 0): Promise<void> {
  await lobby(player)
  await player.tap('function11')
  // Needs at least one entry in the ranking. The head opens a short profile, and its details
  // button leads to the full one.
  await player.tap('rankWin/list/rankItemView/userHead')
  await player.tap('userSimpleInfoView/details')
  await player.sees('userInfoWin/userInfoView')
  if (tab) await player.tap(`userInfoWin/tab_${tab}`)
  await painted(player)
}

async function battle(player: Player): Promise<void> {
  await other(player, 1)
  // The entries belong to tab 1, which other has just opened.
  await player.tap('userBattleInfoView/battleinfoItemView', 0.9)
  await player.sees('battleDetailinfoWin/battleDetailItemView')
  await painted(player)
}

async function season(player: Player): Promise<void> {
  // Seasons are listed under tab 3, the page that profile_seasons shows.
  await other(player, 3)
  await player.tap('seasons/content/userLadderItemView')
  await player.sees('battleInfo')
  await painted(player)
}

async function cosmetics(player: Player, tab = 1): Promise<void> {
  await profile(player)
  // This is the head inside the profile window, not the lobby's, which profile has already tapped.
  await player.tap('identity/userHead')
  await player.sees('userLevelWin/avatarItemView')
  // Counts from 1 here, where profile uses 0 for no tap: 1 is the page already open, so only
  // borders (3) and bubbles (4) tap a tab.
  if (tab !== 1) await player.tap(`userLevelWin/tab_${tab}`)
  await painted(player)
}

/** Who somebody is, what he played and what he wears. */
export const profileStops: Stop[] = [
  ...both('profile', player => profile(player)),
  ...both('profile_other', player => other(player)),
  ...both('profile_records', player => other(player, 1)),
  ...both('profile_battle', battle),
  ...both('profile_titles', player => profile(player, 2)),
  ...both('profile_seasons', player => other(player, 3)),
  ...both('profile_season', season),
  ...both('profile_cosmetics', player => cosmetics(player)),
  { name: 'profile_borders', visit: player => cosmetics(player, 3) },
  { name: 'profile_bubbles', visit: player => cosmetics(player, 4) },
  {
    name: 'profile_report',
    async visit(player) {
      await lobby(player)
      await player.tap('function11')
      await player.tap('rankWin/list/rankItemView/userHead')
      await player.tap('userSimpleInfoView/report')
      // Leaves the stranger's short profile by its report button. The stop ends with a reason
      // chosen and taps nothing that would send it.
      await player.tap('gameReportWin/reason_2')
      await painted(player)
    },
  },
]
