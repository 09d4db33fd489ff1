import { type Check, enterLobby } from './checks/login'
import type { Player } from './Player'
import type { RunningGame } from './runningGame'
import { understand } from './visits'

interface Eyes {
  battlePage(): Promise<typeof import('./battlePage')>
}

/** Plays with real taps as long as it is asked to, and answers what it tapped. */
export async function playBattle({ page }: Player, isOver: () => Promise<boolean>): Promise<string[]> {
  const taps: string[] = []
  let tried: string[] = []
  while (!(await isOver())) {
    const tap = await page.evaluate(
      async tried => (await (window as unknown as Eyes).battlePage()).nextTap(tried),
      tried,
    )
    if (tap) {
      await page.mouse.click(tap.x, tap.y)
      taps.push(tap.what)
      tried = /card|seat|skill|cancel/.test(tap.what) ? [...tried, tap.what] : []
    } else tried = []
    await page.waitForTimeout(250)
  }
  return taps
}

/** Then the player wins, however it stands. */
const maxBattleSeconds = 150

/** Plays until the result is there. Whoever plays next in this game must not win by what is left of it. */
export async function playToResult(player: Player, { server }: RunningGame): Promise<void> {
  const winning = setTimeout(() => server.console('win'), maxBattleSeconds * 1000)
  try {
    await playBattle(player, async () => (await player.shows('mvpWin')) || (await player.shows('gameResult')))
  } finally {
    clearTimeout(winning)
  }
}

export const battles: Record<string, Check> = {
  async 'a battle is played with taps to its end, and leads back into the lobby'(player, game) {
    await enterLobby(player)
    game.server.console('battle 3 13 31')
    await player.sees('heroSelf', 20_000)
    await playToResult(player, game)
    await player.tap('mvpWin/continue')
    await player.tap('gameResult/back')
    await player.reaches('lobbyscene')
  },
  async 'who runs away from a battle is in the lobby, and can log out there'(player, { server }) {
    await enterLobby(player)
    server.console('battle 3 13 31')
    await player.sees('heroSelf')
    // A lesson comes up whenever there is something to tell, takes the tap, and may close what was open.
    for (let tries = 0; tries < 30 && !(await player.shows('confirmWin')); tries++) {
      await understand(player)
      const way = (await player.place('gameSettingWin/quitNode')) ?? (await player.place('setting'))
      if (way) await player.page.mouse.click(way.x, way.y)
      await player.lingers(1000)
    }
    await player.tap('confirmWin/ok')
    await player.reaches('lobbyscene')
    await player.tap('ladderWin/close')
    await player.tap('setting')
    await player.tap('gameSettingWin/quitNode')
    await player.reaches('loginscene')
  },
  async 'who loses the connection in a battle finds the table as it was'(player, { server }) {
    await enterLobby(player)
    server.console('battle 7 13 31 16 21')
    await player.sees('buttonbar', 60_000)
    server.console('drop')
    await player.sees('loadingView')
    await player.misses('loadingView')
    await player.reads('索尔')
    let looks = 0
    await playBattle(player, async () => looks++ > 40)
    server.console('win')
    await player.tap('mvpWin/continue')
    await player.tap('gameResult/back')
    await player.reaches('lobbyscene')
  },
}
