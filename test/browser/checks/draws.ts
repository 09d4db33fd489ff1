// Drawing, with everything that comes in between.

import type { Player } from '#test/browser/Player'
import { type Check, enterLobby } from './login'

/** Whoever presents himself, and a risen VIP level, goes with a tap. */
export async function tapAway(player: Player, until: string): Promise<void> {
  for (let looks = 0; looks < 120; looks++) {
    if ((await player.shows('newGet')) || (await player.shows('vipUpgradeWin'))) {
      await player.tapFoot()
    } else if (await player.shows('getItem/ok')) await player.tap('getItem/ok')
    else if (await player.shows(until)) return
    await player.page.waitForTimeout(250)
  }
  throw new Error(`${until} did not appear`)
}

/** Nothing covers what was drawn. */
export async function seeDrawn(player: Player, button: string): Promise<void> {
  await tapAway(player, button)
  // The buttons come a moment before the VIP window.
  await player.lingers(800)
  await tapAway(player, button)
}

export async function turnAll(player: Player): Promise<void> {
  await player.tap('drawcardWin/all')
  await player.sees('drawcardWin')
  await seeDrawn(player, 'drawcardWin/again')
}

export const draws: Record<string, Check> = {
  async 'ten gods are drawn, then ten more, and a new one comes on top'(player, { server }) {
    await enterLobby(player)
    await player.tap('trade/recruit')
    await player.sees('recruitWin/drawTen')
    server.console('grant 4777779 10')
    await player.tap('getItem/ok')
    await player.tap('recruitWin/drawTen')
    await turnAll(player)
    await player.tap('drawcardWin/again')
    await player.sees('newGet')
    await player.reads('额外获得的招募保底奖励')
    await tapAway(player, 'drawcardWin/all')
    await turnAll(player)
    await player.tap('drawcardWin/back')
    await player.reads('10/50')
  },
}
