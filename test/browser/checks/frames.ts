// What the player sees while pictures are still being painted.
import { faultsIn } from '#test/browser/frameFaults'
import { FrameFilm } from '#test/browser/frameFilm'
import { Player } from '#test/browser/Player'
import { openQuietWindow } from '#test/browser/quietWindow'
import type { RunningGame } from '#test/browser/runningGame'
import { slowDown } from '#test/browser/slowDevice'
import { type Check, enterLobby } from './login'

/** What opens each, and what turns a page in it. */
type Ways = Readonly<Record<string, readonly [button: string, page?: string]>>

/**
 * A key is the name of the window to wait for, and the second entry of its pair is looked up
 * beneath that window: questWin turns its page by a tap on questWin/tab_1000. mailWin has no
 * second entry, so no page is turned in it.
 */
const windows: Ways = { mailWin: ['mail'], questWin: ['left/function2', 'tab_1000'] }
/**
 * The spread keeps the two windows above in front; openWindows goes through them in the order they
 * stand here.
 */
const moreWindows: Ways = {
  ...windows,
  ladderWin: ['modes/match'],
  shopWin: ['trade/shop', 'tab_5'],
  recruitWin: ['trade/recruit'],
  announceWin: ['left/function3'],
}

/** Until all has come, also what follows a little later. */
async function rest(player: Player, film: FrameFilm): Promise<void> {
  // The pause comes before the film is asked, so that what starts a little late is on it as well.
  await player.lingers(500)
  await film.whole()
}

/**
 * Every window has to be gone before the next button is tapped, so each round begins in the lobby
 * again.
 */
async function openWindows(player: Player, film: FrameFilm, ways: Ways): Promise<void> {
  for (const [window, [button, page]] of Object.entries(ways)) {
    await player.tap(button)
    await player.sees(window)
    await rest(player, film)
    if (page) {
      await player.tap(`${window}/${page}`)
      await rest(player, film)
    }
    // The name is given before the step back, so that it already holds when the closing begins.
    await film.name(`closing ${window}`)
    await player.page.goBack()
    await player.misses(window)
    await rest(player, film)
  }
}

/**
 * The film runs from before the login, but the device is slowed only once the lobby rests. With
 * times = 4 the painters are slowed by 8, with times = 8 by 16.
 */
async function watch(player: Player, { server }: RunningGame, times: number, ways: Ways) {
  const film = new FrameFilm(player)
  await film.start()
  await enterLobby(player)
  await rest(player, film)
  // In this small window much less is painted than on a phone.
  await slowDown(player.page, times, { painters: 2 * times })
  await openWindows(player, film, ways)
  await film.name('the beginning of a battle')
  server.console('battle 3 13 31')
  await player.sees('heroSelf', 60_000)
  await rest(player, film)
  // These frames are fetched before the page is loaded anew. They are judged only at the end,
  // together with those of the return, so one error names the faults of both parts.
  const frames = await film.frames()
  await player.open()
  await player.reaches('loginscene', 60_000)
  await player.tap('homeWin/entry')
  // The battle is still going on, so after the reload the entry leads straight back into it and
  // not to the lobby.
  await player.sees('heroSelf', 60_000)
  await rest(player, film)
  const faults = [...(await faultsIn(frames)), ...(await faultsIn(await film.frames()))]
  if (faults.length > 0) throw new Error(faults.join('\n'))
}

export const frames: Record<string, Check> = {
  'on a device four times slower all that appears together is seen together': (player, game) =>
    watch(player, game, 4, windows),
}

export const slowFrames: Record<string, Check> = {
  async 'on a phone eight times slower all that appears together is seen together'({ errors }, game) {
    const context = await openQuietWindow(game.browser, {
      viewport: { width: 844, height: 390 },
      deviceScaleFactor: 0.5,
      hasTouch: true,
      isMobile: true,
    })
    // The phone is a player of its own with its own list of errors; they are handed on to the list
    // of the player that came with the check.
    const player = new Player(await context.newPage(), game.address)
    await watch(player, game, 8, moreWindows)
    errors.push(...player.errors)
    await context.close()
  },
}
