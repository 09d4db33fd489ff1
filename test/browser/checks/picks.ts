// Heroes are banned and chosen before a battle begins.

import { understand } from '#test/browser/visits'
import { type Check, enterLobby } from './login'

export const picks: Record<string, Check> = {
  async 'who loses the connection while partners choose finds his hero and deck again'(player, { server }) {
    await enterLobby(player)
    server.console('battle 7')
    await player.sees('guidePrompt')
    // The prompt lies over the choice of heroes, so it is dealt with before anything there is
    // tapped.
    await understand(player)
    await player.tap('selectHeroWin2v2/change')
    await player.tap('selectheroDeckItem/use')
    await player.reads('通用卡组')
    server.console('drop')
    // The loading view has to be seen first. Without that, waiting for its absence would succeed
    // at once, before the lost connection is noticed, and the deck read below would prove nothing.
    await player.sees('loadingView')
    await player.misses('loadingView')
    await player.reads('通用卡组')
    await player.tap('selectHeroWin2v2/confirm')
    await player.sees('heroSelf')
  },
  async 'heroes are banned, then chosen in turn, and the battle begins'(player, { server }) {
    await enterLobby(player)
    server.console('battle 16')
    await player.tap('selectHeroWinBest2v2/ban')
    // The others have their turns first, so the wait may last up to a minute; the same goes for
    // the window's end after the choice.
    await player.reads('请选择一个出战神灵', 60_000)
    await player.tap('selectHeroWinBest2v2/confirm')
    await player.misses('selectHeroWinBest2v2', 60_000)
    await player.sees('heroSelf')
  },
}
