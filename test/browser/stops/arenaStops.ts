/*
 * Visits the arena from its entry to its rewards. The helpers build on each other: arena opens the
 * match view, picks starts a run there and waits for the heroes, cardPicks takes a hero and waits
 * for the cards. A run in progress is set through the server console instead of being played.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * With '7 1' the server is told "arena 7 1" before the view opens, so it is drawn with that run.
 * Without wins no command is sent and the entry is shown.
 */
async function arena(player: Player, game: RunningGame, wins?: string): Promise<void> {
  await lobby(player)
  if (wins) game.server.console(`arena ${wins}`)
  await player.tap('modes/activity')
  await player.tap('modeSelectWin/"竞技场"')
  await player.sees('arenaMatchView')
  await painted(player)
}

async function picks(player: Player, game: RunningGame): Promise<void> {
  await arena(player, game)
  await player.tap('arenaMatchView/start/start')
  await player.tap('confirmWin/ok')
  await player.sees('arenaBuildWin/heroOffer')
  await painted(player)
}

async function cardPicks(player: Player, game: RunningGame): Promise<void> {
  await picks(player, game)
  await player.tap('arenaBuildWin/heroOffer')
  // Cards are offered only after the hero is both tapped and confirmed.
  await player.tap('arenaBuildWin/confirm')
  await player.sees('arenaBuildWin/cardOffer')
  await painted(player)
}

/** Runs with a picked god and deck. */
export const arenaStops: Stop[] = [
  { name: 'arena_entry', visit: arena },
  { name: 'arena_run', visit: (player, game) => arena(player, game, '7 1') },
  { name: 'arena_run_phone', phone: true, visit: (player, game) => arena(player, game, '7 1') },
  { name: 'arena_heroes', visit: picks },
  { name: 'arena_heroes_phone', phone: true, visit: picks },
  { name: 'arena_cards', visit: cardPicks },
  {
    name: 'arena_rewards',
    async visit(player, game) {
      // After "arena 9 3" the same start button leads to the rewards, where picks gets a
      // confirmation.
      await arena(player, game, '9 3')
      await player.tap('arenaMatchView/start/start')
      await player.sees('arenaRewardWin/claim')
      await painted(player)
    },
  },
]
