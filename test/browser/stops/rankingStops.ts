/*
 * Walks through the leaderboard, from the list of players to the lists of lands, the fastest runs
 * and the details of one run. These routes form a chain in which each helper calls the one before
 * it and taps one step deeper, so a change to an early step moves all later ones. Rewards branch
 * off at the first list.
 */
import { FunctionId } from '#common/GameEnum'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * `game` is optional because only some routes need stars. Stops that name this function directly
 * hand it the game and so get them; lands calls it with the player alone, and the command is
 * skipped.
 */
async function ranking(player: Player, game?: RunningGame): Promise<void> {
  await lobby(player)
  game?.server.console('stars 40 1')
  await player.tap(`function${FunctionId.LEADERBOARD}`)
  await player.sees('rankWin/rankItemView')
  await painted(player)
}

async function lands(player: Player): Promise<void> {
  await ranking(player)
  // The quoted part of the path finds the tab by its text, so this step depends on the wording in
  // the window.
  await player.tap('rankWin/"外神驱逐"')
  await player.sees('rankWin/rankPveItemView')
  await painted(player)
}

async function fastest(player: Player): Promise<void> {
  await lands(player)
  await player.tap('rankWin/"竞速"')
  // Waits for the land element, because rankPveItemView was already seen in the previous list and
  // could not tell that the page has changed.
  await player.sees('rankWin/land')
  await painted(player)
}

async function run(player: Player): Promise<void> {
  await fastest(player)
  // Needs the fastest list, whose entries have a `more` button leading to the details of a run.
  await player.tap('list/content/rankPveItemView/more')
  await player.sees('rankPveDetailWin/rankPveDetailItem')
  await painted(player)
}

async function rewards(player: Player, game: RunningGame): Promise<void> {
  // Passes the game on, so the player has stars when the rewards open.
  await ranking(player, game)
  await player.tap('rankWin/rewards')
  await player.sees('rankRewardWin/rankRewardItem')
  await painted(player)
}

/** Who is best, and what that earns. */
export const rankingStops: Stop[] = [
  { name: 'ranking', visit: ranking },
  { name: 'ranking_phone', phone: true, visit: ranking },
  {
    name: 'ranking_more',
    async visit(player, game) {
      await ranking(player, game)
      await player.tap('list/content/rankItemView/more')
      await painted(player)
    },
  },
  { name: 'ranking_lands', visit: lands },
  { name: 'ranking_lands_phone', phone: true, visit: lands },
  { name: 'ranking_fastest', visit: fastest },
  { name: 'ranking_run', visit: run },
  { name: 'ranking_run_phone', phone: true, visit: run },
  { name: 'ranking_rewards', visit: rewards },
  { name: 'ranking_rewards_phone', phone: true, visit: rewards },
]
