/*
 * Enters two modes from the lobby and looks at them and at the windows behind their buttons. In
 * both, a window of rules or help greets the player and is closed before the mode itself counts as
 * reached.
 */
import type { Player } from '#test/browser/Player'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

async function tournament(player: Player): Promise<void> {
  await lobby(player)
  await player.tap('modes/"赛事"')
  await player.tap('competitionRuleWin/close')
  await player.sees('competitionMatchView')
  await painted(player)
}

/**
 * Called while the list is built, and returns the visit to run later: 'prizes' with
 * 'competitionPromptWin' taps competitionMatchView/prizes and waits for that window. The button is
 * looked for inside the tournament's view, so this fits no other mode.
 */
const opens = (button: string, window: string) => async (player: Player) => {
  await tournament(player)
  await player.tap(`competitionMatchView/${button}`)
  await player.sees(window)
  await painted(player)
}

async function stones(player: Player): Promise<void> {
  await lobby(player)
  await player.tap('modes/"猜拳"')
  await player.tap('HelpWin/close')
  await player.sees('caiquanMatchView')
  await painted(player)
}

/** The tournament, and rock, paper, scissors: modes of their own beside the groups. */
export const tournamentStops: Stop[] = [
  { name: 'tournament', visit: tournament },
  { name: 'tournament_phone', phone: true, visit: tournament },
  { name: 'tournament_prizes', visit: opens('prizes', 'competitionPromptWin') },
  { name: 'tournament_ranking', visit: opens('ranking', 'competitionRankWin/competitionRankItem') },
  { name: 'tournament_rules', visit: opens('rules', 'competitionRuleWin') },
  { name: 'tournament_decks', visit: opens('edit', 'ladderDecksWin/competitionBuildItem') },
  { name: 'stones', visit: stones },
  { name: 'stones_phone', phone: true, visit: stones },
  {
    name: 'stones_ranking',
    async visit(player) {
      await stones(player)
      await player.tap('caiquanMatchView/ranking')
      await player.sees('rankWin')
      await painted(player)
    },
  },
]
