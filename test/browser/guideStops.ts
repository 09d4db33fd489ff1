/*
 * Leads a player from the lobby to the moments when the tutorial lays a pointer, hint or prompt
 * over the game. The visits build on one another: gift goes on from newcomer, and hint_lesson and
 * hint_pairs go on from gift, so a change to an early step moves the later stops too. Deck lessons
 * and battles are brought on by console commands to the game's server.
 */
import { FunctionId } from '#common/enums'
import { awaitGift, learnDecks } from './lesson'
import type { Player } from './Player'
import type { RunningGame } from './runningGame'
import type { Stop } from './stops'
import { lobby, painted, understand } from './visits'

/**
 * Steps count from 1, and the tap that a step asks for is left undone: step 3 taps lifted/edit and
 * the card at place7, then stops at the third pointer.
 */
async function deckLesson(player: Player, game: RunningGame, step: number): Promise<void> {
  await lobby(player)
  game.server.console('guide 101')
  await player.page.waitForTimeout(1500)
  await player.tap(`function${FunctionId.READINESS}`)
  await learnDecks(player, step)
  await painted(player)
}

async function newcomer(player: Player): Promise<void> {
  await lobby(player)
  await awaitGift(player)
  await painted(player)
}

async function gift(player: Player): Promise<void> {
  await newcomer(player)
  await player.tap('"领取"')
  await player.sees('newGet')
  await painted(player)
}

/** The first battle of a kind on this device, up to one of its prompts. */
async function firstBattle(player: Player, game: RunningGame, battle: string, read = 0): Promise<void> {
  await lobby(player)
  game.server.console(`battle ${battle}`)
  // Goes round read + 1 times: with read = 1 it waits for a prompt, clicks once and waits again,
  // so the last prompt stays open.
  for (let i = 0; i <= read; i++) {
    if (i > 0) await player.page.mouse.click(20, 880)
    await player.sees('guidePromptDialog', 60_000)
    await player.page.waitForTimeout(1000)
  }
}

/**
 * Shared by prompt_pairs and prompt_rules, so that both start the same battle.
 */
const pairs = '7 13 31 16 21'

/** What the tutorial lays over the game. */
export const guideStops: Stop[] = [
  ...[1, 2, 3, 4, 5, 6].map(
    (step): Stop => ({ name: `deck_lesson_${step}`, visit: (player, game) => deckLesson(player, game, step) }),
  ),
  { name: 'hint_gift', visit: newcomer },
  { name: 'hint_card', visit: gift },
  {
    name: 'hint_lesson',
    async visit(player) {
      await gift(player)
      await player.tap('newGet/build')
      await player.sees('lifted/edit')
      await painted(player)
    },
  },
  {
    name: 'hint_pairs',
    async visit(player) {
      await gift(player)
      // The number of clicks is not fixed: getItem/ok is tapped only once newGet has gone.
      while (await player.shows('newGet')) await player.page.mouse.click(800, 880)
      await player.tap('getItem/ok')
      await painted(player)
    },
  },
  {
    name: 'lesson_pick',
    async visit(player, game) {
      await lobby(player)
      game.server.console('battle 14')
      await player.sees('selectHeroWin', 30_000)
      await painted(player)
    },
  },
  { name: 'prompt_pick', visit: (player, game) => firstBattle(player, game, '7') },
  { name: 'prompt_pick_deck', visit: (player, game) => firstBattle(player, game, '7', 1) },
  { name: 'prompt_lineup', visit: (player, game) => firstBattle(player, game, '8') },
  { name: 'prompt_pairs', visit: (player, game) => firstBattle(player, game, pairs) },
  { name: 'prompt_bosses', visit: (player, game) => firstBattle(player, game, '8 13 31 16 21') },
  {
    name: 'prompt_rules',
    async visit(player, game) {
      await firstBattle(player, game, pairs)
      await understand(player)
      await player.tap('gamePromptView/question')
      await player.sees('guidePromptWin')
      await painted(player)
    },
  },
]
