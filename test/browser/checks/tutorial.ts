// The first minutes of a new player, played by touching what the game points at.
import { FunctionId } from '#common/GameEnum'
import { playToResult } from '#test/browser/battle'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { understand } from '#test/browser/visits'
import { type Check, enterByPhone, skipOpening } from './login'

/**
 * Counted up for each call, which gives every new player of this run another number: 13600000001,
 * then 13600000002. The padding keeps them at eleven digits.
 */
let newcomers = 0
/** A number that no test account has. */
export const newcomer = () => `136${String(++newcomers).padStart(8, '0')}`

/** Taps what the lesson waits for, if it waits. */
async function follow(player: Player): Promise<void> {
  // Gives null when there is no guide, when it awaits nothing, or when the awaited node is not
  // shown. Then nothing is clicked, and the caller asks again later.
  const at = await player.page.evaluate(() => {
    const { scenes, view } = (window as unknown as { engine: typeof import('#engine') }).engine
    const overlay = scenes.root.find('guide')?.getNamed('GuideView') as { awaited?: import('#engine').Node } | null
    const node = overlay?.awaited
    if (!node?.shown) return null
    // The middle of the node, seen from its anchor: with a width of 100, an anchor at 0 gives 50,
    // and one at 0.5 gives 0. From there it goes through the world and the camera's view to a
    // place on the page, where a real mouse can click.
    const { x, y } = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
    return view.toPage(scenes.camera.toView(x, y))
  })
  if (at) await player.page.mouse.click(at.x, at.y)
}

/**
 * The default is worked out at each call, so every call without a number makes a new player. It
 * ends with the chapter's window open, which is where `learn` begins.
 */
async function nameOneself(player: Player, phone = newcomer()): Promise<void> {
  await player.open()
  await player.reaches('loginscene', 60_000)
  await enterByPhone(player, phone)
  await skipOpening(player)
  await player.tap('createroleWin/create')
  await player.sees('guideInfoWin/start')
}

/** From the chapter's window to what the battle brought; `until` ends it earlier. */
export async function learn(player: Player, until: () => Promise<boolean> = async () => false): Promise<void> {
  await player.tap('guideInfoWin/start')
  // The pauses alone add up to 80 seconds over 400 rounds. `until` is asked before each tap, so
  // the step it stops at is left untouched, and the function then returns without a result on the
  // screen.
  for (let i = 0; i < 400 && !(await player.shows('gameResult')); i++) {
    if (await until()) return
    await follow(player)
    await player.page.waitForTimeout(200)
  }
  await player.sees('gameResult')
}

const chapters = ['公共牌', '构筑卡', '主属性']

async function finish(player: Player): Promise<void> {
  await learn(player)
  await player.lingers(1000)
  await player.tap('gameResult/back')
  // The look at `newGet` below is a single one and does not wait, so the window gets its time
  // here. It need not come.
  await player.lingers(1500)
  if (await player.shows('newGet')) await player.tap('newGet/next')
}

/** The trials lie over the lobby, which leads to the newcomers' journey, and on to a match. */
async function fightFirstMatch(player: Player, game: RunningGame): Promise<void> {
  await player.tap('challengeWin/corner/close')
  await player.tap(`function${FunctionId.RookieJourney}`)
  await player.tap('newBieWin/close')
  await player.tap('modes/match')
  await player.tap('ladderWin/startRow/start')
  await player.tap('matchReadyWin/ready/confirm')
  await player.sees('selectHeroWin', 60_000)
  await understand(player)
  await player.tap('selectHeroWin/confirm')
  await playToResult(player, game)
  if (await player.shows('mvpWin')) await player.tap('mvpWin/continue')
  await player.tap('gameResult/back')
  await player.reaches('lobbyscene')
}

export const tutorials: Record<string, Check> = {
  async 'a new player names himself, learns in three battles, and fights his first match'(player, game) {
    await nameOneself(player)
    for (const chapter of chapters) {
      await player.reads(chapter)
      await finish(player)
    }
    await player.reaches('lobbyscene')
    await fightFirstMatch(player, game)
  },
  async 'a tutorial that broke off goes on at its chapter'(player) {
    await nameOneself(player)
    for (const chapter of chapters) {
      await player.sees('guideInfoWin/start')
      // Stops in the middle of the battle, as soon as this button shows. Opening the page again
      // then breaks the chapter off.
      await learn(player, async () => player.shows('buttonbar/confirm'))
      await player.open()
      await player.reaches('loginscene', 60_000)
      await player.tap('homeWin/entry')
      await player.reaches('guidescene', 60_000)
      await player.sees('guideInfoWin/start')
      // Still the same chapter, as it was not finished. `finish` now plays it to its end, so that
      // the next round starts with the next one.
      await player.reads(chapter)
      await finish(player)
    }
    await player.reaches('lobbyscene')
  },
}
