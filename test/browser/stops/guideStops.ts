/*
 * Brings a player to places where the game teaches: role creation, tutorial chapters, deck
 * lessons, gift hints and the prompts of a first battle. A helper goes to the lobby, sends a
 * console command to the server where the state has to be forced, and then taps on to the wanted
 * window. The console calls are not awaited, so a wait for an element or a fixed pause has to
 * follow before the next tap. Hints build on one another: the gift route continues from the hint,
 * and later stops continue from the window it leaves open.
 */
import { FunctionId } from '#common/GameEnum'
import { enterByPhone, skipOpening } from '#test/browser/checks/login'
import { learn, newcomer } from '#test/browser/checks/tutorial'
import { awaitGift, learnDecks } from '#test/browser/lesson'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted, understand } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * Opens the readiness function under guide 101 and lets learnDecks carry the lesson to `step`. The
 * stops below pass 1 to 6, so deck_lesson_3 walks the same route as deck_lesson_1 and differs in
 * that number alone.
 */
async function deckLesson(player: Player, game: RunningGame, step: number): Promise<void> {
  await lobby(player)
  game.server.console('guide 101')
  // No element is waited for after the command, so this pause is what gives the guide time to
  // arrive before the tap.
  await player.page.waitForTimeout(1500)
  await player.tap(`function${FunctionId.READINESS}`)
  await learnDecks(player, step)
  await painted(player)
}

async function hinted(player: Player): Promise<void> {
  await lobby(player)
  await awaitGift(player)
  await painted(player)
}

/**
 * Leaves newGet open on purpose: hint_lesson taps inside it and hint_pairs taps it away.
 */
async function gift(player: Player): Promise<void> {
  await hinted(player)
  await player.tap('"领取"')
  await player.sees('newGet')
  await painted(player)
}

/** The first battle of a kind on this device, up to one of its prompts. */
async function firstBattle(player: Player, game: RunningGame, battle: string, read = 0): Promise<void> {
  // `read` is the number of prompts to go past, not the number to see. With 0 the loop runs once
  // and stays at the first prompt; with 1 it taps the foot after the first and waits for the
  // dialog again.
  await lobby(player)
  game.server.console(`battle ${battle}`)
  for (let i = 0; i <= read; i++) {
    if (i > 0) await player.tapFoot(0.01)
    await player.sees('guidePromptDialog', 60_000)
    // Runs after each prompt, so the next tap comes at least a second after the dialog was seen.
    // It also stands in for painted, which this helper does not call.
    await player.page.waitForTimeout(1000)
  }
}

/**
 * One console argument list shared by two stops, so prompt_pairs and prompt_rules start the same
 * battle. The list of prompt_bosses differs in its first number only.
 */
const pairs = '7 13 31 16 21'

/** A chapter of the tutorial, up to where `until` is to be seen. */
async function chapter(player: Player, game: RunningGame, guide: number, until?: string): Promise<void> {
  await lobby(player)
  game.server.console(`guide ${guide}`)
  await player.sees('guideInfoWin/start')
  // Without `until` the chapter stays at its start button. With it, learn plays on and uses the
  // callback to ask whether the target is showing: chapter and tutorial_1 both send guide 1, but
  // only the latter goes on to buttonbar/confirm.
  if (until) await learn(player, () => player.shows(until))
  await painted(player)
}

/** What the tutorial lays over the game. */
export const guideStops: Stop[] = [
  {
    name: 'create_role',
    // Enters with a newcomer's phone instead of going through lobby, and stops with the create
    // button still untapped.
    async visit(player) {
      await enterByPhone(player, newcomer())
      await skipOpening(player)
      await player.sees('createroleWin/create')
      await painted(player)
    },
  },
  { name: 'chapter', visit: (player, game) => chapter(player, game, 1) },
  { name: 'chapter_2', phone: true, visit: (player, game) => chapter(player, game, 2) },
  { name: 'tutorial_1', visit: (player, game) => chapter(player, game, 1, 'buttonbar/confirm') },
  { name: 'tutorial_2', phone: true, visit: (player, game) => chapter(player, game, 2, 'buttonbar/confirm') },
  { name: 'tutorial_choice', visit: (player, game) => chapter(player, game, 2, 'selectCardWindow') },
  { name: 'tutorial_friends', visit: (player, game) => chapter(player, game, 3, 'guideDialogWin') },
  {
    name: 'rule_book',
    async visit(player) {
      await lobby(player)
      // Opened by its prefab path, so no button in the lobby has to lead here.
      await player.opens('prefabs/win/guide/guideBookWin')
      await painted(player)
    },
  },
  {
    name: 'challenge',
    async visit(player) {
      await lobby(player)
      await player.opens('prefabs/win/challengeWin')
      await painted(player)
    },
  },
  ...[1, 2, 3, 4, 5, 6].map(
    (step): Stop => ({ name: `deck_lesson_${step}`, visit: (player, game) => deckLesson(player, game, step) }),
  ),
  { name: 'hint_gift', visit: hinted },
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
      // The number of taps is not fixed: newGet is asked for again before each one, and the loop
      // ends when it is gone.
      while (await player.shows('newGet')) await player.tapFoot()
      await painted(player)
    },
  },
  {
    name: 'lesson_pick',
    // Does not use firstBattle, because that waits for guidePromptDialog while this stop waits for
    // the hero selection.
    async visit(player, game) {
      await lobby(player)
      game.server.console('battle 14')
      await player.sees('selectHeroWin')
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
      // Deals with the prompt that firstBattle left standing before the question button is tapped.
      // The window awaited afterwards is guidePromptWin, not the guidePromptDialog seen earlier.
      await understand(player)
      await player.tap('gamePromptView/question')
      await player.sees('guidePromptWin')
      await painted(player)
    },
  },
]
