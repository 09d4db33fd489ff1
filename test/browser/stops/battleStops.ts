/*
 * Visits battle tables, their results and the prepared scenes. The helper start enters with a new
 * phone number and has the server set up a battle; ownTurn then plays until the player may act
 * freely, while won lets the server end the battle and waits for a result window. One stop is made
 * for each key of scenes, so a new scene joins the tour by itself.
 */
import { scenes } from '#server/battle/table/scenes'
import { playBattle } from '#test/browser/battle'
import { enterByPhone, newPhone } from '#test/browser/checks/login'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, understand } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * Eight numbers follow the 5, where 'battle 3 13 31' has two. The stops for a turn and for the
 * winners share it.
 */
const eight = 'battle 5 13 31 16 21 24 28 33 34'

/** The player has his free play. */
async function ownTurn(player: Player, game: RunningGame, battle: string): Promise<void> {
  await start(player, game, battle)
  const end = Date.now() + 45_000
  // The button for ending the turn also shows while the guide is still prompting, so both are
  // checked.
  const isThere = async () => (await player.shows('buttonbar/endTurn')) && !(await player.shows('guidePrompt'))
  // The time is checked first. After 45 seconds the playing ends without an error, and the stop
  // shows the table as it then is.
  await playBattle(player, async () => Date.now() > end || (await isThere()))
  await player.page.waitForTimeout(2000)
  await understand(player)
}

async function start(player: Player, game: RunningGame, battle: string): Promise<void> {
  await enterByPhone(player, newPhone())
  await player.reaches('lobbyscene')
  // Sent only after the lobby is reached, as the player has to be in the game to be put at a
  // table.
  game.server.console(battle)
  await player.sees('heroSelf', 20_000)
}

/** The rest of the opening, and what the state shows first. */
const settlingMs = 4500

/**
 * Which window follows depends on the battle: mvpWin for the default, campWin for 'battle 8 13 31
 * 16 21', campZszbWin for eight. The caller has to name the fitting one.
 */
async function won(player: Player, game: RunningGame, battle = 'battle 3 13 31', window = 'mvpWin'): Promise<void> {
  await start(player, game, battle)
  await player.page.waitForTimeout(settlingMs)
  game.server.console('win')
  await player.sees(window, 20_000)
  await player.page.waitForTimeout(settlingMs)
}

/**
 * For the key help this gives the stop scene_help, which sends "scene help".
 */
const scene = (name: string): Stop => ({
  name: `scene_${name}`,
  async visit(player, game) {
    await start(player, game, `scene ${name}`)
    // Whoever is dying waits for a few seconds only.
    if (name === 'help') await player.sees('buttonbar/confirm')
    else await player.page.waitForTimeout(settlingMs)
    await understand(player)
    // One lesson may follow the other.
    await player.page.waitForTimeout(800)
    await understand(player)
  },
})

/** Tables of battles. */
export const battleStops: Stop[] = [
  {
    name: 'battle_stickers',
    async visit(player, game) {
      await ownTurn(player, game, 'battle 3 13 31')
      await player.tap('emoji/stickers')
      await player.page.waitForTimeout(2000)
    },
  },
  { name: 'battle_turn', visit: (player, game) => ownTurn(player, game, 'battle 3 13 31') },
  { name: 'battle_phone', phone: true, visit: (player, game) => ownTurn(player, game, 'battle 3 13 31') },
  {
    name: 'battle_target',
    async visit(player, game) {
      await ownTurn(player, game, 'battle 7 13 31 16 21')
      let taps = 0
      // The first check compares 0 > 0 and lets playing go on, the second compares 1 > 0 and ends
      // it. So play stops after the first step, with a target still to be chosen.
      await playBattle(player, async () => taps++ > 0)
    },
  },
  {
    name: 'battle_record',
    async visit(player, game) {
      await ownTurn(player, game, 'battle 3 13 31')
      await player.tap('buttons/record')
    },
  },
  { name: 'battle_boss', visit: (player, game) => ownTurn(player, game, 'battle 8 13 31 16 21') },
  { name: 'battle_eight', visit: (player, game) => ownTurn(player, game, eight) },
  { name: 'battle_eight_phone', phone: true, visit: (player, game) => ownTurn(player, game, eight) },
  { name: 'battle_mvp', visit: (player, game) => won(player, game) },
  { name: 'battle_winners', visit: (player, game) => won(player, game, 'battle 8 13 31 16 21', 'campWin') },
  { name: 'battle_winners_of_eight', visit: (player, game) => won(player, game, eight, 'campZszbWin') },
  {
    name: 'battle_result',
    async visit(player, game) {
      await won(player, game)
      await player.tap('mvpWin/continue')
      await player.sees('gameResult')
      await player.page.waitForTimeout(settlingMs)
    },
  },
  {
    name: 'battle_watched',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/activity')
      await player.tap('modeSelectWin/find')
      // Joins a table that the server already runs under the number 1001, so no battle command is
      // sent. Entering may take up to 40 seconds.
      await player.write('tableSearchWin/roomId', '1001')
      await player.tap('tableSearchWin/join')
      await player.tap('confirmWin/ok')
      await player.sees('heroSelf', 40_000)
      await player.page.waitForTimeout(12_000)
      await understand(player)
    },
  },
  ...Object.keys(scenes).map(scene),
]
