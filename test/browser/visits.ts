import { enterByPhone, newPhone } from './checks/login'
import type { Player } from './Player'
import type { RunningGame } from './runningGame'

export const lobby = (player: Player): Promise<void> => lobbyOf(player, newPhone())

export async function lobbyOf(player: Player, phone: string): Promise<void> {
  await enterByPhone(player, phone)
  await player.reaches('lobbyscene')
  await player.lingers(1500)
  if (!(await player.shows('actTiggerGiftWin/close'))) return
  // An offer of the day greets whoever comes.
  await player.tap('actTiggerGiftWin/close')
  await player.page.waitForTimeout(500)
}

/** Reaches the level that opens everything, and hears of it. */
export async function grow(player: Player, { server }: RunningGame): Promise<void> {
  server.console('level 20')
  for (const window of ['levelUpgradeWin', 'levelOpenFuncWin']) {
    await player.tap(`${window}/hint`)
    await player.misses(window)
  }
}

/** The scene counts as painted again once everything new is. */
export async function painted({ page }: Player): Promise<void> {
  await page.waitForTimeout(500)
  await page.waitForSelector('canvas[data-painted=true]', { timeout: 40_000 })
  await page.waitForTimeout(500)
}

/** Reads what is explained once. */
export async function understand(player: Player): Promise<void> {
  while (await player.shows('guidePrompt')) {
    await player.tapFoot(0.01)
    await player.page.waitForTimeout(300)
  }
}

/** By the way back, once more for each window that is open or just closing. */
export async function goOut(player: Player): Promise<void> {
  while (!(await player.shows('confirmWin/ok'))) {
    await player.page.goBack()
    await player.lingers(2000)
  }
  await player.reads('确定要退出游戏吗')
  await player.tap('confirmWin/ok')
  await player.page.waitForURL('about:blank')
}
