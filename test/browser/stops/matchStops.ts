/*
 * Leads from the lobby's mode buttons through casual matches, the ladder, activity modes and
 * teams, up to the screen before a battle. Casual play and the ladder share ladderWin, so the
 * button tapped and the tab decide which is shown. The ladder route first raises the player on the
 * server, while casual stops use the player as the lobby gives him. Stops about a match share one
 * start and differ in how long they follow it.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { grow, lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * Prepares the player before the window is opened: grow and the stars command come first, and
 * modeTab then picks the ladder's tab. It does not call painted, so callers settle the picture
 * themselves.
 */
async function ladder(player: Player, game: RunningGame): Promise<void> {
  await lobby(player)
  await grow(player, game)
  game.server.console('stars 40 1')
  // The stars command is not awaited and shows nothing to wait for, so this pause lets it arrive
  // before ladderWin opens.
  await player.page.waitForTimeout(800)
  await player.tap('modes/ladder')
  await player.tap('ladderWin/modeTab')
}

/**
 * Returns right after the tap on start, with the search under way. Callers wait for the moment
 * they want: the seconds counter, the confirm button or the versus screen.
 */
async function casualMatch(player: Player): Promise<void> {
  await lobby(player)
  await player.tap('modes/match')
  await player.sees('ladderWin')
  await painted(player)
  await player.tap('ladderWin/startRow/start')
}

/** Modes, ladder and teams, up to the battle. */
export const matchStops: Stop[] = [
  {
    name: 'match_casual',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      await player.sees('ladderWin')
      await painted(player)
    },
  },
  {
    name: 'match_ladder',
    async visit(player, game) {
      await ladder(player, game)
      await painted(player)
    },
  },
  {
    name: 'match_search',
    async visit(player) {
      await casualMatch(player)
      await player.sees('matchReadyWin/matching/seconds')
      // The seconds are counting by now, so the pause lets the search run a little before the
      // picture.
      await player.page.waitForTimeout(1500)
    },
  },
  {
    name: 'match_found',
    async visit(player) {
      await casualMatch(player)
      // Stops with the confirm button untapped; versus taps it and goes on.
      await player.sees('matchReadyWin/ready/confirm')
      await painted(player)
    },
  },
  {
    name: 'versus',
    async visit(player) {
      await casualMatch(player)
      await player.tap('matchReadyWin/ready/confirm')
      await player.sees('matchStartInfoWin')
      // A fixed time after the window appears, instead of painted, determines which moment of the
      // versus screen is shown.
      await player.page.waitForTimeout(1500)
    },
  },
  {
    name: 'ladder_tasks',
    async visit(player, game) {
      await ladder(player, game)
      await player.tap('ladderWin/season/column/tasks')
      await painted(player)
    },
  },
  {
    name: 'ladder_rewards',
    async visit(player, game) {
      await ladder(player, game)
      await player.tap('ladderWin/season/column/tasks')
      // The rewards are the second tab of the task window, so this follows ladder_tasks and adds
      // one tap.
      await player.tap('ladderTaskWin/tab_2')
      await painted(player)
    },
  },
  {
    name: 'mode_select',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/activity')
      await player.sees('modeSelectWin')
      await painted(player)
    },
  },
  {
    name: 'match_activity_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('modes/activity')
      // No wait stands between opening the mode list and choosing from it; the code relies on tap
      // to find its target once the window is there.
      await player.tap('modeSelectWin/modeSelectItem')
      await player.sees('ladderWin')
      await painted(player)
    },
  },
  {
    name: 'ladder_decks',
    async visit(player, game) {
      await ladder(player, game)
      await player.tap('ladderDecks/edit')
      // Waits for a deck entry inside the window, not just for the window itself.
      await player.sees('ladderDecksWin/ladderBuildItem')
      await painted(player)
    },
  },
  {
    name: 'ladder_deck_choice',
    async visit(player, game) {
      await ladder(player, game)
      // The deck window is the common door to ladder_deck_choice and season_heroes, which leave it
      // by different buttons.
      await player.tap('ladderDecks/edit')
      await player.tap('ladderDecksWin/change')
      await player.sees('editLadderDeckWin')
      await painted(player)
    },
  },
  {
    name: 'season_heroes',
    async visit(player, game) {
      await ladder(player, game)
      await player.tap('ladderDecks/edit')
      await player.tap('ladderDecksWin/seasonHeroes')
      await player.sees('ladderHeroWin')
      await painted(player)
    },
  },
  {
    name: 'team_invite',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      await player.tap('ladderWin/startArea/team')
      await player.sees('team2V2MatchView')
      // Lets the team view settle before the member place is tapped and the invitation window
      // covers it.
      await painted(player)
      await player.tap('team2V2MatchView/member')
      await player.sees('ladderInviteWin')
      await painted(player)
    },
  },
  {
    name: 'team',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      await player.tap('ladderWin/startArea/team')
      await player.tap('team2V2MatchView/member')
      // Nobody accepts in this code: the stop sends the invitation, closes the window and relies
      // on the server to fill the place.
      await player.tap('ladderInviteWin/invite')
      await player.tap('ladderInviteWin/close')
      // A name on the member place is the sign that somebody has joined; without this wait the
      // picture could show it empty.
      await player.sees('team2V2MatchView/member/name')
      await painted(player)
    },
  },
  {
    name: 'rules_of_mode',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/activity')
      await player.tap('modeSelectWin/modeSelectItem')
      // The help button is the one in ladderWin, reached here through an activity mode, so the
      // rules are those of the mode just chosen.
      await player.tap('ladderWin/help')
      await painted(player)
    },
  },
  {
    name: 'public_cards',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      // Goes through the casual match window and needs neither grow nor stars.
      await player.tap('ladderWin/cards')
      await player.sees('pubcardWin')
      await painted(player)
    },
  },
]
