/*
 * Builds the one list of screens that the browser tour visits. An entry pairs a name with a visit
 * that drives a player from the opened page to a screen and resolves once that screen can be
 * looked at. Visits share little helpers that log in through the lobby, change the account through
 * server console commands, then tap and wait. The order is lobby first, commands next, taps last,
 * as the commands act on the player who has just entered. The lists imported from the neighbouring
 * modules are spread in at the end, after the entries written here.
 */
import { adventureStops } from './adventureStops'
import { arenaStops } from './arenaStops'
import { battleStops } from './battleStops'
import { collectionStops } from './collectionStops'
import { guideStops } from './guideStops'
import type { Player } from './Player'
import { pickStops } from './pickStops'
import { rechargeStops } from './rechargeStops'
import { recruitStops } from './recruitStops'
import { roomStops } from './roomStops'
import type { RunningGame } from './runningGame'
import { settingStops } from './settingStops'
import { shopStops } from './shopStops'
import { socialStops } from './socialStops'
import { tournamentStops } from './tournamentStops'
import { lobby, painted } from './visits'

/**
 * A visit that resolves says the screen is ready, so it has to end with a wait for something that
 * proves arrival. It also gets the running game, because many screens need server commands;
 * prepare gets just the player.
 */
export interface Stop {
  /**
   * The name does not choose the layout, the phone flag does: login_by_phone is without the flag,
   * while reward_list has it.
   */
  name: string
  /** Phone layout on a long screen. */
  phone?: boolean
  /** Before the page opens. */
  prepare?(player: Player): Promise<void>
  /** From the opened page to what is to be seen. */
  visit(player: Player, game: RunningGame): Promise<void>
}

/**
 * Raises the level and the stars of the fresh account, then opens the ladder tab. The 800 ms let
 * both changes reach the page before the mode is tapped. It returns right after the last tap, so
 * callers do their own waiting for the painted result.
 */
async function ladder(player: Player, game: RunningGame): Promise<void> {
  await lobby(player)
  game.server.console('level 20')
  game.server.console('stars 40 1')
  await player.page.waitForTimeout(800)
  await player.tap('modes/ladder')
  await player.tap('ladderWin/modeTab')
}

/**
 * Returns as soon as the start button is tapped, while the search is still going on. Callers
 * choose the phase they want by waiting for a different part of matchReadyWin.
 */
async function casualMatch(player: Player): Promise<void> {
  await lobby(player)
  await player.tap('modes/match')
  await player.sees('ladderWin')
  await painted(player)
  await player.tap('ladderWin/startRow/start')
}

/** Taps from one thing that was received to the next. */
async function revealUntil(player: Player, path: string): Promise<void> {
  // The first reveal has to be on screen before any tap, otherwise the early clicks would land on
  // the lobby underneath.
  await player.sees('newGet')
  // The path is checked before each tap, so a screen that is already there is not tapped away.
  // With 40 rounds of 300 ms the search lasts at least 12 seconds before it gives up.
  for (let taps = 0; taps < 40; taps++) {
    if (await player.shows(path)) return
    // A fixed point of the page is clicked instead of a named element, because what lies there
    // changes from one reveal to the next.
    await player.page.mouse.click(800, 880)
    await player.page.waitForTimeout(300)
  }
  // Failing with the path in the message tells which screen was missed, instead of letting the
  // tour show a wrong one.
  throw new Error(`${path} did not appear`)
}

/** What `npm run tour` looks at. A new screen adds its stop here. */
export const stops: Stop[] = [
  {
    name: 'launch',
    // A route handler that neither fulfils, continues nor aborts leaves its request pending. It
    // has to be set before the page opens, or the request could be gone already.
    async prepare({ page }) {
      // The first table keeps the launch waiting.
      await page.route('**/global_conf*', () => {})
    },
    // With the table held back, the launch cannot get past this scene, so there is time to look at
    // it.
    visit: player => player.reaches('main'),
  },
  {
    name: 'consent',
    async prepare({ page }) {
      // An init script runs before the scripts of the page, so the game finds this host object
      // from its first line on. A call of getChannelType gives 6, any other method gives 0.
      await page.addInitScript('window.phoneHost = { call: method => (method === "getChannelType" ? 6 : 0) }')
    },
    visit: async player => {
      await player.sees('consent/agree')
    },
  },
  { name: 'login', visit: player => player.reaches('loginscene') },
  { name: 'login_phone', phone: true, visit: player => player.reaches('loginscene') },
  {
    name: 'login_by_phone',
    async visit(player) {
      await player.reaches('loginscene')
      await player.tap('homeWin/entry')
      await player.sees('loginPhoneWin')
    },
  },
  {
    name: 'agreement',
    // Follows the same way as login_by_phone and then opens a link inside that window. The pauses
    // stand around the tap: one before it for the window to settle, one after it for the web view
    // to fill.
    async visit(player) {
      await player.reaches('loginscene')
      await player.tap('homeWin/entry')
      await player.sees('loginPhoneWin/links')
      await player.page.waitForTimeout(500)
      await player.tap('loginPhoneWin/links', 0.5)
      await player.sees('loginPhoneWin/webView')
      await player.page.waitForTimeout(500)
    },
  },
  { name: 'lobby', visit: lobby },
  { name: 'lobby_phone', phone: true, visit: lobby },
  {
    name: 'announcements',
    async visit(player) {
      await lobby(player)
      await player.tap('left/function3')
      await player.sees('announceWin')
    },
  },
  {
    name: 'confirm',
    async visit(player) {
      await lobby(player)
      // The confirmation has no button in the lobby here; the Escape key brings it up.
      await player.page.keyboard.press('Escape')
      await player.sees('confirmWin')
    },
  },
  {
    name: 'new_hero',
    async visit(player, game) {
      await lobby(player)
      game.server.console('reveal')
      await player.sees('newGet')
    },
  },
  {
    name: 'new_card',
    // Sends the same command as new_hero and reward. The three differ in how far they tap on: the
    // first reveal, the card view, or the list of items at the end.
    async visit(player, game) {
      await lobby(player)
      game.server.console('reveal')
      await revealUntil(player, 'newGet/card')
    },
  },
  {
    name: 'reward',
    async visit(player, game) {
      await lobby(player)
      game.server.console('reveal')
      await revealUntil(player, 'getItem')
    },
  },
  {
    name: 'level_up',
    // The level changes while the lobby is open. Opening and closing the announcements leads back
    // to the lobby, and the upgrade window is awaited only after that.
    async visit(player, game) {
      await lobby(player)
      game.server.console('level 21')
      await player.tap('left/function3')
      await player.tap('announceWin/close')
      await player.sees('levelUpgradeWin')
    },
  },
  {
    name: 'prompt',
    // No command prepares this account, so the tap is answered by a text with the word for
    // unlocking instead of a scene. That is why a text is awaited and not a window.
    async visit(player) {
      await lobby(player)
      await player.tap('modes/adventure')
      await player.reads('解锁')
      await player.page.waitForTimeout(800)
    },
  },
  {
    name: 'vip_active',
    // Ends in the same levelUpgradeWin as level_up, but comes to it through the hint of the vip
    // window.
    async visit(player, game) {
      await lobby(player)
      game.server.console('vip 10')
      await player.tap('vipUpgradeWin/hint')
      await player.sees('levelUpgradeWin')
    },
  },
  {
    name: 'marquee',
    async visit(player, game) {
      await lobby(player)
      game.server.console('marquee')
      await player.sees('marqueeSystem')
      // Three seconds let the marquee run for a while, so that more than its first moment is seen.
      await player.page.waitForTimeout(3000)
    },
  },
  {
    name: 'reward_list',
    phone: true,
    async visit(player, game) {
      await lobby(player)
      // Sends grant 10017 3, grant 10061 3 and grant 10014 3 without a pause, then waits once for
      // the window of received items.
      for (const item of [10017, 10061, 10014]) game.server.console(`grant ${item} 3`)
      await player.sees('getItem')
    },
  },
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
      // The seconds counter shows that the search is running; 1500 ms more let it count past its
      // start.
      await player.sees('matchReadyWin/matching/seconds')
      await player.page.waitForTimeout(1500)
    },
  },
  {
    name: 'match_found',
    async visit(player) {
      await casualMatch(player)
      await player.sees('matchReadyWin/ready/confirm')
      await painted(player)
    },
  },
  {
    name: 'versus',
    async visit(player) {
      await casualMatch(player)
      // No separate wait stands before this tap, so it relies on tap to wait until the match is
      // found and the button is there.
      await player.tap('matchReadyWin/ready/confirm')
      await player.sees('matchStartInfoWin')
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
    // Tasks and rewards are tabs of one window, so this goes the way of ladder_tasks and then taps
    // tab_2.
    async visit(player, game) {
      await ladder(player, game)
      await player.tap('ladderWin/season/column/tasks')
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
      await player.sees('ladderDecksWin/ladderBuildItem')
      await painted(player)
    },
  },
  {
    name: 'ladder_deck_choice',
    // Parts from season_heroes only at the last tap: both go through ladderDecksWin, here to
    // change the deck, there to see the heroes of the season.
    async visit(player, game) {
      await ladder(player, game)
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
      await painted(player)
      await player.tap('team2V2MatchView/member')
      await player.sees('ladderInviteWin')
      await painted(player)
    },
  },
  {
    name: 'team',
    // Goes on from where team_invite stops. The invitation window is closed first, and the name on
    // the member's place then shows that the invited one has joined.
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      await player.tap('ladderWin/startArea/team')
      await player.tap('team2V2MatchView/member')
      await player.tap('ladderInviteWin/invite')
      await player.tap('ladderInviteWin/close')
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
      await player.tap('ladderWin/help')
      await painted(player)
    },
  },
  {
    name: 'public_cards',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      await player.tap('ladderWin/cards')
      await player.sees('pubcardWin')
      await painted(player)
    },
  },
  ...pickStops,
  ...battleStops,
  ...adventureStops,
  ...roomStops,
  ...arenaStops,
  ...tournamentStops,
  ...collectionStops,
  ...guideStops,
  ...socialStops,
  ...rechargeStops,
  ...shopStops,
  ...settingStops,
  ...recruitStops,
]
